using System.Globalization;

namespace Noxel.Session.UI;

/// <summary>The player is out: how it went, and what it was worth.</summary>
[UIController("UI/Dialog/pfWinDialog@embeded")]
public sealed class WinDialog : StandardDialog
{
    private const string VICTORY_TEXT = "#dlgWin_lblDescriptionWin";
    private const string DARK_BOOK_VICTORY_TEXT = "#dlgWin_lblDarkBookDescriptionWin";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<WinDialog>();

    [Inject] private L10nService _l10nService = null!;
    [Inject] private SessionService _sessionService = null!;
    [Inject] private RatingNetService _ratingNetService = null!;
    [Inject] private DialogService _dialogService = null!;
    [Inject] private NavigationService _navigationService = null!;
    [Inject] private SelfInfo _selfInfo = null!;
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
    private void Init(RatingModel ratingModel)
    {
        _ratingModel = ratingModel;
        _description.Text = ratingModel.AdditionalQuests.Contains(QuestType.DARK_BOOK) ? DARK_BOOK_VICTORY_TEXT : VICTORY_TEXT;
        _days.Text = Text(ratingModel.GameDays);
        _time.Text = TimeUtils.ConvertToTimerFormat(ratingModel.GameTime);
        _difficulty.Text = _l10nService.Message(L10nHelper.GetLevelTitle(ratingModel.Difficulty));
        _questRating.Text = Text(ratingModel.QuestRating);
        _rating.Text = Text(ratingModel.Rating);
        _gameVersion.Text += Config.Version;
        _marks.Days = ratingModel.GameDays;
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    [UIOnClick("ReplayButton")]
    private void OnReplayButtonClick()
    {
        Hide();
        SaveRating("save rating error").Then(_ => _sessionService.ReplaySession()).Done();
    }

    [UIOnClick("ExitButton")]
    private void OnExitButtonClick()
    {
        Hide();
        _navigationService.LoadMenuScreen(showAd: false, showAdvice: false).Then(() => SaveRating("rating save fault")).Done(saved =>
        {
            if (saved) _navigationService.ShowRating(_ratingModel.Difficulty, showAd: false, showAccountAdvice: true);
        });
    }

    /// <summary>False when nothing was saved. That holds nobody up.</summary>
    private IPromise<bool> SaveRating(string failure)
    {
        if (!_sessionService.GameSession.SaveRating) return Promise<bool>.Resolved(false);
        return (_selfInfo.HasUserName ? _ratingNetService.Save(_ratingModel) : AskAndSave()).Catch(error =>
        {
            _logger.Error(failure, error);
            return false;
        });
    }

    private IPromise<bool> AskAndSave()
    {
        var saved = new Promise<bool>();
        _dialogService.Confirm("#infoTitle", "#dlgCfrm_saveRatingDesc", result =>
        {
            if (result == ConfirmDialog.ConfirmResult.YES) _ratingNetService.Save(_ratingModel).Then(saved.Resolve, saved.Reject);
            else saved.Resolve(false);
        });
        return saved;
    }
}
