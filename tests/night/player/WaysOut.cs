namespace Noxel.Night;

/// <summary>There is more than one. He keeps to that for which he has found most.</summary>
public sealed class WaysOut(Memory memory)
{
    /// <summary>A step for which he has the tool, beside one that is done.</summary>
    private const float Ready = 0.7f;

    private Quest.Quest? _best;

    public void Compare() => _best = AppContext.Resolve<QuestManager>().Quests.Where(way => way.Main).MaxBy(way => way.Steps.Sum(Share));

    /// <summary>The smaller, the rather. 1 for what has nothing to do with getting out.</summary>
    public float Weigh(ISelectable thing)
    {
        var ways = AppContext.Resolve<QuestManager>().Quests.Where(way => way.Main && way.Steps.Exists(step => Serves(thing, step))).ToList();
        return ways.Count == 0 ? 1 : ways.Contains(_best!) ? 0.6f : 1.5f;
    }

    private static bool IsAbout(ISelectable thing, QuestStep step) => thing is StateObjectController part && part.ObjectId == step.TargetId;

    private float Share(QuestStep step) => step.Completed ? 1 : memory.Sights.Any(sight => sight.Thing is IToolController && Serves(sight.Thing, step)) ? Ready : 0;

    /// <summary>It is part of the way, or a tool for a part that he has seen.</summary>
    private bool Serves(ISelectable thing, QuestStep step) => IsAbout(thing, step)
        || thing is IToolController tool && memory.Sights.Any(sight => IsAbout(sight.Thing, step) && sight.Thing is IToolUsable usable && usable.CanUseTool(tool));
}
