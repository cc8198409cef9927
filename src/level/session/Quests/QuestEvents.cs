/*
 * Tell listeners that a step or a whole quest is done, handing over the quest objects themselves,
 * not copies of their state.
 */
namespace Noxel.Quest;

public sealed class QuestStepEvent(string name, QuestStep step, Quest quest) : GameEvent(name)
{
    public const string STEP_COMPLETED = "questStepComplited";

    public QuestStep Step { get; } = step;
    public Quest Quest { get; } = quest;
}

public sealed class QuestEvent(string name, Quest quest) : GameEvent(name)
{
    public const string COMPLETED = "questComplited";

    public Quest Quest { get; } = quest;
}
