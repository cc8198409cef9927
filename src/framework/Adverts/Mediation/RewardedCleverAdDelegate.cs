/*
 * Runs a rewarded view from loading to the verdict: load, register the view with the endpoint,
 * present the video, then ask the endpoint whether the view counts. The base class resolves the
 * show promise on Completed; a Closed that finds it still open rejects it as unearned. The id of
 * the view is shared by these steps and is cleared on success and on failure.
 */
namespace Ad.Service.Clever;

/// <summary>Videos that earn the player a reward. With an endpoint, the game server decides whether a view counts.</summary>
internal sealed class RewardedCleverAdDelegate : CleverAdDelegate
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<RewardedCleverAdDelegate>();

    private readonly IAdEndpoint? _endpoint;
    private readonly string _projectId;

    /// <summary>The id of the current view, until it is rewarded or reported as failed.</summary>
    private string? _currentAdViewId;

    public RewardedCleverAdDelegate(IAdMediationManager manager, IAdEndpoint? endpoint, string projectId, string userId) : base(manager, AdFormat.Rewarded, userId, _logger)
    {
        (_endpoint, _projectId) = (endpoint, projectId);
        _logger.Debug("init clever reward ad userId=" + userId);
    }

    /// <summary>
    /// The order matters: Catch covers loading, showing and checking, and rejects again, which
    /// skips the last step. So the id is cleared there and the next video loaded only after a view
    /// that counted, and a failure of that load is logged without touching the reward.
    /// </summary>
    public IPromise ShowRewardedVideo(string adId, bool cacheNewOnComplete) => Load()
        .Then(_ => DoShowRewardVideo(adId))
        .Then(Check)
        .Catch(error =>
        {
            Report(error);
            return Promise.Rejected(error);
        })
        .Then(() =>
        {
            _currentAdViewId = null;
            if (cacheNewOnComplete) Load().Catch(error => _logger.Warn(LogRecord.Create("Ad reward video cache failed").Exception(error))).Done();
        });

    protected override string LoadingFault(string? text) => "loading fault message=" + text;

    /// <summary>
    /// FailedToShow falls to the last arm, and for null the base class writes no log line.
    /// </summary>
    protected override string? Describe(AdMediationEvent what, string? text) => what switch
    {
        AdMediationEvent.Loaded => $"clever reward ad loaded userId={UserId} ",
        AdMediationEvent.FailedToLoad => $"clever reward ad failed to load userId={UserId} message={text}",
        AdMediationEvent.Opening => "clever reward ad opening userId=" + UserId,
        AdMediationEvent.Shown => $"clever reward ad shown userId={UserId} ad",
        AdMediationEvent.Clicked => $"clever reward ad click userId={UserId} ad",
        AdMediationEvent.Completed => "clever reward ad close userId=" + UserId,
        AdMediationEvent.Closed => $"clever reward ad close  userId={UserId} ad",
        _ => null,
    };

    /// <summary>A promise that is still open means that the player closed the video before its end.</summary>
    protected override void OnClosed(Promise? show) => show?.Reject(Unearned());

    private IPromise DoShowRewardVideo(string adId)
    {
        // A video is on the screen already, so the caller shares its promise and no second view is
        // registered.
        if (Showing != null) return Showing;
        // User "u1", project "p", advert "chest" and timestamp 1000 give "u1_p_chest_1000". The id
        // is set before presenting, because Check, Report and Unearned read it later.
        _currentAdViewId = $"{UserId}_{_projectId}_{adId}_{Clock.Now.Timestamp()}";
        _endpoint?.Create(UserId, adId, _currentAdViewId);
        return Present();
    }

    /// <summary>
    /// Without an endpoint or a view id, the view counts at once. Throwing inside Then rejects the
    /// promise, so a refused view also passes through Report.
    /// </summary>
    private IPromise Check() => _endpoint == null || _currentAdViewId == null ? Promise.Resolved() : _endpoint.Check(_currentAdViewId).Then(earned =>
    {
        if (!earned) throw Unearned();
    });

    private void Report(System.Exception error)
    {
        // The id is null when loading failed before a view was registered, and then there is
        // nothing to tell the server.
        if (_currentAdViewId != null) _endpoint?.Fail(_currentAdViewId);
        _currentAdViewId = null;
        if (error is AdException { ErrorStatus: AdErrorStatus.LOADING_FAULT }) _logger.Info("can't load video", error);
        else if (error is not AdException) _logger.Error("show reward error", error);
    }

    /// <summary>
    /// Must be built before Report clears the id, which goes into the exception.
    /// </summary>
    private AdException Unearned() => new(AdErrorStatus.INVALID, _currentAdViewId ?? "", "reward check error");
}
