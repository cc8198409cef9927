/*
 * Shows the save-progress alert after a button is bought, and after a menu screen load whose event
 * carries ShowAdvice. Configure has to run first, since it makes the two subscriptions; both then
 * lead to ShowSaveProgressNotification. A click on the alert is handled by
 * SaveProgressNotificationPanel, which opens the player settings.
 */
namespace Noxel.Auth;

/// <summary>Reminds players who would lose their progress with this device to link an account.</summary>
public sealed class SaveProgressListener : IConfigurable
{
    [Inject] private NotificationService _notificationService = null!;
    [Inject] private IoCProvider<AttachAccountService> _attachAccountService = null!;
    [Inject] private ButtonsShopService _buttonsShopService = null!;
    [Inject] private NavigationService _navigationService = null!;

    public void Configure()
    {
        _buttonsShopService.AddListener<ButtonsShopEvent>(ButtonsShopEvent.BUTTON_BOUGHT, _ => ShowSaveProgressNotification());
        _navigationService.AddListener<NavigationEvent>(NavigationEvent.MENU_SCREEN_LOADED, evt =>
        {
            if (evt.ShowAdvice) ShowSaveProgressNotification();
        });
    }

    public void ShowSaveProgressNotification()
    {
        // Asked again at each event, so the alerts stop without unsubscribing once the advice no
        // longer applies.
        if (!_attachAccountService.Require().CanShowAccountAdvice()) return;
        _notificationService.ShowAlertNotification(AlertNotification.Create("#notification_saveProgress")
            .Controller(typeof(SaveProgressNotificationPanel)).Timeout(5).Get());
    }
}
