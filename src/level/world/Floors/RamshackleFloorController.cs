/*
 * Takes a floor from whole to broken to fixed. A living player who enters the trigger falls: Break
 * shows him the spot, then breaks the boards while he drops, but if the floor is already broken he
 * only drops. When the repairing object reaches its repairing state, a broken floor is mended, and
 * as long as it stays there IsBridged prevents a fall.
 */
namespace Noxel.Location;

/// <summary>Rotten floorboards that break under the player, until they are repaired.</summary>
public sealed class RamshackleFloorController : StateObjectController
{
    private const string FloorMesh = "RamshackleFloorMesh";
    private const string Boards = "Boards";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<RamshackleFloorController>();

    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private PlayerService _playerService = null!;
    private RamshackleFloorModel _model = null!;
    private NavObstacle? _monsterObstacle;
    /// <summary>
    /// Looked up by IsBridged when first needed, then kept. Until the object is found, the floor
    /// counts as not bridged and the next call searches again.
    /// </summary>
    private StateObjectController? _repair;
    private MeshCollider? _collider;
    private SkinnedRenderer? _renderer;
    private bool _floorBroken, _floorFixed, _targetLocked;

    /// <summary>Setting this for a saved game breaks the floor at once.</summary>
    public bool FloorBroken
    {
        get => _floorBroken;
        set
        {
            _floorBroken = value;
            // Unlike Break, this moves no player and leaves the object's state alone. Setting
            // false only clears the flag.
            if (value) PlayBreakAnimation().Done(UpdateCollider);
        }
    }

    /// <summary>Setting this for a saved game repairs the floor at once.</summary>
    public bool FloorFixed
    {
        get => _floorFixed;
        set
        {
            _floorFixed = value;
            if (value) PlayFixAnimation().Done(_world.Require().RebuildNavMesh);
        }
    }

    public bool TargetLocked => _targetLocked;

    public override void Init(StateModel model)
    {
        _model = (RamshackleFloorModel)model;
        base.Init(model);
        _monsterObstacle = Object.Get<NavObstacle>();
        var mesh = Object.GetChildByPattern(FloorMesh);
        (_collider, _renderer) = (mesh?.Get<MeshCollider>(), mesh?.Get<SkinnedRenderer>());
    }

    protected override void OnStarted() => Listening.To<WorldObjectEvent>(_world.Require(), WorldObjectEvent.CHANGED, OnWorldObjectChanged);

    protected override void OnUpdate()
    {
        // Depends on the repairing object alone, so the obstacle is on even while an unbridged
        // floor is still whole.
        if (_monsterObstacle is { } obstacle) obstacle.Enabled = !IsBridged();
    }

    protected override void OnTriggerEnter(Collider other)
    {
        // The pattern also turns away colliders without a PlayerController, since null doesn't
        // match it.
        if (_targetLocked || _floorFixed || other.Object.Get<PlayerController>() is not { Dead: false } || IsBridged()) return;
        // Held during the whole fall, so that entering the trigger again can't start a second one.
        // Land releases it after success and failure alike.
        _playerService.Carry(ref _targetLocked, true);
        (_floorBroken ? _playerService.JumpOff(_model.DropTarget) : Break()).Done(Land, error =>
        {
            _logger.Error($"The fall through {Name} was interrupted", error);
            Land();
        });
    }

    /// <summary>Whether a board lies over the floor. Careful players put it there before the floor breaks.</summary>
    private bool IsBridged() => _model.RepairingObjectId.Length > 0
        && (_repair ??= _world.Require().GetStateObjectControllerById(_model.RepairingObjectId))?.ObjectState == _model.RepairingObjectState;

    private void Land()
    {
        // The fall may end after this object has been destroyed.
        if (Alive) _playerService.Carry(ref _targetLocked, false);
    }

    /// <summary>
    /// The floor counts as broken only once both the animation and the jump have ended. If a step
    /// fails, flag and state stay as they were, and the error handler of the caller still lets the
    /// player go.
    /// </summary>
    private IPromise Break() => _playerService.PlayLookDownOnObjectAnimation(_model.DropTarget, locked: false)
        .Then(() => Promise.All([PlayBreakAnimation(), _playerService.JumpOff(_model.DropTarget)]))
        .Then(() =>
        {
            // The field and not FloorBroken, whose setter would play the animation again.
            _floorBroken = true;
            StateService.ChangeState(Object.Name, _model.BrokenState);
            UpdateCollider();
        });

    private void OnWorldObjectChanged(WorldObjectEvent evt)
    {
        // A board laid over a whole floor repairs nothing here. It only bridges the floor.
        if (_floorFixed || !_floorBroken || evt.GetController<StateObjectController>() is not { } changed) return;
        if (changed.ObjectId != _model.RepairingObjectId || changed.ObjectState != _model.RepairingObjectState) return;
        PlayFixAnimation().Done(() =>
        {
            if (!Alive) return;
            _floorFixed = true;
            StateService.ChangeState(Object.Name, _model.FixedState);
            _world.Require().RebuildNavMesh();
        });
    }

    private IPromise PlayBreakAnimation() => AnimatorTween.Create(Object).Trigger("Break", "BreakFloor");

    private IPromise PlayFixAnimation() => AnimatorTween.Create(Object).Trigger("Fix", "FixFloor");

    /// <summary>Replaces the boards by the broken floor, so that things fall through the hole into the room below.</summary>
    private void UpdateCollider()
    {
        if (Object.GetChildByPattern(Boards) is { } boards) boards.Active = false;
        // The collider takes the pose that the renderer has now, so this must run after the break
        // animation.
        if (_renderer is null || _collider is null) _logger.Warn($"No mesh for update collider on object={Object.Name}");
        else _collider.Mesh = _renderer.BakePose();
    }
}
