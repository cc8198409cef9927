using Engine;
using IoC.Attribute;
using Noxel.Navigation;
using Noxel.Session;
using Noxel.Session.Service;
using Noxel.Settings.Service;
using ZelkUI.Binding.Attributes;
using ZelkUI.Binding.Attributes.Method;

namespace Noxel.Menu.UI;

/// <summary>The buttons of the main menu. Those of features that the game doesn't have yet are inactive in the template.</summary>
[UIController("UI/Panel/pfMainScreenPanel@embeded")]
public sealed class MainMenuPanel : SceneComponent
{
    [Inject] private NavigationService _navigationService = null!;
    [Inject] private TechSettingsService _techSettingsService = null!;
    [Inject] private SessionService _sessionService = null!;
    [Inject] private SessionBuilder _sessionBuilder = null!;

    [UIOnClick("StartButtonOptions")]
    private void OnStartButtonClick()
    {
        if (_techSettingsService.CurrentTechSettings.IsFirstGame && Config.FirstGameAutoStart) _sessionService.CreateSession(_sessionBuilder.BuildFirstSession());
        else _navigationService.ShowStartGameOptionsDialog();
    }

    [UIOnClick("SettingButton")]
    private void OnSettingButtonClick() => _navigationService.ShowPlayerSettingsMenuDialog(false);

    [UIOnClick("ExitButton")]
    private void OnExitButtonClick() => App.Quit();
}
