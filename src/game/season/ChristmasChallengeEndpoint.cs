namespace Noxel.Christmas;

public sealed class ChristmasChallengeEndpoint
{
    private const int MaxRetryCount = 5;

    [Inject] private ApiClient _apiClient = null!;
    [Inject] private EarningService _earningService = null!;

    public IPromise<ChristmasChallenge> GetChristmasChallenge() =>
        _apiClient.Request<ChristmasChallenge>(ApiRequest.Create("christmas/get").MaxRetryCount(MaxRetryCount).Build());

    /// <param name="progress">What comes on top.</param>
    public IPromise<ChristmasChallenge> IncreaseProgress(int progress) => _earningService.Send<ChristmasChallenge>(
        ApiRequest.Create("christmas/increaseProgress").AddParam("progress", progress).MaxRetryCount(MaxRetryCount));

    public IPromise<ChristmasChallenge> TakeGift(int level) => _apiClient.Request<ChristmasChallenge>(
        ApiRequest.Create("christmas/takeGift").AddParam("level", level).MaxRetryCount(MaxRetryCount).Build());

    /// <summary>None when there is nothing that the player has not seen yet.</summary>
    public IPromise<ChristmasResultDto?> GetChristmasChallengeResult() =>
        _apiClient.Request<ChristmasResultDto?>(ApiRequest.Create("christmas/result").MaxRetryCount(MaxRetryCount).Build());

    /// <summary>Nobody waits for it.</summary>
    public void SendWatched() => _apiClient.Request(ApiRequest.Create("christmas/resultWatched").Build()).Catch(_ => { }).Done();
}
