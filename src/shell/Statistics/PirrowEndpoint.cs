namespace Noxel.Stats;

/// <summary>Analytics: the server files what players do.</summary>
public sealed class PirrowEndpoint
{
    private const int MaxRetryCount = 5;

    [Inject] private ApiClient _apiClient = null!;

    public IPromise LogEvent(string eventName, IReadOnlyDictionary<string, object> parameters) => _apiClient.Request(
        ApiRequest.Create("pirrow/logEvent").AddParam("eventName", eventName).AddParams(parameters).MaxRetryCount(MaxRetryCount).Build());
}
