/*
 * Handles the main menu: starting a game, the daily gift, the settings and quitting. Whether this
 * is the player's first game shapes both the look and the start button: Init hides what would
 * distract a new player, and the click may lead straight into a session without the level dialog.
 * Level choice and settings are opened through NavigationService, the daily gift directly through
 * the dialog manager.
 */
using Engine;
using IoC.Attribute;
using IoC.Util;
using Noxel.DailyGift;
using Noxel.Navigation;
using Noxel.Session;
using Noxel.Session.Service;
using Noxel.Settings.Service;
using Noxel.Shop.UI;
using ZelkUI.Binding.Attributes;
using ZelkUI.Binding.Attributes.Method;
using ZelkUI.Dialog.Service;

namespace Noxel.Menu.UI;

/// <summary>The buttons of the main menu. Those of features that the game doesn't have yet are inactive in the template.</summary>
[UIController("UI/Panel/pfMainScreenPanel@embeded")]
public sealed class MainMenuPanel : SceneComponent
{
    [Inject] private NavigationService _navigationService = null!;
    [Inject] private TechSettingsService _techSettingsService = null!;
    [Inject] private SessionService _sessionService = null!;
    [Inject] private SessionBuilder _sessionBuilder = null!;
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [UIComponentBinding("ResourcePanel", true)] private ResourcePanel _resourcePanel = null!;
    [UIComponentBinding(DailyGiftAvailablePanel.PANEL_NAME, true)] private DailyGiftAvailablePanel _dailyReward = null!;

    /// <summary>Nothing stands between a new player and the first game.</summary>
    [UICreated]
    private void Init()
    {
        var firstGame = _techSettingsService.CurrentTechSettings.IsFirstGame;
        // The whole object is hidden here, whereas the daily gift below only has its component
        // switched off.
        _resourcePanel.Object.Active = !firstGame;
        _dailyReward.Enabled = !firstGame;
    }

    [UIOnClick("StartButtonOptions")]
    private void OnStartButtonClick()
    {
        // Both are needed for the direct start: a first game without FirstGameAutoStart still
        // opens the level dialog, as does each later game. The flag is read at the click, not
        // remembered from Init.
        if (_techSettingsService.CurrentTechSettings.IsFirstGame && Config.FirstGameAutoStart) _sessionService.CreateSession(_sessionBuilder.BuildFirstSession());
        else _navigationService.ShowStartGameOptionsDialog();
    }

    [UIOnClick(DailyGiftAvailablePanel.PANEL_NAME)]
    private void OnDailyRewardButtonClick() => _dialogManager.Require().Show<DailyGiftDialog>();

    /// <summary>
    /// False opens the settings in full; true would leave only the account page.
    /// </summary>
    [UIOnClick("SettingButton")]
    private void OnSettingButtonClick() => _navigationService.ShowPlayerSettingsMenuDialog(false);

    [UIOnClick("ExitButton")]
    private void OnExitButtonClick() => App.Quit();
}
