/*
 * Builds the closing dialog from the ChristmasResultDto that it is created with. The reached level
 * decides between the winning and the losing texts, and DescribeGifts works out the list of gifts
 * from the descriptor's levels, not from the server's answer. Creating the dialog already counts
 * as watching the result, so Init also clears it in ChristmasResultService.
 */
using System.Globalization;

namespace Noxel.Christmas.UI;

/// <summary>Shows the player's result when the season is over. Those who decorated the whole tree see its main gift, too.</summary>
[UIController("UI/Challenge/Dialog/pfChallengeEndBannerDialog@embeded")]
public sealed class ChristmasChallengeEndReward : StandardDialog
{
    private const string ChristmasWinTitle = "#dlgChallengeEndBanner_lblTitleWin";
    private const string ChristmasWinDescription = "#dlgChallengeEndBanner_lblDescriptionWin";
    private const string ChristmasLoseTitle = "#dlgChallengeEndBanner_lblTitleLose";
    private const string ChristmasLoseDescription = "#dlgChallengeEndBanner_lblDescriptionLose";
    private const string ProgressDescription = "#dlgChallengeEndReward_lblCount";
    private const string ProgressLevelDescription = "#dlgChallengeEndReward_lblCountLevel";
    /// <summary>
    /// Both a key of its own, for the whole sentence, and the stem of the keys for buttons, decor
    /// and skins.
    /// </summary>
    private const string Gifts = "#dlgChallengeEndBanner_gifts";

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
        _title.Text = won ? ChristmasWinTitle : ChristmasLoseTitle;
        // Translated here, unlike the title, because the list of gifts has to be appended to the
        // finished text.
        _description.Text = _l10nService.Message(won ? ChristmasWinDescription : ChristmasLoseDescription) + DescribeGifts(result.Level);
        _progress.Text = Message(ProgressDescription, "progress", result.Progress);
        _level.Text = Message(ProgressLevelDescription, "level", result.Level);
        _resultService.SendWatched();
    }

    /// <summary>Names all gifts, because the player doesn't know those that he didn't open and that the server has given him at the end.</summary>
    private string DescribeGifts(int reached)
    {
        // Takes the first award of each level up to the reached one, so each of these levels must
        // have one. A type without gifts yields an empty group, so the lines below need no check
        // for missing types.
        var gifts = _descriptor.Levels.Where(level => level.LevelId <= reached).Select(level => level.GetAward()!).ToLookup(gift => gift.AwardType);
        var names = new List<string>();
        // Money is added up to one entry: gifts of 50 and 100 are named as 150 buttons. A sum of
        // zero adds no entry.
        if (gifts[AwardType.MONEY].Sum(gift => int.Parse(gift.Value, CultureInfo.InvariantCulture)) is > 0 and var buttons)
            names.Add(_l10nService.Plural(Gifts + "Buttons", buttons, Named("count", buttons.ToString())));
        // Things are named one by one, decor before skins, whatever the order of their levels. The
        // award's value is the id of the shop item that has the name.
        foreach (var (type, key) in new[] { (AwardType.DECOR, Gifts + "Decor"), (AwardType.SKIN, Gifts + "Skin") })
            names.AddRange(gifts[type].Select(gift => _l10nService.Message(key, Named("name", _l10nService.Message(_shopDescriptor.RequireShopItem(gift.Value).Name)))));
        // Without names the description must end without a line break, hence the empty text.
        return names.Count == 0 ? "" : "\n" + _l10nService.Message(Gifts, Named("gifts", string.Join(", ", names)));
    }

    private string Message(string key, string parameter, int value) => _l10nService.Message(key, Named(parameter, value.ToString()));

    private static Dictionary<string, string> Named(string parameter, string value) => new() { [parameter] = value };

    [UIOnClick("CloseButton")]
    private void OnCloseButtonClick() => Hide();
}
