namespace Noxel.Night;

/// <summary>Chooses among the ways out. The player keeps to the one for which he has found most.</summary>
public sealed class WaysOut(Memory memory)
{
    /// <summary>How much a step counts for which the player has seen the tool. A finished step counts 1.</summary>
    private const float Ready = 0.7f;

    private Quest.Quest? _best;

    public void Compare() => _best = AppContext.Resolve<QuestManager>().Quests.Where(way => way.Main).MaxBy(way => way.Steps.Sum(Share));

    /// <summary>How a thing's distance is weighed: the smaller, the sooner the player goes there. 1 for things that don't help him out.</summary>
    public float Weigh(ISelectable thing)
    {
        var ways = AppContext.Resolve<QuestManager>().Quests.Where(way => way.Main && way.Steps.Exists(step => Serves(thing, step))).ToList();
        return ways.Count == 0 ? 1 : ways.Contains(_best!) ? 0.6f : 1.5f;
    }

    private static bool IsAbout(ISelectable thing, QuestStep step) => thing is StateObjectController part && part.ObjectId == step.TargetId;

    private float Share(QuestStep step) => step.Completed ? 1 : memory.Sights.Any(sight => sight.Thing is IToolController && Serves(sight.Thing, step)) ? Ready : 0;

    /// <summary>True if the thing is part of the way out, or a tool for a part that the player has seen.</summary>
    private bool Serves(ISelectable thing, QuestStep step) => IsAbout(thing, step)
        || thing is IToolController tool && memory.Sights.Any(sight => IsAbout(sight.Thing, step) && sight.Thing is IToolUsable usable && usable.CanUseTool(tool));
}
