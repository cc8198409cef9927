namespace Noxel.Location;

/// <summary>The exit of the house. It can be opened when everything that bars it is gone and its handle is back.</summary>
public sealed class EscapeDoorController : SelectableStateObjectController, IToolUsable, IDoorController
{
    private const string EscapeDoorOpenTrigger = "Open";
    private const string EscapeDoorOpenState = "anEscapeDoor";

    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private SessionRepository _sessionRepo = null!;
    [Inject] private SpawnService _spawnService = null!;
    [Inject] private SnapshotSpawnService _snapshotSpawnService = null!;
    private EscapeDoorModel _model = null!;
    private bool _prepared;
    private bool _opened;

    /// <summary>The things that bar the door, and whether each is gone. They are known once the house is furnished. Until then the door is shut.</summary>
    public Dictionary<SceneObject, bool> ActivationStatuses { get; set; } = [];

    /// <summary>Whether the door still lacks its handle.</summary>
    public bool BlockedByTool { get; set; }

    public bool Blocked => BlockedByTool || !IsAllBlockingObjectsActivated();
    public bool DoorMoving => false;

    /// <summary>The things that still bar the door.</summary>
    public IEnumerable<SceneObject> Bars => ActivationStatuses.Where(bar => !bar.Value).Select(bar => bar.Key);

    /// <summary>Whether at least one thing that barred the door is gone, or the handle is back.</summary>
    public bool Begun => ActivationStatuses.ContainsValue(true) || _model.BlockedByTool && !BlockedByTool;

    public bool Opened
    {
        get => _opened;
        set
        {
            _opened = value;
            if (!value) return;
            PlayOpenAnimation();
            RequestState(_model.OpenedState);
        }
    }

    public override void Init(StateModel model)
    {
        _model = (EscapeDoorModel)model;
        BlockedByTool = _model.BlockedByTool;
        base.Init(model);
    }

    public void Open(Position? openerPosition) => Opened = true;

    public void Close(bool needDispatchNoizeLevel)
    {
    }

    /// <summary>A quest for the handle is fulfilled as soon as the handle is back, even if something still bars the door.</summary>
    public override bool HasReached(ObjectState state) => base.HasReached(state) || state == ObjectState.TOOL_APPLIED && !BlockedByTool;

    public bool IsBlockedObject(SceneObject obj) => ActivationStatuses.ContainsKey(obj);

    public bool IsActivated(SceneObject obj) => ActivationStatuses[obj];

    public bool IsAllBlockingObjectsActivated() => _prepared && ActivationStatuses.Values.All(gone => gone);

    public bool CanUseTool(IToolController? tool) => tool != null && tool.ToolType == _model.ToolTypeUse && tool.ToolId == _model.ToolId;

    /// <summary>Whether the tool can be used on the door or on something that bars it.</summary>
    public bool IsHelpedBy(IToolController tool) => BlockedByTool && CanUseTool(tool) || Bars.Any(bar => bar.Get<IToolUsable>() is { } usable && usable.CanUseTool(tool));

    public void Use(IToolController tool)
    {
        if (!CanUseTool(tool)) return;
        if (_model.ToolPosition is { } place) tool.SetToolMode(place.Object);
        BlockedByTool = false;
        Dispatch(new WorldObjectEvent(WorldObjectEvent.CHANGED, Object));
        TryToUpdateClosedState();
        Dispatch(new UseToolEvent(UseToolEvent.TOOL_USED));
    }

    protected override void OnStarted()
    {
        Listening.To<WorldObjectEvent>(_world.Require(), WorldObjectEvent.CHANGED, OnWorldObjectChanged);
        Listening.To<SpawnEvent>(_spawnService, SpawnEvent.FINISHED, _ => PrepareBlockingObjects());
        Listening.To<SnapshotEvent>(_snapshotSpawnService, SnapshotEvent.OBJECTS_CREATED, _ => PrepareBlockingObjects());
    }

    /// <summary>Finds the things that bar the door. Additional locks are only there on levels that ask for them.</summary>
    private void PrepareBlockingObjects()
    {
        var additional = _sessionRepo.Require().HasOption(LevelOption.ADDITIONAL_DOOR_LOCK);
        ActivationStatuses = [];
        _prepared = true;
        foreach (var blocking in _model.BlockingObjects)
        {
            if (_world.Require().GetStateObjectControllerById(blocking.ObjectId) is not { } thing) continue;
            var counts = additional || !blocking.IsAdditionalLock;
            if (counts) ActivationStatuses.Add(thing.Object, false);
            if (!additional) thing.Object.Active = counts;
        }
    }

    private void OnWorldObjectChanged(WorldObjectEvent evt)
    {
        if (evt.Target is not { } thing || !ActivationStatuses.TryGetValue(thing, out var gone) || gone) return;
        ActivationStatuses[thing] = true;
        TryToUpdateClosedState();
    }

    private void TryToUpdateClosedState()
    {
        if (!IsAllBlockingObjectsActivated()) RequestState(ObjectState.OFF);
        else RequestState(BlockedByTool ? ObjectState.BLOCKED : _model.CloseState);
    }

    /// <summary>Goes forward to a state through all states in between. There are some if the handle was back before the last bar was gone.</summary>
    private void RequestState(ObjectState wanted)
    {
        var way = new List<ObjectState>();
        for (var next = GetNextState(ObjectState); next != ObjectState.NONE && !way.Contains(next); next = GetNextState(next))
        {
            way.Add(next);
            if (next == wanted) break;
        }
        if (way.Count == 0 || way[^1] != wanted) return;
        foreach (var state in way) StateService.ChangeState(Object.Name, state);
    }

    private void PlayOpenAnimation() => AnimatorTween.Create(Object).Trigger(EscapeDoorOpenTrigger, EscapeDoorOpenState)
        .Done(() =>
        {
            if (Alive) Dispatch(new DoorEvent(DoorEvent.DOOR_OPENED, Object));
        });
}
