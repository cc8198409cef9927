/*
 * Invites the player to the season with the remaining time and a row of gift panels, one for each
 * level that the filter in Init lets through. Init fills everything once, so the time doesn't run
 * on while the dialog is open. The close button stores a flag through ChristmasChallengeService,
 * which then stops offering the invitation.
 */
namespace Noxel.Christmas.UI;

/// <summary>Invites the player, once, to take part in the season's challenge.</summary>
[UIController("UI/Challenge/Dialog/pfChallengeBannerDialog@embeded")]
public sealed class ChristmasBannerDialog : StandardDialog
{
    [Inject] private ChristmasChallengeService _challengeService = null!;
    [Inject] private ChristmasChallengeDescriptor _descriptor = null!;
    [Inject] private UIService _uiService = null!;
    [Inject] private L10nService _l10nService = null!;
    [UITextBinding("ChallengeCounterLabel")] private TextBinding _time = null!;
    [UIObjectBinding("RewardContainer")] private SceneObject _rewards = null!;

    [UICreated]
    private void Init()
    {
        _time.Text = ChristmasChallengeTimePanel.Format(_l10nService, _challengeService.GetRemainingTimeBeforeEndChallenge());
        // A level whose first award is a tree level is left out. A level without awards stays in,
        // since null differs from the type.
        var gifts = _descriptor.Levels.Where(level => level.GetAward()?.AwardType != AwardType.CHRISTMAS_TREE_LEVEL);
        _uiService.Create(UiCollectionModel.Create<ChristmasBannerGiftPanel>(gifts).Container(_rewards)).Done();
    }

    [UIOnClick("CloseButton")]
    private void OnCloseButtonClick()
    {
        Hide();
        // Stored on this click and not in Init, so merely opening the dialog doesn't use up the
        // invitation.
        _challengeService.MakeBannerDialogShowed();
    }
}

[UIController("UI/Challenge/Panel/pfChallengeGiftPanel@embeded")]
public sealed class ChristmasBannerGiftPanel : SceneComponent
{
    [UIComponentBinding("GiftIcon")] private IconElement _icon = null!;
    [UITextBinding("DescriptionProgress")] private TextBinding _description = null!;

    [UICreated]
    private void Init(ChristmasLevelDescriptor level)
    {
        _icon.Icon = level.IconPath;
        _description.Text = ChristmasSlotItem.PREFIX + level.Title;
    }
}
