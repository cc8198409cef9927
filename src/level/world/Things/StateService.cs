namespace Noxel.Location;

/// <summary>A wanted change: the name of a thing's object, and its new state.</summary>
public sealed record StateData(string ObjectId, ObjectState ObjectState);

/// <summary>The only way in which things change their state by their transitions.</summary>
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

    /// <summary>A thing that can't go there from where it is stays as it is.</summary>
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

/// <summary>Shows the new state, tells the house, makes a noise.</summary>
public sealed class DefaultTransitionService
{
    [Inject] private IoCProvider<NoxelWorld> _world = null!;

    public void ChangeCommonState(StateData stateData) => Change(stateData).DispatchNoizeLevel();

    /// <summary>Without the noise.</summary>
    public StateObjectController Change(StateData stateData)
    {
        var controller = _world.Require().GetComponentByName<StateObjectController>(stateData.ObjectId)
            ?? throw new InvalidOperationException($"{stateData.ObjectId} has no states");
        // The old state's flag is cleared here, so the state itself changes after it.
        controller.ChangeAnimation(stateData.ObjectState, defaultSpeed: true);
        controller.ObjectState = stateData.ObjectState;
        return controller;
    }
}
