namespace Noxel.Location;

/// <summary>What all doors have in common.</summary>
public interface IDoorController
{
    /// <param name="openerPosition">The door swings away from this position.</param>
    void Open(Position? openerPosition);
    void Close(bool needDispatchNoizeLevel);
    string Name { get; }

    /// <summary>Whether something keeps the door shut.</summary>
    bool Blocked { get; }
    bool Opened { get; }
    bool Selected { get; }
    bool DoorMoving { get; }
}

/// <summary>A door between two rooms. Paths lead through the door even while it is shut, but nobody can walk through it before it is open.</summary>
public sealed class DoorController : SelectableStateObjectController, IDoorController, IWaypointInteractable
{
    private const float SwingTime = 1;
    private const float TimeToStationary = 0.001f;

    private const string KnockSound = "Audio/Sound/RefusedWood";

    /// <summary>Metres from the closing door leaf to the middle of the monster when they touch.</summary>
    private const float MonsterGirth = 0.3f;

    /// <summary>How fast the door leaf swings back after it has hit the monster: the share of the remaining way per second.</summary>
    private const float ReboundSpeed = 5;

    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private TimerService _timerService = null!;
    [InjectComponent] private Animator _animator = null!;
    [InjectComponent] private SoundExtensionComponent _sound = null!;
    [InjectComponent(LookupContext.CHILDREN)] private NavLink _navMeshLink = null!;
    [InjectComponent(LookupContext.CHILDREN)] private NavObstacle _navMeshObstacle = null!;
    private DoorModel _model = null!;
    private int _swings;
    private bool _needDispatchNoizeLevel;
    private bool _blocked;
    private bool _opened;
    private bool _cullingBoxActive;

    /// <summary>The state of the open door and the rotation of its leaf before it began to close.</summary>
    private (ObjectState State, Quaternion Leaf) _stoodOpen;
    private MonsterController? _monster;

    public SceneObject? LockAttachContainerLeft => _model.LockAttachContainerLeft;
    public SceneObject? LockAttachContainerRight => _model.LockAttachContainerRight;
    public bool DoorMoving { get; private set; }

    public bool Opened
    {
        get => _opened;
        set
        {
            _opened = value;
            _navMeshLink.Passable = value && !DoorMoving;
            // An open leaf gives way, so only a shut one is an obstacle.
            _navMeshObstacle.Enabled = !value;
        }
    }

    public bool Blocked
    {
        get => _blocked;
        set
        {
            _blocked = value;
            UpdateNavMeshLink(!value);
        }
    }

    /// <summary>Whether the box is active that hides everything behind the shut door.</summary>
    public bool CullingBoxActive
    {
        get => _cullingBoxActive;
        set
        {
            _cullingBoxActive = value;
            if (_model.CullingBox is { } box) box.Active = value;
        }
    }

    public override void Init(StateModel model)
    {
        this.InjectComponents();
        _model = (DoorModel)model;
        base.Init(model);
        Opened = IsOpened(_model);
        if (Opened) CullingBoxActive = false;
        if (model.DefaultState is ObjectState.UN_ACTIVE or ObjectState.OFF) Blocked = true;
    }

    public bool IsOpened(DoorModel doorModel) => doorModel.DefaultState is ObjectState.OPEN_INWARD or ObjectState.OPEN_OUT;

    public void UpdateNavMeshLink(bool value) => _navMeshLink.Enabled = value;

    public bool CanOpen() => !Blocked && !Opened;

    public void Open(Position? openerPosition)
    {
        if (!CanOpen()) return;
        var away = openerPosition != null && IsOnRight(openerPosition.Coords) ? ObjectState.OPEN_INWARD : ObjectState.OPEN_OUT;
        Swing(open: true, sounds: true, _model.SwingsTo == ObjectState.NONE ? away : _model.SwingsTo);
        Dispatch(new DoorEvent(DoorEvent.DOOR_OPENED, Object));
    }

    /// <summary>Whether a latched door can be opened from here. The latch holds only on its own side; from the other one the door can be pulled open.</summary>
    public bool GivesWay(Position from) => Latch is { } latch && IsOnRight(latch.Transform.Position) != IsOnRight(from.Coords);

    public void PullOpen(Position from)
    {
        Latch?.ReactOnObject();
        Open(from);
    }

    public void Close(bool needDispatchNoizeLevel)
    {
        if (!Opened) return;
        _stoodOpen = (ObjectState, Leaf.LocalRotation);
        _monster = _monster.OrNull() ?? _world.Require().FindComponent<MonsterController>();
        Swing(open: false, needDispatchNoizeLevel, ObjectState.CLOSE);
    }

    public bool CanLock(IToolController tool) => CanOpen() && tool.ToolId == _model.BlockingLockId && tool.ToolType == ToolType.DOORLOCK
        && ObjectState == ObjectState.CLOSE;

    /// <summary>Locking and unlocking make no noise, since a player who locks himself in must not attract the monster.</summary>
    public void Lock()
    {
        Blocked = true;
        _needDispatchNoizeLevel = false;
        StateService.ChangeState(Object.Name, ObjectState.BLOCKED);
    }

    public void Unlock()
    {
        Blocked = false;
        _needDispatchNoizeLevel = false;
        StateService.ChangeState(Object.Name, ObjectState.CLOSE);
    }

