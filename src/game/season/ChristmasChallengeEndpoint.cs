namespace Noxel.Christmas;

public sealed class ChristmasChallengeEndpoint
{
    private const int MaxRetryCount = 5;

    [Inject] private ApiClient _apiClient = null!;
    [Inject] private EarningService _earningService = null!;

    public IPromise<ChristmasChallenge> GetChristmasChallenge() =>
        _apiClient.Request<ChristmasChallenge>(ApiRequest.Create("christmas/get").MaxRetryCount(MaxRetryCount).Build());

    /// <param name="progress">How much to add.</param>
    public IPromise<ChristmasChallenge> IncreaseProgress(int progress) => _earningService.Send<ChristmasChallenge>(
        ApiRequest.Create("christmas/increaseProgress").AddParam("progress", progress).MaxRetryCount(MaxRetryCount));

    public IPromise<ChristmasChallenge> TakeGift(int level) => _apiClient.Request<ChristmasChallenge>(
        ApiRequest.Create("christmas/takeGift").AddParam("level", level).MaxRetryCount(MaxRetryCount).Build());

    /// <summary>Resolves with null when there is no result that the player hasn't seen yet.</summary>
    public IPromise<ChristmasResultDto?> GetChristmasChallengeResult() =>
        _apiClient.Request<ChristmasResultDto?>(ApiRequest.Create("christmas/result").MaxRetryCount(MaxRetryCount).Build());

    /// <summary>Tells the server that the player has seen his result, without waiting for the answer.</summary>
    public void SendWatched() => _apiClient.Request(ApiRequest.Create("christmas/resultWatched").Build()).Catch(_ => { }).Done();
}
