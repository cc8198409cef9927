/*
 * Turns notification models into panels and hands them to the NotificationManager, which queues
 * and times them. The public methods differ in what they give the panel: an alert passes its text
 * alone, as MessageNotificationPanel expects, while the progress kinds pass the whole model.
 */
namespace Noxel.Notification.Service;

/// <summary>Shows short messages at the top of whatever screen is open.</summary>
public sealed class NotificationService : SceneComponent
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<NotificationService>();

    [Inject] private IoCProvider<NotificationManager> _notificationManagerProvider = null!;
    [Inject] private UIService _uiService = null!;

    public void ShowAlertNotification(AlertNotification model) => Show("alert", model.PanelController, model.Message, model.Timeout);

    public void ShowQuestProgressNotification(QuestProgressNotification model) => Show("progress", model.PanelController, model, model.Timeout);

    public void ShowChristmasProgressNotification(ChristmasProgressNotification model) => Show("progress", model.PanelController, model, model.Timeout);

    private void Show(string kind, Type panelController, object parameter, int timeout)
    {
        // With no manager available the notification is dropped, not kept for later.
        if (_notificationManagerProvider.Get().OrNull() is not { } manager) return;
        _logger.Debug($"Will show {kind} notification {panelController.Name}");
        // The panel starts under this object and AddNotification moves it under the manager. If
        // that manager's screen is destroyed before the panel has loaded, AddNotification destroys
        // the panel.
        _uiService.Create(UiModel.Create(panelController, parameter).Container(Object)
            .LoadCallback(panel => manager.AddNotification(panel, timeout, true, NotificationManager.DEFAULT_TTL))).Done();
    }
}
