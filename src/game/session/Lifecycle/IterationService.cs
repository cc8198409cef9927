using Noxel.Quest;
using Noxel.Session.Model;
using ZelkCommons.Event;

namespace Noxel.Session.Service;

/// <summary>Runs one day, which is one life of the player, and tells of its start and end.</summary>
public sealed class IterationService : GameEventDispatcher
{
    /// <summary>The player leaves.</summary>
    public void CloseIteration() =>
        Dispatch(new IterationFinishedEvent(IterationFinishedEvent.FINISHED, FinishReason.EXIT, QuestType.MAIN_DOOR));
}
