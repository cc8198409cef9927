/*
 * Builds the season's main dialog from the state in ChristmasChallengeService and the levels in
 * the descriptor, and holds the two small dialogs opened from it. Init fills the time, the bar and
 * one slot per level once; after that the slots renew themselves when a gift is taken. The info
 * dialog opens from a button here, the reward dialog from a slot.
 */
namespace Noxel.Christmas.UI;

/// <summary>Shows the player's progress in the season and the gifts that he can open.</summary>
[UIController("UI/Challenge/Dialog/pfChallengeProgressDialog@embeded")]
public sealed class ChristmasProgressDialog : StandardDialog
{
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private ChristmasChallengeService _challengeService = null!;
    [Inject] private ChristmasChallengeDescriptor _descriptor = null!;
    [Inject] private UIService _uiService = null!;
    [Inject] private L10nService _l10nService = null!;
    [Inject] private DropFinishPositionFinder _dropFinishPositionFinder = null!;
    [UIComponentBinding(ChristmasChallengeTimePanel.PANEL_NAME, true)] private ChristmasChallengeTimePanel _timePanel = null!;
    [UIComponentBinding("ResourcePanel", true)] private ResourcePanel ResourcePanel { get; set; } = null!;
    [UIComponentBinding("ChallengeProgressBar")] private ChristmasProgressBar _progressBar = null!;
    [UITextBinding("ChristmasProgress")] private TextBinding _progress = null!;
    [UIObjectBinding("SlotRewardContainer")] private SceneObject _slots = null!;

    [UICreated]
    private void Init()
    {
        // A click on this panel would open the very dialog that it stands in.
        _timePanel.CanClick = false;
        // A money gift lets buttons fly from its slot; this registers the counter as the container
        // for them.
        _dropFinishPositionFinder.RegisterContainerForDrop(DropType.BUTTONS, ResourcePanel.ButtonsPanel);
        // Open this dialog only when the state was loaded, because a missing one fails here.
        var progress = _challengeService.ChristmasChallenge!.Progress;
        _progress.Text = _l10nService.Message("#dlgChallengeProgress_lblProgress", new Dictionary<string, string>
        {
            ["currentProgress"] = progress.ToString(),
            ["maxProgress"] = _descriptor.Levels[^1].Progress.ToString(),
        });
        _progressBar.Configure(_descriptor.Levels.ConvertAll(level => level.Progress));
        // Needs the intervals from Configure and a mark for each level. With levels at 0, 10 and
        // 30 and marks at 0, 40 and 100, a progress of 20 is halfway from the second to the third
        // level, so the slider stands at 70.
        _progressBar.SetProgress(progress);
        _uiService.Create(UiCollectionModel.Create<ChristmasSlotGiftPanel>(_descriptor.Levels).Container(_slots)).Done();
        // Opening the dialog counts as having looked at the new level, so it isn't offered again
        // until ShowNotification raises the flag.
        _challengeService.LevelUpDialogShowed();
    }

    [UIOnClick("InfoButton")]
    private void OnInfoButtonClick() => _dialogManager.Require().ShowModal<ChristmasInfoDialog>();

    [UIOnClick("CloseButton")]
    private void OnCloseButtonClick() => Hide();
}

[UIController("UI/Challenge/Dialog/pfChallengeInfoDialog@embeded")]
public sealed class ChristmasInfoDialog : StandardDialog
{
    [UIOnClick("ExitButton")]
    private void OnExitButtonClick() => Hide();
}

/// <summary>Shows what was in a gift.</summary>
[UIController("UI/Challenge/Dialog/pfChallengeRewardDialog@embeded")]
public sealed class ChristmasRewardDialog : StandardDialog
{
    [UITextBinding("DescriptionsLabel")] private TextBinding _description = null!;
    [UIComponentBinding("RewardIcon")] private IconElement _icon = null!;

    [UICreated]
    private void Init(ChristmasLevelDescriptor level)
    {
        _description.Text = ChristmasSlotItem.PREFIX + level.Description;
        // The picture of the content, while the slot showed the level's IconPath.
        _icon.Icon = level.RewardIcon;
    }

    [UIOnClick("CloseButton")]
    private void OnCloseButtonClick() => Hide();
}