    public bool CanAiInteract() => CanOpen();

    public void AiInteract(Position monsterPosition) => Open(monsterPosition);

    /// <summary>Where the lock is attached if the player puts it on from this position.</summary>
    public SceneObject? LockContainerAt(Vector3 position) => IsOnRight(position) ? LockAttachContainerRight : LockAttachContainerLeft;

    public override void DispatchNoizeLevel()
    {
        if (_needDispatchNoizeLevel) base.DispatchNoizeLevel();
    }

    protected override void OnStarted()
    {
        Listening.To<WorldObjectEvent>(_world.Require(), WorldObjectEvent.CHANGED, UnlockDoor);
        SetCarving(true);
    }

    protected override void OnUpdate()
    {
        if (!DoorMoving) return;
        if (!Opened && !Blocked && MeetsMonster()) SwingBack();
        if (!_animator.Enabled) Leaf.LocalRotation = Quaternion.Slerp(Leaf.LocalRotation, _stoodOpen.Leaf, MathF.Min(1, Clock.Delta * ReboundSpeed));
    }

    private TriggerStateObjectObjectController? Latch => Blocked && ObjectState == ObjectState.OFF
        ? _world.Require().GetStateObjectControllerById(_model.BlockingObjectName) as TriggerStateObjectObjectController
        : null;

    /// <summary>Whether a position is on the right side of the door, or exactly in it.</summary>
    private bool IsOnRight(Vector3 position) => Vector3.Dot(Transform.Position - position, Transform.Right) <= 0;

    private void Swing(bool open, bool sounds, ObjectState state)
    {
        BeginSwing(open);
        _animator.Enabled = true;
        _needDispatchNoizeLevel = sounds;
        StateService.ChangeState(Object.Name, state);
    }

    /// <summary>Opens the door again after it has hit the monster. The animator is switched off meanwhile: it would first close the door.</summary>
    private void SwingBack()
    {
        BeginSwing(open: true);
        _animator.Enabled = false;
        ForceState(_stoodOpen.State);
        _sound.PlaySound(KnockSound);
    }

    private void BeginSwing(bool open)
    {
        DoorMoving = true;
        Opened = open;
        if (open) CullingBoxActive = false;
        SetCarving(false);
        var swing = ++_swings;
        _timerService.Wait(SwingTime).Done(() => OnSwung(swing));
    }

    /// <summary>Ends a swing, unless the door has begun another one meanwhile, for example after hitting the monster.</summary>
    private void OnSwung(int swing)
    {
        if (!Alive || swing != _swings) return;
        DoorMoving = false;
        Opened = _opened;
        _animator.Enabled = true;
        SetCarving(true);
        CullingBoxActive = !Opened;
        Dispatch(new WorldObjectEvent(WorldObjectEvent.CHANGED, Object));
    }

    private Transform Leaf => _navMeshObstacle.Transform;

    private bool MeetsMonster()
    {
        if (_monster is not { Alive: true, Object.ActiveInScene: true } monster) return false;
        // The door leaf extends along its own z axis. It closes towards the side on which it sees the opposite post of the frame.
        var (body, shut) = (Leaf.ToLocal(monster.Transform.Position), Leaf.ToLocal(Transform.ToWorld(-Leaf.LocalPosition)));
        return MathF.Abs(body.Y) < 1 && body.Z > 0 && body.Z < 2 * MathF.Abs(Leaf.LocalPosition.Z) + MonsterGirth / 2
            && body.X * shut.X > 0 && MathF.Abs(body.X) < MonsterGirth;
    }

    private void SetCarving(bool on) => (_navMeshObstacle.Carve, _navMeshObstacle.StillTime) = (on, TimeToStationary);

    /// <summary>Unlocks the door once the thing that blocked it has changed.</summary>
    private void UnlockDoor(WorldObjectEvent evt)
    {
        if (Blocked && _model.BlockingObjectName.Length > 0 && evt.GetController<StateObjectController>()?.ObjectId == _model.BlockingObjectName) Unlock();
    }
}

/// <summary>Opens and closes doors by their names.</summary>
public sealed class DoorWorldService : SceneComponent, IWorldServiceInitiable
{
    private const string TutorialDoor = "pfTutorialDoor";

    private readonly Listening _listening = new();
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private IterationService _iterationService = null!;

    public void Init() => _listening.To<IterationEvent>(
        _iterationService, IterationEvent.STARTED, OnIterationStarted);

    public void Open(string doorId, Position openerPosition) => Require(doorId).Open(openerPosition);

    public void Close(string doorId) => Require(doorId).Close(needDispatchNoizeLevel: true);

    public bool IsOpened(string doorId) => Require(doorId).Opened;

    protected override void OnDestroyed() => _listening.End();

    private IDoorController Require(string doorId) =>
        _world.Require().GetComponentByName<IDoorController>(doorId) ?? throw new InvalidOperationException($"{doorId} is no door");

    /// <summary>Each new day begins with the door of the player's room shut.</summary>
    private void OnIterationStarted(IterationEvent evt)
    {
        if (evt.Resumed || _world.Get().OrNull() is not { } world) return;
        if (world.GetStateObjectControllerById(TutorialDoor) is DoorController { Opened: true } door) door.Close(needDispatchNoizeLevel: false);
    }
}
