/*
 * Settles what a hint costs the player: a video, or only a pause. NeedsVideo makes that choice,
 * and the other members follow it. ShowAd resolves when the hint may be given and rejects when the
 * network or a video is missing or the view is invalid.
 */
namespace Noxel.Advert;

/// <summary>
/// The player pays for a hint by watching a video. For VIPs, and where there are no adverts, hints are free, but there is a pause
/// between them.
/// </summary>
public sealed class SuggestAdService : IHintPrice
{
    public const string SUGGEST_AD = "suggestAd";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<SuggestAdService>();

    [Inject] private IAdService _adService = null!;
    [Inject] private StatsService _statsService = null!;
    [Inject] private SelfInfo _selfInfo = null!;
    [Inject] private NetworkAccessService _networkAccessService = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [Inject] private DescriptorCollection<AdDescriptor> _adverts = null!;

    public bool NeedsVideo => !_selfInfo.VipActive && _adService.HasAdverts;

    /// <summary>
    /// Takes the cooldown from the same advert that others watch: with 60 there, a VIP waits 60
    /// seconds. Without such an advert there is no pause.
    /// </summary>
    public int PauseSeconds => NeedsVideo ? 0 : _adverts.Get(SUGGEST_AD)?.Cooldown ?? 0;

    /// <summary>
    /// True for free hints, as no video has to be loaded for them.
    /// </summary>
    public bool HasRewardVideo() => !NeedsVideo || _adService.HasRewardVideo();

    public IPromise<bool> RequestRewardedVideo()
    {
        _logger.Debug("request suggest video");
        _statsService.RewardRequested();
        return _adService.RequestRewardedVideo();
    }

    public IPromise ShowAd()
    {
        _logger.Debug("start show video");
        // Comes before the check of the network, so free hints work offline.
        if (!NeedsVideo)
        {
            _logger.Debug("free");
            return Promise.Resolved();
        }
        // Checked before the video, so that an offline player gets the network error and not
        // INVALID.
        if (!_networkAccessService.IsInternetReachability())
        {
            _logger.Debug("vnetwork not reached");
            return Promise.Rejected(new AdException(AdErrorStatus.NETWORK_NOT_REACHABLE, ""));
        }
        if (!HasRewardVideo())
        {
            _logger.Debug("has now avaliable video");
            return Promise.Rejected(new AdException(AdErrorStatus.INVALID, ""));
        }
        return ShowRewardVideo();
    }

    private IPromise ShowRewardVideo()
    {
        _overlayManager.LockScreen("#pnlLock_lblWaiting");
        _logger.Debug("show reward video");
        return _adService.ShowRewardedVideo(SUGGEST_AD).Then(
            () =>
            {
                _logger.Debug("show reward video reslover");
                _overlayManager.UnlockScreen();
                _statsService.RewardPaid(SUGGEST_AD);
            },
            error =>
            {
                _logger.Debug("show reward video reject");
                _overlayManager.UnlockScreen();
                // Only INVALID reaches the caller. Other errors are logged and the promise
                // resolves, so the player gets the hint, but no paid reward is counted.
                if (error is AdException { ErrorStatus: AdErrorStatus.INVALID }) throw error;
                _logger.Error("reward unexpected error", error);
            });
    }
}
