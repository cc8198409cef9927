/*
 * Holds two quest panels that take different creation parameters: QuestDoneNotificationPanel
 * inherits an Init that takes a plain string, while QuestNotificationPanel fills its label, bar
 * and title from a QuestProgressNotification.
 */
namespace Noxel.Notification.Panel;

[UIController("UI/Quest/Dialog/pfQuestDoneNotificationPanel@embeded")]
public sealed class QuestDoneNotificationPanel : MessageNotificationPanel;

[UIController("UI/Quest/Dialog/pfQuestProgressNotificationPanel@embeded")]
public sealed class QuestNotificationPanel : SceneComponent
{
    [UITextBinding("ProgressLabel")] private TextBinding _progressLabel = null!;
    [UITextBinding("Title")] private TextBinding _title = null!;
    [UIComponentBinding("ProgressBar")] private Slider _progressBar = null!;

    [UICreated]
    private void Init(QuestProgressNotification model)
    {
        _progressLabel.Text = $"{model.CurrentProgress}/{model.MaxProgress}";
        (_progressBar.Min, _progressBar.Max, _progressBar.Value) = (0, model.MaxProgress, model.CurrentProgress);
        // Without a message the title keeps the text it already has.
        if (model.Message != null) _title.Text = model.Message;
    }
}
