/*
 * Holds a matching target that steps in until enough taps are counted. OnTriggerEnter locks the
 * victim and closes the trap; for a player, TrapService then passes on each tap and calls Release
 * once CanRelease agrees, while OnUpdate takes taps away again. A matching tool can instead spring
 * the open trap through Use. Init must run first, because the tap limit, target and tool come from
 * the model.
 */
namespace Noxel.Location;

/// <summary>The monster's bear trap: holds its victim until he has tapped himself free.</summary>
public sealed class TrapController : SelectableStateObjectController, IToolUsable, IHolder
{
    [Inject] private SessionRepository _sessionRepo = null!;
    private TrapModel _model = null!;
    private float _unlockStep;
    private float _unlockProgress;
    private float _reductionTime;

    public ILocked? Victim { get; set; }

    public float CurrentNumberClick { get; set; }

    /// <summary>True while the trap is armed.</summary>
    public bool Activated { get; set; }

    /// <summary>How many of the needed taps the victim has made, in percent.</summary>
    public float UnlockProgress
    {
        get => _unlockProgress;
        set
        {
            _unlockProgress = value;
            if (Victim != null) Dispatch(new TrapEvent(TrapEvent.TRAP_UNLOCK_PROGRESS, value));
        }
    }

    public override void Init(StateModel model)
    {
        base.Init(model);
        _model = (TrapModel)model;
        // Percent for one tap: with a limit of 10 taps, 100 / 10 = 10.
        _unlockStep = 100 / _model.UnlockAmountClick;
        Activated = true;
    }

    public void IncreaseCountClicks()
    {
        CurrentNumberClick++;
        UnlockProgress += _unlockStep;
    }

    /// <summary>
    /// Strictly more, counting only taps not yet worn off: with a limit of 10, ten still hold and
    /// eleven free.
    /// </summary>
    public bool CanRelease() => CurrentNumberClick > _model.UnlockAmountClick;

    public void Release()
    {
        if (Victim is not { } victim) return;
        Activated = false;
        victim.UnlockMovement();
        // Cleared before the events below, so that a listener looking for the player's trap no
        // longer finds this one.
        Victim = null;
        ChangeState(Object.Name, ObjectState.BROKEN);
        Dispatch(new TrapEvent(TrapEvent.TRAP_RELEASED));
    }

    /// <summary>
    /// Activated stays true while a victim is held; the OPEN test is what refuses the tool then.
    /// </summary>
    public bool CanUseTool(IToolController tool) => Activated && ObjectState == ObjectState.OPEN
        && tool.ToolType == _model.DeactivateToolType && tool.ToolId == _model.DeactivateToolId;

    public void Use(IToolController tool)
    {
        Activated = false;
        ChangeState(Object.Name, ObjectState.BROKEN);
        Dispatch(new UseToolEvent(UseToolEvent.TOOL_USED));
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (!Activated || Victim != null || other.Object.Get<ILocked>() is not { CanBeLocked: true } victim) return;
        if ((victim as IWorldObject)?.ObjectType != _model.Target) return;
        victim.LockMovement();
        // Must be set before the events: on a critical hit TrapService finds the trap by its
        // Victim and releases it.
        Victim = victim;
        ChangeState(Object.Name, ObjectState.CLOSE);
        Dispatch(new TrapEvent(TrapEvent.TRAP_CAPTURED));
        if (_model.Target == WorldObjectType.PLAYER && _sessionRepo.Require().HasOption(LevelOption.TRAP_KILLS))
            Dispatch(new TrapEvent(TrapEvent.TRAP_CRITICAL_HIT));
    }

    /// <summary>Taps wear off, so that a player who taps too slowly doesn't get free.</summary>
    protected override void OnUpdate()
    {
        if (Victim == null || CurrentNumberClick <= 0) return;
        _reductionTime += Clock.Delta;
        if (_reductionTime < _model.ClickReductionTime) return;
        _reductionTime = 0;
        CurrentNumberClick--;
        UnlockProgress -= _unlockStep;
    }
}
