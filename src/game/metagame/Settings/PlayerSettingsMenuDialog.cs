/*
 * Hosts the same PlayerSettingsPanel as the pause dialog, adds the game's version to a label and
 * hides itself on the back button.
 */
using Noxel.Core.UI.Dialog;
using ZelkUI.Binding.Attributes;
using ZelkUI.Binding.Attributes.Method;
using ZelkUI.Binding.Field;

namespace Noxel.Settings.UI;

/// <summary>The settings of the main menu.</summary>
[UIController("UI/Dialog/pfPlayerSettingsMenuDialog@embeded")]
public sealed class PlayerSettingsMenuDialog : StandardDialog
{
    [UIComponentBinding("pfSettingPanel", true)] private PlayerSettingsPanel SettingPanel { get; set; } = null!;
    [UITextBinding("gameVersion")] private TextBinding _gameVersion = null!;

    /// <summary>
    /// The version is appended, so the label keeps its own text before it.
    /// </summary>
    [UICreated]
    private void Init(bool onlyAccount) => _gameVersion.Text += Config.Version;

    [UIOnClick("BackButton")]
    private void OnBackButtonClick() => Hide();
}
