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
    private const string GIFTS = "#dlgChallengeEndBanner_gifts";

    [Inject] private ChristmasChallengeDescriptor _descriptor = null!;
    [Inject] private ChristmasResultService _resultService = null!;
    [Inject] private ShopDescriptor _shopDescriptor = null!;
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
        _description.Text = _l10nService.Message(won ? CHRISTMAS_WIN_DESCRIPTION : CHRISTMAS_LOSE_DESCRIPTION) + DescribeGifts(result.Level);
        _progress.Text = Message(PROGRESS_DESCRIPTION, "progress", result.Progress);
        _level.Text = Message(PROGRESS_LEVEL_DESCRIPTION, "level", result.Level);
        _resultService.SendWatched();
    }

    /// <summary>The server has handed over what the player didn't open, so here he learns of it.</summary>
    private string DescribeGifts(int reached)
    {
        var gifts = _descriptor.Levels.Where(level => level.LevelId <= reached).Select(level => level.GetAward()!).ToLookup(gift => gift.AwardType);
        var names = new List<string>();
        if (gifts[AwardType.MONEY].Sum(gift => int.Parse(gift.Value, CultureInfo.InvariantCulture)) is > 0 and var buttons)
            names.Add(_l10nService.Plural(GIFTS + "Buttons", buttons, Named("count", buttons.ToString())));
        foreach (var (type, key) in new[] { (AwardType.DECOR, GIFTS + "Decor"), (AwardType.SKIN, GIFTS + "Skin") })
            names.AddRange(gifts[type].Select(gift => _l10nService.Message(key, Named("name", _l10nService.Message(_shopDescriptor.RequireShopItem(gift.Value).Name)))));
        return names.Count == 0 ? "" : "\n" + _l10nService.Message(GIFTS, Named("gifts", string.Join(", ", names)));
    }

    private string Message(string key, string parameter, int value) => _l10nService.Message(key, Named(parameter, value.ToString()));

    private static Dictionary<string, string> Named(string parameter, string value) => new() { [parameter] = value };

    [UIOnClick("CloseButton")]
    private void OnCloseButtonClick() => Hide();
}
