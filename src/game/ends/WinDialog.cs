
/*
 * Fills the win screen once, from the finished game's rating model and the quest by which the
 * player got out, and then leaves through one of two buttons. Both hide the dialog and settle the
 * result through the same helper, but in a different order: replay settles first and then starts
 * the session again, while exit loads the menu first and settles there. The rating model is kept
 * after creation because the exit path needs its difficulty for the rating screen.
 */
namespace Noxel.Session.UI;

/// <summary>Opens when the player has escaped, and shows how the game went and how many points it brought.</summary>
[UIController("UI/Dialog/pfWinDialog@embeded")]
public sealed class WinDialog : StandardDialog
{
    private const string VictoryText = "#dlgWin_lblDescriptionWin";
    private const string DarkBookVictoryText = "#dlgWin_lblDarkBookDescriptionWin";

    [Inject] private L10nService _l10nService = null!;
    [Inject] private SessionService _sessionService = null!;
    [Inject] private RatingDescriptor _ratingDescriptor = null!;
    [Inject] private ResultKeeper _resultKeeper = null!;
    [Inject] private NavigationService _navigationService = null!;
    [UITextBinding("Headline")] private TextBinding _headline = null!;
    [UITextBinding("Caption")] private TextBinding _caption = null!;
    [UIObjectBinding("Photo")] private SceneObject _doorPhoto = null!;
    [UIObjectBinding("PhotoSewer")] private SceneObject _sewerPhoto = null!;
    [UIObjectBinding("Score")] private SceneObject _score = null!;
    [UIObjectBinding("Quests")] private SceneObject _points = null!;
    [UITextBinding("DescriptionText")] private TextBinding _description = null!;
    [UITextBinding("DayText")] private TextBinding _days = null!;
    [UITextBinding("TimeText")] private TextBinding _time = null!;
    [UITextBinding("QuestLabel")] private TextBinding _questRating = null!;
    [UITextBinding("DifficultyText")] private TextBinding _difficulty = null!;
    [UITextBinding("RatingLabel")] private TextBinding _rating = null!;
    [UITextBinding("gameVersion")] private TextBinding _gameVersion = null!;
    [UIComponentBinding("Marks")] private DayMarks _marks = null!;
    private RatingModel _ratingModel = null!;

    [UICreated]
    private void Init(RatingModel ratingModel, QuestType way)
    {
        _ratingModel = ratingModel;
        // Only the pump quest counts as the sewer way. Any other quest type gets the door's
        // headline, caption and photo, so exactly one of the two photos is active.
        var sewer = way == QuestType.PUMP;
        (_headline.Text, _caption.Text) = sewer ? ("#win_headlineSewer", "#win_captionSewer") : ("#win_headline", "#win_caption");
        (_doorPhoto.Active, _sewerPhoto.Active) = (!sewer, sewer);
        // A practice game brings no points.
        _score.Active = _points.Active = _sessionService.GameSession.SaveRating;
        _description.Text = ratingModel.AdditionalQuests.Contains(QuestType.DARK_BOOK) ? DarkBookVictoryText : VictoryText;
        _days.Text = ratingModel.GameDays.ToString();
        _time.Text = TimeUtils.ConvertToTimerFormat(ratingModel.GameTime);
        _difficulty.Text = _l10nService.Message(L10nHelper.GetLevelTitle(ratingModel.Difficulty));
        // Counts only additional quests. The escape itself is a quest with points, too, but players don't see it as one.
        _questRating.Text = ratingModel.AdditionalQuests.Sum(_ratingDescriptor.GetQuestBonus).ToString();
        _rating.Text = ratingModel.Rating.ToString();
        // Appends to the text the label already holds, so a prefix from the template is kept.
        _gameVersion.Text += Config.Version;
        _marks.Days = ratingModel.GameDays;
    }

    [UIOnClick("ReplayButton")]
    private void OnReplayButtonClick()
    {
        Hide();
        // The new session waits until the result is settled but ignores the outcome, so a practice
        // game, which yields false at once, is replayed just the same.
        SettleResult().Done(_ => _sessionService.ReplaySession());
    }

    [UIOnClick("ExitButton")]
    private void OnExitButtonClick()
    {
        Hide();
        // Settling starts only after the menu has loaded. The rating opens only on true, so after
        // a practice game the player simply stays in the menu.
        _navigationService.LoadMenuScreen(showAd: false, showAdvice: false).Then(SettleResult).Done(saved =>
        {
            if (saved) _navigationService.ShowRating(_ratingModel.Difficulty, showAd: false, showAccountAdvice: true);
        });
    }

    /// <summary>
    /// SaveRating is read when this runs, not when the dialog opens. On the exit path that is after
    /// the menu has loaded, so GameSession must still be the finished game then.
    /// </summary>
    private IPromise<bool> SettleResult() => _sessionService.GameSession.SaveRating ? _resultKeeper.Settle() : Promise<bool>.Resolved(false);
}
