/*
 * Blocks low places for navigation unless the player crouches. PlayerObstacleService turns the
 * player's mode into CanWalk on each obstacle. The setter switches the optional extra obstacle at
 * once, but only notes the time for the carving one, which OnUpdate switches after the delay. Both
 * follow _canWalk, which starts false, so a place is closed from Init on.
 */
namespace Noxel.Player;

/// <summary>A low place that only a crouching player passes.</summary>
public sealed class PlayerObstacleController : WorldObjectController<PrefabModel>
{
    private const float TimeBeforeObstacleCarving = 0.5f;
    private const string NameExtrusivePlayerObstacle = "ExtrusivePlayerObstacle";

    [InjectComponent] private NavObstacle _navMeshObstacle = null!;
    private NavObstacle? _extrusivePlayerObstacle;
    private float _startTimeBeforeCarving;
    private bool _carvingModeChanged;
    private bool _canWalk;

    /// <summary>True while the player can pass. The navigation mesh follows half a second later, so that a short crouch doesn't rebuild it twice.</summary>
    public bool CanWalk
    {
        get => _canWalk;
        set
        {
            // Each assignment restarts the wait, even with an unchanged value. Crouching at 10.0 s
            // and rising at 10.3 s leads to one switch at about 10.8 s, with the last value.
            _startTimeBeforeCarving = Clock.Time;
            _carvingModeChanged = true;
            _canWalk = value;
            SwitchExtrusive();
        }
    }

    public override void Init(PrefabModel model)
    {
        base.Init(model);
        this.InjectComponents();
        Switch();
        // Null if the prefab has no such child; SwitchExtrusive then does nothing.
        _extrusivePlayerObstacle = Object.GetChildByPattern(NameExtrusivePlayerObstacle, includeNotActive: true)?.Get<NavObstacle>();
        SwitchExtrusive();
        SaltName();
    }

    protected override void OnUpdate()
    {
        if (!_carvingModeChanged || Clock.Time < _startTimeBeforeCarving + TimeBeforeObstacleCarving) return;
        _carvingModeChanged = false;
        Switch();
    }

    private void Switch() => _navMeshObstacle.Enabled = _navMeshObstacle.Carve = !_canWalk;

    private void SwitchExtrusive()
    {
        if (_extrusivePlayerObstacle is { } obstacle) obstacle.Enabled = !_canWalk;
    }
}

/// <summary>Opens the low places while the player crouches.</summary>
public sealed class PlayerObstacleService : SceneComponent, IWorldServiceInitiable
{
    [Inject] private IoCProvider<NoxelWorld> _noxelWorld = null!;
    private List<PlayerObstacleController> _playerObstacles = [];

    public void Init() => _playerObstacles = _noxelWorld.Require().PlayerObstacles;

    public void UpdatePlayerMode(PlayerMode mode)
    {
        // Before Init the list is empty, so a mode change has no effect.
        foreach (var obstacle in _playerObstacles)
            if (obstacle.Alive)
                obstacle.CanWalk = mode == PlayerMode.SIT;
    }
}
