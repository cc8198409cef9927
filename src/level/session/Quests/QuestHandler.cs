namespace Noxel.Quest;

/// <summary>Follows one quest. Some quests move things on by themselves when enough is done.</summary>
public class QuestHandler
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<QuestHandler>();

    [Inject] private IoCProvider<NoxelWorld> _world = null!;

    public Quest Quest { get; set; } = null!;

    public virtual void Init()
    {
    }

    /// <summary>None when the thing's new state is no step, or one that was done before.</summary>
    /// <param name="questCompleted">This step was the last. Only one call ever says so.</param>
    public QuestStep? Check(StateObjectController controller, out bool questCompleted)
    {
        questCompleted = false;
        if (Quest.Completed || FindStep(controller) is not { } step) return null;
        step.Complete();
        // What moves on here may complete further steps, and so the quest, before this returns.
        OnStepComplete(step);
        if (Quest.Completed || !IsAllStepsCompleted()) return step;
        Quest.Complete();
        questCompleted = true;
        return step;
    }

    protected virtual void OnStepComplete(QuestStep step)
    {
    }

    /// <summary>In any state.</summary>
    protected bool IsStepComplited(string objectId) => Quest.Steps.Exists(step => step.Completed && step.TargetId == objectId);

    protected bool IsStepComplited(string objectId, ObjectState state) =>
        Quest.Steps.Exists(step => step.Completed && step.TargetId == objectId && step.TargetState == state);

    protected bool IsAllStepsCompleted() => Quest.Steps.TrueForAll(step => step.Completed);

    /// <summary>A house without the thing can still be played.</summary>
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
