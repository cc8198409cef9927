/*
 * Marks a quest as completed and has the manager announce it, without completing its steps; a type
 * that isn't found does nothing.
 */
namespace Noxel.Quest;

/// <summary>Lets the developer console complete quests.</summary>
public sealed class ConsoleQuestService
{
    [Inject] private IoCProvider<QuestManager> _questManager = null!;

    public void FinishQuest(QuestType type)
    {
        var manager = _questManager.Require();
        if (manager.FindQuestByType(type) is not { } quest) return;
        quest.Complete();
        manager.Dispatch(new QuestEvent(QuestEvent.COMPLETED, quest));
    }
}
