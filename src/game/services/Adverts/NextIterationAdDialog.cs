/*
 * Offers a video or a restart once the player has died, and passes the choice of the video to the
 * callback given at creation. If no video is ready, Init requests one and shows a countdown in
 * place of the video button until the request ends. A restart asks for confirmation first, in a
 * stronger form if there is progress to lose, and then replays the session without calling the
 * callback.
 */
namespace Noxel.Advert;

/// <summary>Lets the player choose after a death: watch a video and go on with the next day, or start again with the first day for free.</summary>
[UIController("UI/Dialog/pfRewardDialog@embeded")]
public sealed class NextIterationAdDialog : StandardDialog
{
    private const int MaxRewardTime = 6;
    private const float CountdownStep = 1;
    /// <summary>
    /// Fills the bar by whole seconds: 6 seconds give 96 percent, 1 second gives 16.
    /// </summary>
    private const int PercentPerSecond = 16;
    private const string ConfirmDialogTitle = "#dlgConfirm_restart_title";
    private const string ConfirmDialogDescription = "#dlgConfirm_restart_description";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<NextIterationAdDialog>();

    [Inject] private L10nService _l10nService = null!;
    [Inject] private DialogManager _dialogManager = null!;
    [Inject] private DialogService _dialogService = null!;
    [Inject] private SessionService _sessionService = null!;
    [Inject] private NextIterationAdService _nextIterationAdService = null!;
    [Inject] private SessionInventoryManager _inventoryManager = null!;
    [Inject] private QuestManager _questManager = null!;
    [Inject] private TimerService _timerService = null!;
    [UIComponentBinding("AdRewardButton")] private Button _rewardButton = null!;
    [UITextBinding("DescriptionText")] private TextBinding _description = null!;
    [UIObjectBinding("AdRewardTimerButton")] private SceneObject _timerButton = null!;
    [UITextBinding("RewardTimeText")] private TextBinding _rewardTimeText = null!;
    [UIComponentBinding("RewardTimerProgressBar")] private FilledImageProgressBar _timerBar = null!;
    private Action<bool> _doneCallback = null!;
    private int _rewardTime;

    /// <summary>
    /// Set the time through this property, not the field, or the text and the bar keep the old
    /// value.
    /// </summary>
    private int RewardTime
    {
        get => _rewardTime;
        set
        {
            _rewardTime = value;
            _rewardTimeText.Text = value.ToString();
            _timerBar.Progress = value * PercentPerSecond;
        }
    }

    /// <summary>
    /// Progress is a completed quest step or a slot with a real item; virtual slots don't count.
    /// </summary>
    private bool HasProgress => _questManager.Quests.Exists(quest => quest.GetCompletedStepsCount() > 0)
        || _inventoryManager.Slots.Any(slot => slot is { IsEmpty: false, IsVirtual: false });

    [UICreated]
    private void Init(Action<bool> doneCallback)
    {
        _doneCallback = doneCallback;
        var lives = _sessionService.GameSession.PlayerLivesCount;
        _description.Text = _l10nService.Plural("#dlgLoseGame_lblPlayerLiveCount", lives,
            new Dictionary<string, string> { ["playerLiveCount"] = lives.ToString() });
        SetWaiting(false);
        if (_nextIterationAdService.HasRewardVideo) return;
        SetWaiting(true);
        RewardTime = MaxRewardTime;
        CountDown();
        // The error handler only logs, so Done runs after a failed request as well and the player
        // still gets the button. The dialog may be gone by then, hence the check of Alive.
        _nextIterationAdService.RequestRewardedVideo().Then(_ => { }, error => _logger.Info("reques video fault", error)).Done(() =>
        {
            if (Alive) SetWaiting(false);
        });
    }

    private void SetWaiting(bool waiting)
    {
        _timerButton.Active = waiting;
        _rewardButton.Object.Active = _rewardButton.Interactable = !waiting;
    }

    /// <summary>
    /// Each tick starts the next one, and the count stops at 1, since the end of the request, not
    /// the countdown, brings the button back. From 6 it shows 1 after five ticks and stays there.
    /// </summary>
    private void CountDown() => _timerService.Wait(CountdownStep).Done(() =>
    {
        if (!Alive || RewardTime <= 1) return;
        RewardTime--;
        CountDown();
    });

    [UIOnClick("AdRewardButton")]
    private void OnAdRewardButtonClick()
    {
        // Disabled before hiding, so that a second click can't call the callback again.
        _rewardButton.Interactable = false;
        Hide();
        _doneCallback(true);
    }

    [UIOnClick("RestartButton")]
    private void OnRestartButtonClick()
    {
        if (HasProgress)
        {
            // The dialog gets LoseProgress as its callback, so nothing is lost until it calls
            // back.
            _dialogManager.ShowModal<ProgressLoseDialog>((Action)LoseProgress, null);
            return;
        }
        _dialogService.Confirm(ConfirmDialogTitle, ConfirmDialogDescription, result =>
        {
            if (result == ConfirmDialog.ConfirmResult.YES) LoseProgress();
        });
    }

    private void LoseProgress()
    {
        Hide();
        _sessionService.ReplaySession();
    }
}
