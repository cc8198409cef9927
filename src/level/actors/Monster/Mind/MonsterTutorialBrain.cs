namespace Noxel.Monster;

/// <summary>Walks where the tutorial sends it, and does no harm.</summary>
public sealed class MonsterTutorialBrain : SceneComponent, IMonsterBrain
{
    private MonsterController _monsterController = null!;
    private MonsterState _state;

    public bool Active
    {
        get => Enabled;
        set => Enabled = value;
    }

    public MonsterBrainType GetMonsterBrainType() => MonsterBrainType.TUTORIAL_BRAIN;

    /// <summary>Forgets where the other mind was going.</summary>
    public void Restart()
    {
        _monsterController.StopMovingToWaypoint();
        _state = MonsterState.NONE;
        Show(MonsterState.IDLE);
    }

    public bool IsPlayerAttacked() => false;

    public void Move(WaypointController waypoint)
    {
        _monsterController.MoveToWaypoint(waypoint);
        // The last place is its bed: there it stays when its own mind takes over.
        _monsterController.Home = waypoint.Transform.Position;
        Show(MonsterState.PATROLLING);
    }

    protected override void OnCreated() => _monsterController = Object.RequireComponent<MonsterController>();

    protected override void OnUpdate()
    {
        if (!_monsterController.ReachedDestination()) return;
        _monsterController.StopMovingToWaypoint();
        _monsterController.Idle();
        Show(MonsterState.IDLE);
    }

    protected override void OnTriggerStay(Collider other)
    {
        if (Enabled) MonsterDoors.Open(other, _monsterController);
    }

    /// <summary>It hums on its way and falls silent where it listens, as it does on its rounds.</summary>
    private void Show(MonsterState state)
    {
        if (_state == state) return;
        _state = state;
        _monsterController.Dispatch(new MonsterStateEvent(MonsterStateEvent.CHANGED, state));
    }
}
