namespace Noxel.Settings.UI;

/// <summary>The settings of the main menu: how the game plays, who the player is, what is linked to them, and where to get help.</summary>
[UIController("UI/Dialog/pfPlayerSettingsMenuDialog@embeded")]
public sealed class PlayerSettingsMenuDialog : StandardDialog
{
    private const string AccountTab = "Account";

    [UIComponentBinding("pfSettingPanel", true)] private PlayerSettingsPanel SettingPanel { get; set; } = null!;
    [UIComponentBinding(KeysPanel.PANEL_NAME, true)] private KeysPanel KeysPanel { get; set; } = null!;
    [UIComponentBinding("pfProfilePanel", true)] private ProfilePanel ProfilePanel { get; set; } = null!;
    [UIComponentBinding(AccountPanel.PANEL_NAME, true)] private AccountPanel AccountPanel { get; set; } = null!;
    [UIComponentBinding("pfCommunityPanel", true)] private CommunityPanel CommunityPanel { get; set; } = null!;
    [UIComponentBinding("TabContainer")] private TabGroup _tabs = null!;
    [UIComponentBinding(AccountTab)] private TabElement _accountTab = null!;
    [UITextBinding("gameVersion")] private TextBinding _gameVersion = null!;

    /// <param name="onlyAccount">The player came to link an account.</param>
    [UICreated]
    private void Init(bool onlyAccount)
    {
        _gameVersion.Text += Config.Version;
        _accountTab.OnPointerUpEvent.Add(AccountPanel.UpdateAccounts);
        if (!Config.ShowLoginButton && !AccountPanel.Elsewhere) _accountTab.Object.Active = false;
        else if (onlyAccount)
        {
            _tabs.ToggleTabByName(AccountTab);
            // The tab group ignores hidden tabs and would leave their pages open.
            foreach (var tab in _tabs.Object.AllInChildren<TabElement>()) tab.Object.Active = tab.Content!.Active = tab == _accountTab;
        }
    }

    [UIOnClick("BackButton")]
    private void OnBackButtonClick() => Hide();
}
