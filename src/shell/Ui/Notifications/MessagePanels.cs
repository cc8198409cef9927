namespace Noxel.Notification.Panel;

/// <summary>A panel that shows one message.</summary>
public abstract class MessageNotificationPanel : SceneComponent
{
    [UITextBinding("Description")] private TextBinding _description = null!;

    [UICreated]
    private void Init(string message) => _description.Text = message;
}

[UIController("UI/Core/Element/pfAlertNotificationPanel@embeded")]
public sealed class AlertNotificationPanel : MessageNotificationPanel;

[UIController("UI/Core/Element/pfMoneyNotificationPanel@embeded")]
public sealed class MoneyNotificationPanel : MessageNotificationPanel;

[UIController("UI/Core/Element/pfHintNotificationPanel@embeded")]
public sealed class SuggestNotificationPanel : MessageNotificationPanel;

/// <summary>Looks like a hint, but stays on the screen when the panels of hints are hidden.</summary>
[UIController("UI/Core/Element/pfHintNotificationPanel@embeded")]
public sealed class LessonNotificationPanel : MessageNotificationPanel;
