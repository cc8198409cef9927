/*
 * Serves page and reward adverts through one delegate per format, both working on the manager that
 * Init builds. A delegate is null until the component reports success, and stays null when the
 * configuration leaves its format out. Requests go to the delegate if there is one; otherwise they
 * are rejected, or answered with false. The report reaches OnInitComplete through the main
 * thread's queue, which creates the delegates and may start loading in advance.
 */
namespace Ad.Service.Clever;

/// <summary>Adverts from an outside component, which is ready some time after the start, or never.</summary>
public sealed class CleverAdService : IAdService
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<CleverAdService>();

    [Inject] private IAdEndpoint _endpoint = null!;
    [Inject] private IAdMediation _mediation = null!;
    private CleverConfig _config = null!;
    private string _userId = "";
    private IAdMediationManager _manager = null!;
    private InterstitialCleverAdDelegate? _interstitialDelegate;
    private RewardedCleverAdDelegate? _rewardedDelegate;

    public bool Initialized { get; private set; }

    public void Init(AdConfig adConfig, string userId, bool appKeyEnabled)
    {
        (_config, _userId) = (adConfig.GetCleverConfig(), userId);
        _mediation.SetTestDevices(_config.TestDeviceIds);
        // Queued, because the component may call back before Build has returned the manager.
        _manager = _mediation.Build(_config.ManagerId, userId, appKeyEnabled, (success, error) => MainThreadDispatcher.Enqueue(() => OnInitComplete(success, error)));
    }

    public IPromise ShowRewardedVideo(string adId) => _rewardedDelegate?.ShowRewardedVideo(adId, _config.PreCachePageAd) ?? Promise.Rejected(NotReady("reward"));

    public IPromise<bool> RequestRewardedVideo() => _rewardedDelegate?.Load() ?? Promise<bool>.Rejected(NotReady("reward"));

    public bool HasRewardVideo() => _rewardedDelegate?.Ready ?? false;

    public IPromise ShowPageVideo() => _interstitialDelegate?.ShowPageVideo() ?? Promise.Rejected(NotReady("page"));

    public bool HasPageVideo() => _interstitialDelegate?.Ready ?? false;

    /// <summary>
    /// The message tells two cases apart: it is empty before the component is ready, and reads for
    /// example "reward unitId not configured" when it is ready but hasReward is off.
    /// </summary>
    private AdException NotReady(string format) => new(AdErrorStatus.NOT_INITIALIZED, Initialized ? format + " unitId not configured" : "");

    private void OnInitComplete(bool success, string? error)
    {
        // Initialized stays false and both delegates stay null, so later requests are rejected
        // with NOT_INITIALIZED.
        if (!success)
        {
            _logger.Warn($"ad initializing fault userId={_userId} Reason: {error}");
            return;
        }
        Initialized = true;
        _logger.Info("clever ads initialized userId=" + _userId);
        if (_config.HasPage) _interstitialDelegate = new InterstitialCleverAdDelegate(_manager, _userId, _config.PreCachePageAd);
        // With a null endpoint the delegate counts a completed view without asking the server. The
        // manager id becomes part of the view ids.
        if (_config.HasReward) _rewardedDelegate = new RewardedCleverAdDelegate(_manager, _config.ServerCheck ? _endpoint : null, _config.ManagerId, _userId);
        if (_config.PreCachePageAd) MainThreadDispatcher.EnqueueNextFrame(PreCache);
    }

    private void PreCache()
    {
        // Nobody waits for these loads, so a failure is only logged; the next request starts a new
        // load.
        _interstitialDelegate?.Load().Catch(_ => _logger.Info("Page video not precached userId=" + _userId)).Done();
        _rewardedDelegate?.Load().Catch(_ => _logger.Info("Reward video not precached userId=" + _userId)).Done();
    }
}
