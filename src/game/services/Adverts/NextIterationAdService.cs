/*
 * Decides what stands between the player and the next day: nothing, a page advert, or a choice in
 * NextIterationAdDialog followed by a rewarded video. ShowAd picks the way, and its promise tells
 * the caller whether to go on. A refusal rejects it, while technical faults of the video are
 * reported and then let the player pass.
 */
namespace Noxel.Advert;

/// <summary>The advert between two days.</summary>
public sealed class NextIterationAdService
{
    public const string BONUS_LIVE_AD = "bonusLiveAd";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<NextIterationAdService>();

    [Inject] private SelfInfo _selfInfo = null!;
    [Inject] private FeatureManager _featureManager = null!;
    [Inject] private NetworkAccessService _networkAccessService = null!;
    [Inject] private AdPageService _adPageService = null!;
    [Inject] private IAdService _adService = null!;
    [Inject] private StatsService _statsService = null!;
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [Inject] private DialogService _dialogService = null!;

    public bool HasRewardVideo => _adService.HasRewardVideo();

    public IPromise<bool> RequestRewardedVideo()
    {
        _statsService.RewardRequested();
        return _adService.RequestRewardedVideo();
    }

    /// <summary>Resolves when the next day may begin. Rejects with <see cref="AdErrorStatus.INVALID"/> when the player refuses the video.</summary>
    public IPromise ShowAd()
    {
        if (_selfInfo.VipActive || !_adService.HasAdverts) return Promise.Resolved();
        // Without internet the player gets the dialog too, so being offline doesn't skip the
        // choice.
        if (_featureManager.Check(GameFeature.REWARD_RESURRECT) || !_networkAccessService.IsInternetReachability()) return ShowRewardDialog();
        // This draws a random number, so call it once for each decision; a second call could
        // answer differently.
        if (_adPageService.CanShowPageAd()) return _adPageService.ShowPageAd();
        _logger.Debug("can't show page ad");
        return Promise.Resolved();
    }

    private IPromise ShowRewardDialog()
    {
        var decision = new Promise();
        _dialogManager.Require().Show<NextIterationAdDialog>((Action<bool>)(wanted =>
        {
            if (wanted) decision.Resolve();
            else decision.Reject(new AdException(AdErrorStatus.INVALID, "user didn't want to see video"));
        }));
        // A refusal skips the video and reaches the caller as INVALID.
        return decision.Then(ShowRewardVideo);
    }

    private IPromise ShowRewardVideo()
    {
        _overlayManager.LockScreen("#pnlLock_lblWaiting");
        return _adService.ShowRewardedVideo(BONUS_LIVE_AD).Then(
            () =>
            {
                // Both handlers unlock the screen, and the one for errors does so before it may
                // throw; otherwise the lock would stay.
                _overlayManager.UnlockScreen();
                _statsService.RewardPaid(BONUS_LIVE_AD);
            },
            error =>
            {
                _overlayManager.UnlockScreen();
                // INVALID goes on to the caller, for instance when the server doesn't accept the
                // view. After another error, such as LOADING_FAULT, the handler returns normally,
                // so the promise resolves and the next day can begin.
                if (error is AdException { ErrorStatus: AdErrorStatus.INVALID }) throw error;
                _dialogService.ShowDefaultError("#rewardError");
                _logger.Error("reward unexpected error", error);
            });
    }
}
