namespace Noxel.Monster;

/// <summary>The monster walks where the tutorial sends it, and does no harm. If it notices the player, the tutorial hands it over to its game brain.</summary>
public sealed class MonsterTutorialBrain : SceneComponent, IMonsterBrain
{
    /// <summary>Metres within which the monster sees the player, and hears a noise. A player who watches from the landing is left alone.</summary>
    private const float Sight = 5, Earshot = 8;

    /// <summary>Seconds in which the monster stops and turns to what it has heard. The player can run meanwhile.</summary>
    private const float TurnTime = 1.5f;

    private MonsterController _monsterController = null!;
    private MonsterState _state;
    private Vector3? _noticed;
    private float _turnsUntil;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;

    public bool Active
    {
        get => Enabled;
        set => Enabled = value;
    }

    /// <summary>Where the monster noticed the player, once it has turned there.</summary>
    public Vector3? Lead => Clock.Time >= _turnsUntil ? _noticed : null;

    public MonsterBrainType GetMonsterBrainType() => MonsterBrainType.TUTORIAL_BRAIN;

    /// <summary>Forgets where the game brain was going.</summary>
    public void Restart()
    {
        _monsterController.StopMovingToWaypoint();
        _monsterController.StopInvestigateNoize();
        _monsterController.RestrictViewAngle();
        (_state, _noticed) = (MonsterState.NONE, null);
        Show(MonsterState.IDLE);
    }

    public bool IsPlayerAttacked() => false;

    public void Move(WaypointController waypoint)
    {
        if (_noticed != null) return;
        _monsterController.MoveToWaypoint(waypoint);
        // The last place on the tutorial's way is the monster's bed. It stays there when its game brain takes over.
        _monsterController.Home = waypoint.Transform.Position;
        Show(MonsterState.PATROLLING);
    }

    protected override void OnCreated()
    {
        AppContext.Inject(this);
        _monsterController = Object.RequireComponent<MonsterController>();
    }

    protected override void OnUpdate()
    {
        if (_noticed is { } lead)
        {
            _monsterController.Rotate(lead);
            return;
        }
        if (_world.Get().OrNull()?.Player is { AnimationPlaying: false, Dead: false } player) Perceive(player.Transform.Position);
        if (_noticed != null) return;
        if (!_monsterController.ReachedDestination()) return;
        var atHidingPlace = _monsterController.CurrentWaypoint is { InteractObject: SafePlaceController };
        _monsterController.StopMovingToWaypoint();
        _monsterController.Idle();
        Show(MonsterState.IDLE);
        if (atHidingPlace) Object.RequireComponent<MonsterVoice>().Scratch();
    }

    protected override void OnTriggerStay(Collider other)
    {
        if (Enabled) MonsterDoors.Open(other, _monsterController);
    }

    private void Perceive(Vector3 player)
    {
        if (IsNear(player, Sight) && _monsterController.IsPlayerSpotted()) _noticed = player;
        else if (_monsterController.IsFootstepsHeard()) TurnTo(player, MonsterState.HEARD_FOOTSTEP);
        else if (_monsterController.TakeNoise() is { } noise && IsNear(noise, Earshot)) TurnTo(noise, MonsterState.INVESTIGATING_NOIZE);
    }

    private void TurnTo(Vector3 place, MonsterState reason)
    {
        (_noticed, _turnsUntil) = (place, Clock.Time + TurnTime);
        _monsterController.StopMovingToWaypoint();
        _monsterController.Idle();
        Show(reason);
    }

    private bool IsNear(Vector3 place, float distance) =>
        _monsterController.IsNear(place, distance) && !NoxelWorld.IsDifferentFloor(_monsterController.Transform.Position, place);

    /// <summary>Tells the monster's voice, so that it hums on its way and falls silent where it listens, as it does on its rounds.</summary>
    private void Show(MonsterState state)
    {
        if (_state == state) return;
        _state = state;
        _monsterController.Dispatch(new MonsterStateEvent(MonsterStateEvent.CHANGED, state));
    }
}
