/*
 * Runs the cycle of loading, offering and rewarding videos in the shop. Init creates one small
 * panel per reward and calls RequestVideo, which picks a state: a pause before the next video, a
 * video ready to watch, or a load in progress with a running countdown. A click shows the video,
 * and both outcomes lead back to RequestVideo while the panel is alive. The pause and the load
 * share the _countdown field, so StopCountdown ends whichever is running.
 */
namespace Noxel.Shop.UI;

/// <summary>Offers buttons for watching videos. Each video pays more than the one before; the last is followed by the first.</summary>
[UIController("UI/Shop/Panel/pfBillingAdvertisingPanel@embeded")]
public sealed class BillingAdvertisingPanel : SceneComponent
{
    private const int MaxRewardTime = 6;
    private const float CountdownStep = 1;
    /// <summary>
    /// Added for each panel in turn: the first icon is turned by 100 degrees, the second by 200,
    /// the third by 300.
    /// </summary>
    private const int RotateZAngleIconInterval = 100;
    private const int PercentPerSecond = 16;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<BillingAdvertisingPanel>();

    /// <summary>
    /// Reward panels by ad id. Entries arrive as the panels are created, and OnRewarded uses them
    /// to move the mark to the next video.
    /// </summary>
    private readonly Dictionary<string, RewardSelectedPanel> _rewards = [];
    [Inject] private AdRewardMoneyService _adRewardMoneyService = null!;
    [Inject] private DescriptorCollection<AdDescriptor> _adverts = null!;
    [Inject] private TimerService _timerService = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [Inject] private DialogService _dialogService = null!;
    [Inject] private ErrorService _errorService = null!;
    [Inject] private DropService _dropService = null!;
    [Inject] private UIService _uiService = null!;
    [UIComponentBinding("AdRewardButton")] private Button _adRewardButton = null!;
    [UIObjectBinding("AdRewardTimerButton")] private SceneObject _adRewardTimerButton = null!;
    [UIComponentBinding("RewardTimeText")] private UILabel _rewardTimeText = null!;
    [UIComponentBinding("RewardTimerProgressBar")] private FilledImageProgressBar _progressBar = null!;
    [UIObjectBinding("RewardsSelectedContainer")] private SceneObject _rewardsContainer = null!;
    private IPromise? _countdown;
    /// <summary>
    /// Set through RewardTime, which keeps the text and the bar in step with it.
    /// </summary>
    private int _rewardTime;

    private int RewardTime
    {
        set
        {
            _rewardTime = value;
            _rewardTimeText.Text = value.ToString();
            // The full 6 seconds give a progress of 96, the last second gives 16.
            _progressBar.Progress = value * PercentPerSecond;
        }
    }

    private bool Available
    {
        set
        {
            // Loading may end after the panel was destroyed, when the buttons can no longer be
            // touched.
            if (!Alive) return;
            (_adRewardButton.Object.Active, _adRewardTimerButton.Active) = (value, !value);
            _adRewardButton.Interactable = value;
        }
    }

    protected override void OnDestroyed() => StopCountdown();

    [UICreated]
    private void Init()
    {
        var angle = 0;
        foreach (var id in _adRewardMoneyService.AdMoneyRewardIds)
        {
            angle += RotateZAngleIconInterval;
            // A copy for each round. The callback may run after the loop has gone on, and would
            // then see the final value of the shared variable.
            var turn = angle;
            _uiService.Create<RewardSelectedPanel>(UiModel.Create<RewardSelectedPanel>().Container(_rewardsContainer).Name(id)).Done(panel =>
            {
                _rewards[id] = panel;
                panel.RewardLabel = _adverts.Require(id).Money.ToString();
                panel.SeRotateZAngleIcon(turn);
                panel.IconEnabled = id == _adRewardMoneyService.CurrentAdId;
            });
        }
        RequestVideo();
    }

