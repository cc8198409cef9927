namespace Noxel.Location;

/// <summary>A thing with several states. <see cref="StateService"/> changes them; this class shows the state and announces each change.</summary>
public class StateObjectController : WorldObjectController<StateModel>
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<StateObjectController>();

    [Inject] protected StateService StateService = null!;
    [Inject] private NavMeshUtils _navMeshUtils = null!;
    private Animator? _animator;
    private AnimationSpeedComponent? _animationSpeed;
    private ObjectState _objectState;
    private Vector3? _noizePoint;

    public List<Transition> Transitions => Model.Transitions;
    public ObjectState DefaultState => Model.DefaultState;

    /// <summary>The id by which quests, hints and other things refer to this one.</summary>
    public string ObjectId => Model.ObjectId.Length > 0 ? Model.ObjectId : Object.Name;

    /// <summary>Setting this only announces the change. It neither plays an animation nor checks whether the change is allowed.</summary>
    public ObjectState ObjectState
    {
        get => _objectState;
        set
        {
            _objectState = value;
            Dispatch(new WorldObjectEvent(WorldObjectEvent.CHANGED, Object));
        }
    }

    /// <summary>Where the monster goes when it hears the thing.</summary>
    public Vector3 NoizePoint => _noizePoint ??= GetNoizePoint();

    public override void Init(StateModel model)
    {
        base.Init(model);
        _animator = Object.InChildren<Animator>(inactive: true);
        if (_animator is not null) _animationSpeed = _animator.Object.Get<AnimationSpeedComponent>() ?? _animator.Object.Add<AnimationSpeedComponent>();
        SaltName();
        if (model.DefaultState == ObjectState.NONE) return;
        ChangeAnimation(model.DefaultState, defaultSpeed: true);
        ObjectState = model.DefaultState;
    }

    /// <summary>The state that follows this one, or NONE after the last.</summary>
    public ObjectState GetNextState(ObjectState currentState) =>
        Transitions.Find(transition => transition.From == currentState)?.To ?? ObjectState.NONE;

    public bool IsLastState(ObjectState state) => GetNextState(state) == ObjectState.NONE;

    /// <summary>Whether a quest that asks for this state is fulfilled.</summary>
    public virtual bool HasReached(ObjectState state) => _objectState == state;

    public Transition? FindAcceptedTransition(ObjectState wanted) =>
        Transitions.Find(transition => transition.IsAccepted(_objectState, wanted));

    public virtual void MoveToNextState()
    {
        var next = GetNextState(_objectState);
        if (next == ObjectState.NONE) return;
        StateService.ChangeState(Object.Name, next);
        Dispatch(new StateEvent(StateEvent.CHANGED, Object));
    }

    public virtual void ChangeState(string objectName, ObjectState objectState) => StateService.ChangeState(objectName, objectState);

    public virtual void DispatchNoizeLevel() => Dispatch(new NoizeEvent(NoizeEvent.SOUNDED, Model.NoizeLevel, NoizePoint));

    /// <summary>Plays the animation of a state, but doesn't change the state itself.</summary>
    public void ChangeAnimation(ObjectState state, bool defaultSpeed)
    {
        if (_animator is null) return;
        if (!Object.ActiveInScene)
        {
            _logger.Warn($"Try change animation for disabled object={Object.Name}");
            return;
        }
        if (defaultSpeed) _animationSpeed?.SetDefaultAnimationSpeed();
        SetFlag(_objectState, false);
        SetFlag(state, true);
    }

    /// <summary>Puts the thing into a saved state at once, without an event.</summary>
    public void ForceState(ObjectState state)
    {
        if (_animator is not null)
        {
            _animator.Rebind();
            if (state == DefaultState) _animationSpeed?.SetDefaultAnimationSpeed();
            else _animationSpeed?.ForceAnimation(AnimationSpeedComponent.MAX_ANIMATION_SPEED);
            // An inactive thing will show its state as soon as it becomes active.
            SetFlag(state, true);
        }
        _objectState = state;
    }

    public bool HasParameter(int hash) => _animator?.Params.Any(param => param.Id == hash) ?? false;

    public Vector3 GetNoizePoint() => _navMeshUtils.GetNearestPointOnNavMesh(Object, -1) ?? Transform.Position;

    private void SetFlag(ObjectState state, bool on)
    {
        if (state.GetAnimatorParam() is { } param && HasParameter(param.Id)) _animator!.SetBool(param.Id, on);
    }
}
