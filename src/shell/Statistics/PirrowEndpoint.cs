namespace Noxel.Stats;

/// <summary>Sends events for the game's statistics to the game server.</summary>
public sealed class PirrowEndpoint
{
    private const int MaxRetryCount = 5;

    [Inject] private ApiClient _apiClient = null!;

    public IPromise LogEvent(string eventName, IReadOnlyDictionary<string, object> parameters) => _apiClient.Request(
        ApiRequest.Create("pirrow/logEvent").AddParam("eventName", eventName).AddParams(parameters).MaxRetryCount(MaxRetryCount).Build());
}