    private void RequestVideo()
    {
        // Binds the seconds left to pause and enters only when they are above zero.
        if (_adRewardMoneyService.SecondsToNext is var pause and > 0)
        {
            Available = false;
            _rewardTimeText.Text = TimeUtils.ConvertToMinutesFormat(pause);
            _progressBar.Progress = 0;
            StopCountdown();
            _countdown = _timerService.Wait(CountdownStep);
            // Runs the whole method again after a second, so the time left is read afresh and the
            // end of the pause leads on to the checks below.
            _countdown.Done(RequestVideo);
            return;
        }
        if (_adRewardMoneyService.HasMoneyVideo())
        {
            Available = true;
            return;
        }
        Available = false;
        RewardTime = MaxRewardTime;
        CountDown();
        _adRewardMoneyService.RequestRewardedVideo().Then(_ => { }, error =>
        {
            // A failed load is logged as information only; other errors are warnings.
            if (error is AdException { ErrorStatus: AdErrorStatus.LOADING_FAULT }) _logger.Info("can't load reward video", error);
            else _logger.Warn(LogRecord.Create("error while request reward video").Exception(error));
        }).Then(() =>
        {
            // Ends the countdown first, as its next step would otherwise keep rearming itself
            // behind the active button.
            StopCountdown();
            Available = true;
        }).Done();
    }

    private void CountDown()
    {
        StopCountdown();
        _countdown = _timerService.Wait(CountdownStep);
        _countdown.Done(() =>
        {
            // Goes 6, 5, 4, 3, 2, 1 and then back to 6, because a load may take longer than one
            // round.
            RewardTime = _rewardTime > 1 ? _rewardTime - 1 : MaxRewardTime;
            CountDown();
        });
    }

    private void StopCountdown()
    {
        if (_countdown is not { } countdown) return;
        // Cleared before the cancelling, so a further call finds nothing to do. The service itself
        // may already be gone, hence the null check.
        _countdown = null;
        _timerService.OrNull()?.Cancel(countdown);
    }

    [UIOnClick("AdRewardButton")]
    private void OnAdRewardButtonClick()
    {
        // Leaves before the screen is locked, since no outcome would follow to unlock it.
        if (_adRewardMoneyService.CurrentAdId is not { } adId) return;
        _overlayManager.LockScreen("#pnlLock_lblWaiting");
        _adRewardButton.Interactable = false;
        _adRewardMoneyService.ShowMoneyRewardVideo(adId).Then(() => OnRewarded(adId), OnFailed).Done();
    }

    /// <summary>
    /// The id is that of the video just watched. CurrentAdId may have moved on by now, so the
    /// payment goes by the former and the mark by the latter.
    /// </summary>
    private void OnRewarded(string adId)
    {
        // Comes before the check for a living panel: the lock covers the screen and would outlast
        // the panel.
        _overlayManager.UnlockScreen(nameof(OnAdRewardButtonClick));
        if (!Alive) return;
        _dropService.ShowDrop(new Drop(DropType.BUTTONS, _adverts.Require(adId).Money), _adRewardButton.Object);
        foreach (var (id, panel) in _rewards) panel.IconEnabled = id == _adRewardMoneyService.CurrentAdId;
        RequestVideo();
    }

    private void OnFailed(Exception error)
    {
        _overlayManager.UnlockScreen(nameof(OnAdRewardButtonClick));
        // Returns the panel to a valid state, as the click had disabled the button.
        if (Alive) RequestVideo();
        // Has to precede the general AdException case, which would catch this status too.
        if (error is AdException { ErrorStatus: AdErrorStatus.INVALID })
        {
            _dialogService.ShowAlert("#rewardError_notEarned", "#rewardError_notEarned_why");
            return;
        }
        if (error is AdException)
        {
            _errorService.HandleError(error, () => _dialogService.ShowDefaultError("#rewardError_noVideoAvailable"));
            return;
        }
        _logger.Error("reward unexpected error", error);
        _dialogService.ShowDefaultError("#rewardError");
    }
}

/// <summary>Shows what one of the videos pays.</summary>
[UIController("UI/Shop/Panel/pfRewardSelectedPanel@embeded")]
public sealed class RewardSelectedPanel : SceneComponent
{
    [UIComponentBinding("RewardIcon")] private Image _rewardIcon = null!;
    [UIComponentBinding("RewardLabel")] private UILabel _rewardLabel = null!;

    public string RewardLabel { set => _rewardLabel.Text = value; }

    /// <summary>Whether this is the video that the player can watch next.</summary>
    public bool IconEnabled { set => _rewardIcon.Object.Active = value; }

    /// <summary>
    /// Turns the icon further from where it stands, so two calls with 100 add up to 200 degrees.
    /// </summary>
    public void SeRotateZAngleIcon(float angle) => _rewardIcon.Transform.LocalRotation *= Angles.FromEuler(0, 0, angle);

    /// <summary>
    /// Starts unmarked until the owner sets IconEnabled for the current video.
    /// </summary>
    [UICreated]
    private void Init() => IconEnabled = false;
}
