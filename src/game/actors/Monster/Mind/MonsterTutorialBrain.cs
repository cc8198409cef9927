/*
 * A monster mind without decisions of its own: Move passes a waypoint to the MonsterController,
 * and OnUpdate watches for the arrival and then lets the monster idle. Active is the component's
 * Enabled flag, so switching the mind off also ends its updates. OnCreated must have found the
 * controller before Restart or Move is called.
 */
using Engine;
using ZelkCommons.Extension;

namespace Noxel.Monster;

/// <summary>Walks where the tutorial sends it, and does no harm.</summary>
public sealed class MonsterTutorialBrain : SceneComponent, IMonsterBrain
{
    private MonsterController _monsterController = null!;

    public bool Active
    {
        get => Enabled;
        set => Enabled = value;
    }

    public MonsterBrainType GetMonsterBrainType() => MonsterBrainType.TUTORIAL_BRAIN;

    /// <summary>Forgets where the other mind was going.</summary>
    public void Restart() => _monsterController.StopMovingToWaypoint();

    public bool IsPlayerAttacked() => false;

    public void Move(WaypointController waypoint) => _monsterController.MoveToWaypoint(waypoint);

    protected override void OnCreated() => _monsterController = Object.RequireComponent<MonsterController>();

    protected override void OnUpdate()
    {
        if (!_monsterController.ReachedDestination()) return;
        _monsterController.StopMovingToWaypoint();
        _monsterController.Idle();
    }

    protected override void OnTriggerStay(Collider other)
    {
        // The check keeps a switched-off mind from opening doors while another one leads the
        // monster.
        if (Enabled) MonsterDoors.Open(other, _monsterController);
    }
}
