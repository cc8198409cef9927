namespace Noxel.Notification.Panel;

/// <summary>Leads to the page on which an account can be linked.</summary>
[UIController("UI/Core/Element/pfSaveProgressNotificationPanel@embeded")]
public sealed class SaveProgressNotificationPanel : MessageNotificationPanel
{
    [Inject] private NavigationService _navigationService = null!;

    [UIOnClick("SaveProgress")]
    private void OnSaveProgressClick() => _navigationService.ShowPlayerSettingsMenuDialog(true);
}
