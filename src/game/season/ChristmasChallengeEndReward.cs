using System.Globalization;

namespace Noxel.Christmas.UI;

/// <summary>The season is over: a feast for those who dressed the whole tree.</summary>
[UIController("UI/Challenge/Dialog/pfChallengeEndBannerDialog@embeded")]
public sealed class ChristmasChallengeEndReward : StandardDialog
{
    private const string CHRISTMAS_WIN_TITLE = "#dlgChallengeEndBanner_lblTitleWin";
    private const string CHRISTMAS_WIN_DESCRIPTION = "#dlgChallengeEndBanner_lblDescriptionWin";
    private const string CHRISTMAS_LOSE_TITLE = "#dlgChallengeEndBanner_lblTitleLose";
    private const string CHRISTMAS_LOSE_DESCRIPTION = "#dlgChallengeEndBanner_lblDescriptionLose";
    private const string PROGRESS_DESCRIPTION = "#dlgChallengeEndReward_lblCount";
    private const string PROGRESS_LEVEL_DESCRIPTION = "#dlgChallengeEndReward_lblCountLevel";

    [Inject] private ChristmasChallengeDescriptor _descriptor = null!;
    [Inject] private ChristmasResultService _resultService = null!;
    [Inject] private L10nService _l10nService = null!;
    [UITextBinding("ChristmasBallDescription")] private TextBinding _progress = null!;
    [UITextBinding("DescriptionProgressLevel")] private TextBinding _level = null!;
    [UITextBinding("TitleLabel")] private TextBinding _title = null!;
    [UITextBinding("DescriptionsLabel")] private TextBinding _description = null!;
    [UIObjectBinding("pfChallengeMainGift")] private SceneObject _mainGift = null!;

    [UICreated]
    private void Init(ChristmasResultDto result)
    {
        var won = _descriptor.IsLastLevel(result.Level);
        _mainGift.Active = won;
        _title.Text = won ? CHRISTMAS_WIN_TITLE : CHRISTMAS_LOSE_TITLE;
        _description.Text = won ? CHRISTMAS_WIN_DESCRIPTION : CHRISTMAS_LOSE_DESCRIPTION;
        _progress.Text = Message(PROGRESS_DESCRIPTION, "progress", result.Progress);
        _level.Text = Message(PROGRESS_LEVEL_DESCRIPTION, "level", result.Level);
        _resultService.SendWatched();
    }

    private string Message(string key, string parameter, int value) =>
        _l10nService.Message(key, new Dictionary<string, string> { [parameter] = value.ToString(CultureInfo.InvariantCulture) });

    [UIOnClick("CloseButton")]
    private void OnCloseButtonClick() => Hide();
}
