namespace Noxel.Location;

/// <summary>A requested change: the name of a thing's object, and its new state.</summary>
public sealed record StateData(string ObjectId, ObjectState ObjectState);

/// <summary>Changes the states of things. The thing's transitions decide which changes are allowed and who carries them out.</summary>
public sealed class StateService : IWorldServiceInitiable
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<StateService>();

    private readonly Dictionary<TransitionType, Action<StateData>> _handlers = [];
    [Inject] private DefaultTransitionService _defaultTransitionService = null!;
    [Inject] private BellService _bellService = null!;
    [Inject] private RatService _ratService = null!;
    [Inject] private CraftService _craftService = null!;
    [Inject] private DistanceStateObjectService _distanceStateObjectService = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;

    public void Init()
    {
        _handlers[TransitionType.COMMON] = _defaultTransitionService.ChangeCommonState;
        _handlers[TransitionType.BELL] = _bellService.RingBell;
        _handlers[TransitionType.RAT_DISH_FILLED] = _ratService.DishFilled;
        _handlers[TransitionType.RAT_DIED] = _ratService.RatDied;
        _handlers[TransitionType.CRAFT] = _craftService.CraftObject;
        _handlers[TransitionType.DISTANCE] = _distanceStateObjectService.ChangeDistanceState;
    }

    /// <summary>Does nothing if the thing has no transition from its current state to this one.</summary>
    public void ChangeState(string objectId, ObjectState state)
    {
        if (FindTransition(objectId, state) is not { } transition) return;
        if (!_handlers.TryGetValue(transition.TransitionType, out var handler)) throw new ArgumentException("invalid transition type");
        _logger.Debug(LogRecord.Create($"Object change state. ObjectId={objectId} from={transition.From.GetName()} to={transition.To.GetName()}")
            .Tag("State", "true"));
        handler(new StateData(objectId, state));
    }

    public Transition? FindTransition(string objectId, ObjectState state)
    {
        if (_world.Require().GetComponentByName<StateObjectController>(objectId) is not { } controller)
        {
            _logger.Error($"Object StateObjectController not found to change objectId={objectId} state={state}");
            return null;
        }
        if (controller.FindAcceptedTransition(state) is { } transition) return transition;
        _logger.Debug($"Object State transition not found to change objectId={objectId} state={state}");
        return null;
    }
}

/// <summary>Carries out a common change: shows the new state, announces it and makes a noise.</summary>
public sealed class DefaultTransitionService
{
    [Inject] private IoCProvider<NoxelWorld> _world = null!;

    public void ChangeCommonState(StateData stateData) => Change(stateData).DispatchNoizeLevel();

    /// <summary>Changes the state without a noise.</summary>
    public StateObjectController Change(StateData stateData)
    {
        var controller = _world.Require().GetComponentByName<StateObjectController>(stateData.ObjectId)
            ?? throw new InvalidOperationException($"{stateData.ObjectId} has no states");
        // ChangeAnimation clears the flag of the old state, so the state may only change afterwards.
        controller.ChangeAnimation(stateData.ObjectState, defaultSpeed: true);
        controller.ObjectState = stateData.ObjectState;
        return controller;
    }
}
