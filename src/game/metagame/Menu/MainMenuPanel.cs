using Engine;
using IoC.Attribute;
using Noxel.Navigation;
using ZelkUI.Binding.Attributes;
using ZelkUI.Binding.Attributes.Method;

namespace Noxel.Menu.UI;

/// <summary>The buttons of the main menu. Those of features that the game doesn't have yet are inactive in the template.</summary>
[UIController("UI/Panel/pfMainScreenPanel@embeded")]
public sealed class MainMenuPanel : SceneComponent
{
    [Inject] private NavigationService _navigationService = null!;

    [UIOnClick("SettingButton")]
    private void OnSettingButtonClick() => _navigationService.ShowPlayerSettingsMenuDialog(false);

    [UIOnClick("ExitButton")]
    private void OnExitButtonClick() => App.Quit();
}
