namespace Noxel.Quest;

/// <summary>Follows the progress of one quest. Some quests also change things of the house when enough steps are done.</summary>
public class QuestHandler
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<QuestHandler>();

    [Inject] private IoCProvider<NoxelWorld> _world = null!;

    public Quest Quest { get; set; } = null!;

    public virtual void Init()
    {
    }

    /// <summary>The step that the thing's new state completes. Null if there is none, or if it was done before.</summary>
    /// <param name="questCompleted">True if this step was the last. Only one call ever reports that.</param>
    public QuestStep? Check(StateObjectController controller, out bool questCompleted)
    {
        questCompleted = false;
        if (Quest.Completed || FindStep(controller) is not { } step) return null;
        step.Complete();
        // Things that change here may complete further steps, and with them the quest, before this returns.
        OnStepComplete(step);
        if (Quest.Completed || !IsAllStepsCompleted()) return step;
        Quest.Complete();
        questCompleted = true;
        return step;
    }

    protected virtual void OnStepComplete(QuestStep step)
    {
    }

    /// <summary>True if any step with this thing is completed, whatever its state.</summary>
    protected bool IsStepComplited(string objectId) => Quest.Steps.Exists(step => step.Completed && step.TargetId == objectId);

    protected bool IsStepComplited(string objectId, ObjectState state) =>
        Quest.Steps.Exists(step => step.Completed && step.TargetId == objectId && step.TargetState == state);

    protected bool IsAllStepsCompleted() => Quest.Steps.TrueForAll(step => step.Completed);

    /// <summary>Only logs a missing thing, since the house can be played without it.</summary>
    protected StateObjectController? FindThing(string objectId)
    {
        var thing = _world.Require().GetStateObjectControllerById(objectId);
        if (thing == null) _logger.Error($"Quest {Quest.QuestType} misses the thing '{objectId}' in the house");
        return thing;
    }

    private QuestStep? FindStep(StateObjectController controller) =>
        Quest.Steps.Find(step => !step.Completed && step.TargetId == controller.ObjectId && controller.HasReached(step.TargetState));
}

/// <summary>The book opens once the skull lies on its pedestal, and can be read once the coffin is closed, too.</summary>
public sealed class DarkBookHandler : QuestHandler
{
    private const string Book = "pfRitualDarkBook";
    private const string Pedestal = "pfPedestalCoffin";
    private const string Coffin = "pfCoffin";

    private StateObjectController? _book;

    public override void Init() => _book = FindThing(Book);

    protected override void OnStepComplete(QuestStep step)
    {
        if (_book == null || !IsStepComplited(Pedestal)) return;
        if (_book.ObjectState == ObjectState.OFF) _book.MoveToNextState();
        if (_book.ObjectState == ObjectState.OPEN && IsStepComplited(Coffin)) _book.MoveToNextState();
    }
}

/// <summary>The repaired pump can be switched on; running, with the tube open, it drains the way to the sewer.</summary>
public sealed class PumpHandler : QuestHandler
{
    private const string Pump = "pfPumpDevice";
    private const string FuseBox = "pfFuseBox";
    private const string Switch = "pfSwitch";
    private const string Tube = "pfSeweragTube";
    private const string Water = "pfWater";
    private const string Stairs = "pfInteractStairs";

    private StateObjectController? _switch;
    private StateObjectController? _water;
    private StateObjectController? _stairs;

    private bool Repaired => IsStepComplited(Pump, ObjectState.BELT_INSTALLED) && IsStepComplited(Pump, ObjectState.WIRE_FIXED) && IsStepComplited(FuseBox);

    public override void Init() => (_switch, _water, _stairs) = (FindThing(Switch), FindThing(Water), FindThing(Stairs));

    protected override void OnStepComplete(QuestStep step)
    {
        if (!IsStepComplited(Switch) && _switch is { ObjectState: ObjectState.BLOCKED } && Repaired) _switch.MoveToNextState();
        if (IsStepComplited(Water) || !IsStepComplited(Switch) || !IsStepComplited(Tube)) return;
        _water?.MoveToNextState();
        _stairs?.MoveToNextState();
    }
}
