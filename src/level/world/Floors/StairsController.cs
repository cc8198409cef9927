/*
 * Moves the player between the two ends of a ladder or hatch. StairsService finds the controller
 * by name and passes the player's position, from which Interact picks the direction before it puts
 * him at the start and begins the climb. Meanwhile OnUpdate plays the sounds of the rungs. Arrive
 * ends the climb, after an error too, and tells the listeners.
 */
namespace Noxel.Location;

/// <summary>A ladder or a hatch that takes the player up or down.</summary>
public sealed class StairsController : SelectableStateObjectController
{
    private const int Rungs = 4;
    private const float RungSeconds = 0.45f;
    /// <summary>
    /// Delays the first sound on the way down: it comes 1.35 seconds after the start, against 0.45
    /// on the way up.
    /// </summary>
    private const float SecondsToTurn = 0.9f;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<StairsController>();

    private readonly Footsteps _steps = Footsteps.OfPlayer();
    [Inject] private PlayerService _playerService = null!;
    [InjectComponent] private SoundExtensionComponent _sound = null!;
    private StairsModel _model = null!;
    private bool _targetLocked;
    private int _rungsLeft;
    private float _nextRung;

    /// <summary>Whether the player is climbing at this moment.</summary>
    public bool TargetLocked => _targetLocked;

    public override void Init(StateModel model)
    {
        this.InjectComponents();
        _model = (StairsModel)model;
        base.Init(model);
    }

    public bool CanClimbUp(Position playerPosition) => CanInteract() && IsAtFoot(playerPosition.Coords);

    public bool CanComeDown(Position playerPosition) => CanInteract() && !IsAtFoot(playerPosition.Coords);

    public void Interact(Position playerPosition)
    {
        if (ObjectState != _model.InteractionState || _targetLocked) return;
        // Decided before Carry is called, because CanClimbUp also reads MovementLocked.
        var up = CanClimbUp(playerPosition);
        var start = (up ? _model.BottomEntryPoint : _model.TopExitPoint).Position;
        _playerService.TeleportPlayer(new Position(start.X, start.Y, start.Z)).Done();
        _playerService.Carry(ref _targetLocked, true);
        (_rungsLeft, _nextRung) = (Rungs, Clock.Time + (up ? 0 : SecondsToTurn) + RungSeconds);
        var look = _model.TopInteractPoint.Object;
        var way = up ? _playerService.ClimbUp(look, _model.TopExitPoint.Object) : _playerService.ComeDown(look, _model.BottomEntryPoint.Object);
        way.Done(Arrive, error =>
        {
            _logger.Error($"Climbing {Name} was interrupted", error);
            Arrive();
        });
    }

    protected override void OnUpdate()
    {
        // Zero rungs left is the resting value, so nothing sounds between climbs.
        if (_rungsLeft == 0 || Clock.Time < _nextRung) return;
        (_rungsLeft, _nextRung) = (_rungsLeft - 1, Clock.Time + RungSeconds);
        // The count is already lowered here, so the four rungs sound at 1.00, 0.96, 0.92 and 0.88.
        // The next one is timed from now, so a slow frame delays it and doesn't double it.
        _sound.PlaySound(_steps.Next(FloorKind.PLANKS), pitch: 0.88f + 0.04f * _rungsLeft);
    }

    private void Arrive()
    {
        // The climb may end after the stairs have been destroyed.
        if (!Alive) return;
        _playerService.Carry(ref _targetLocked, false);
        Dispatch(new WorldObjectEvent(WorldObjectEvent.CHANGED, Object));
    }

    private bool CanInteract() => ObjectState == _model.InteractionState && !_playerService.MovementLocked;

    /// <summary>
    /// A player equally far from both ends counts as being at the top.
    /// </summary>
    private bool IsAtFoot(Vector3 player) =>
        Vector3.Distance(player, _model.BottomEntryPoint.Position) < Vector3.Distance(player, _model.TopExitPoint.Position);
}

/// <summary>Lets the menu climb stairs by their names.</summary>
public sealed class StairsService
{
    [Inject] private IoCProvider<NoxelWorld> _world = null!;

    private Position PlayerPosition => _world.Require().Player!.Position;

    public void InteractStairs(string stairsId) => Require(stairsId).Interact(PlayerPosition);

    public bool CanClimbUp(string stairsId) => Require(stairsId).CanClimbUp(PlayerPosition);

    public bool CanComeDown(string stairsId) => Require(stairsId).CanComeDown(PlayerPosition);

    /// <summary>
    /// An unknown name throws, even when the menu only asks whether the player can climb.
    /// </summary>
    private StairsController Require(string stairsId) =>
        _world.Require().GetComponentByName<StairsController>(stairsId) ?? throw new InvalidOperationException($"{stairsId} is no ladder and no hatch");
}
