/*
 * Shows the settings panel while a level is paused and leads the player out of the pause. Init
 * fills in the labels once the view exists. From there one button resumes the game and hides the
 * dialog, and the other ends the session and loads the menu.
 */
using IoC.Attribute;
using Noxel.Core.Audio.Service;
using Noxel.Core.UI.Dialog;
using Noxel.Location;
using Noxel.Navigation;
using Noxel.Session.Service;
using ZelkUI.Binding.Attributes;
using ZelkUI.Binding.Attributes.Method;
using ZelkUI.Binding.Field;

namespace Noxel.Settings.UI;

/// <summary>The pause of a level: settings, and the way out.</summary>
[UIController("UI/Dialog/pfPlayerSettingsGameDialog@embeded")]
public sealed class PlayerSettingsGameDialog : StandardDialog
{
    [UIComponentBinding("pfSettingPanel", true)] private PlayerSettingsPanel SettingPanel { get; set; } = null!;
    [UITextBinding("gameVersion")] private TextBinding _gameVersion = null!;
    [UITextBinding("ExitButtonText")] private TextBinding _exitButtonText = null!;
    [Inject] private PauseService _pauseService = null!;
    [Inject] private SoundService _soundService = null!;
    [Inject] private SessionService _sessionService = null!;
    [Inject] private NavigationService _navigationService = null!;

    [UICreated]
    private void Init()
    {
        _exitButtonText.Text = "#btnBackMenu";
        // Appended to the text that the label already has, so a second run would add the version
        // twice.
        _gameVersion.Text += Config.Version;
    }

    [UIOnClick("pfResumeButton")]
    private void OnReplayButtonClick()
    {
        _pauseService.ResumeGame();
        Hide();
    }

    [UIOnClick("pfExitButton")]
    private void OnExitButtonClick()
    {
        // The level's sounds and session end here, before the menu screen starts to load.
        _soundService.StopAllSounds();
        _sessionService.CloseSession();
        Hide();
        _navigationService.LoadMenuScreen(showAd: true, showAdvice: true).Done();
    }
}
