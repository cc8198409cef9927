
/*
 * Fills in the result of a lost game once, when the dialog is made, from the session, its timer
 * and the quests. The player leaves by one of two ways: a replay of the session, or the menu,
 * which is loaded only after the rate dialog has finished.
 */
namespace Noxel.Session.UI;

/// <summary>Opens when the player has lost the game.</summary>
[UIController("UI/Dialog/pfLoseDialog@embeded")]
public sealed class LoseDialog : StandardDialog
{
    private const string GameOverText = "#dlgLose_lblDescriptionGameOver";

    [Inject] private L10nService _l10nService = null!;
    [Inject] private SessionService _sessionService = null!;
    [Inject] private SessionTimeService _sessionTimeService = null!;
    [Inject] private RateAppService _rateAppService = null!;
    [Inject] private NavigationService _navigationService = null!;
    [Inject] private IoCProvider<QuestManager> _questManager = null!;
    [UITextBinding("DescriptionText")] private TextBinding _description = null!;
    [UITextBinding("DayText")] private TextBinding _days = null!;
    [UIComponentBinding("Marks")] private DayMarks _marks = null!;
    [UIObjectBinding("Quests")] private SceneObject _questsRow = null!;
    [UITextBinding("QuestLabel")] private TextBinding _quests = null!;
    [UITextBinding("TimeText")] private TextBinding _time = null!;
    [UITextBinding("DifficultyText")] private TextBinding _difficulty = null!;
    [UIObjectBinding("ContainerStatisticsScroll")] private SceneObject _statistics = null!;

    [UICreated]
    private void Init()
    {
        var session = _sessionService.GameSession;
        _description.Text = GameOverText;
        _time.Text = TimeUtils.ConvertToTimerFormat(_sessionTimeService.SessionDuration);
        _difficulty.Text = _l10nService.Message(L10nHelper.GetLevelTitle(session.Level));
        // The day count is shown twice, as marks and as a number. With 3 days the first 3 children
        // of the marks' object are active; more days than children activate them all.
        _marks.Days = session.DayCount;
        _days.Text = session.DayCount.ToString();
        var quests = _questManager.Require().GetCompletedQuests().Count;
        _quests.Text = quests.ToString();
        // Without a completed quest the row is hidden rather than showing 0.
        _questsRow.Active = quests > 0;
        // A player who gave up with days left gets no result.
        _statistics.Active = !session.IsPlayerAlive();
    }

    [UIOnClick("ReplayButton")]
    private void OnReplayButtonClick()
    {
        Hide();
        _sessionService.ReplaySession();
    }

    /// <summary>
    /// The dialog stays until the rate dialog answers; that answer is passed on to the menu as its
    /// choice about an advert.
    /// </summary>
    [UIOnClick("ExitButton")]
    private void OnExitButtonClick() => _rateAppService.ShowRateDialog().Done(showAd =>
    {
        Hide();
        _navigationService.LoadMenuScreen(showAd, showAdvice: true).Done();
    });
}
