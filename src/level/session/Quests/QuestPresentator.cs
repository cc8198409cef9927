/*
 * Listens to QuestManager and shows a count after a step and an alert after a whole quest. For the
 * last step both events arrive, the step's first, so the two handlers must agree on which of them
 * speaks.
 */
namespace Noxel.Quest;

/// <summary>Notifies the player of the progress of quests.</summary>
public sealed class QuestPresentator : IWorldServiceInitiable
{
    private const int NotificationSeconds = 5;

    [Inject] private QuestManager _questManager = null!;
    [Inject] private NotificationService _notificationService = null!;
    [Inject] private IoCProvider<NotificationManager> _notificationManager = null!;

    public void Init()
    {
        _questManager.AddListener<QuestEvent>(QuestEvent.COMPLETED, OnQuestCompleted);
        _questManager.AddListener<QuestStepEvent>(QuestStepEvent.STEP_COMPLETED, OnStepCompleted);
    }

    private void OnStepCompleted(QuestStepEvent evt)
    {
        var quest = evt.Quest;
        // After quick work the player would otherwise read an old count first.
        _notificationManager.Get().OrNull()?.Hide<QuestNotificationPanel>();
        // A quest with its own closing message shows no final count, because OnQuestCompleted
        // alerts next. Without such a message the count is shown to the end, as in 3 of 3. The old
        // panel is hidden in both cases.
        if (quest is { Completed: true, HasCompletedNotification: true }) return;
        _notificationService.ShowQuestProgressNotification(
            QuestProgressNotification.Create(quest.GetCompletedStepsCount(), quest.Steps.Count, quest.Title).Timeout(NotificationSeconds).Get());
    }

    private void OnQuestCompleted(QuestEvent evt)
    {
        if (evt.Quest.HasCompletedNotification)
            _notificationService.ShowAlertNotification(
                AlertNotification.Create(evt.Quest.NotificationMessage).Controller(typeof(QuestDoneNotificationPanel)).Timeout(NotificationSeconds).Get());
    }
}
