namespace Noxel.Monster;

/// <summary>What the monster is doing.</summary>
public enum MonsterState
{
    NONE = 0,
    IDLE = 1,
    ATTACKING = 2,
    ATTACKED = 3,
    VICTORY = 4,
    PATROLLING = 5,
    CHASING_PLAYER = 6,
    INVESTIGATING_NOIZE = 7,
    PURSUE = 8,
    LOCKED = 9,
    CHARGING_TRAP = 10,
    FINISH_CHARGING_TRAP = 11,
    TRAP_CHARGED = 12,
    SEARCH_SAFE_PLACE = 13,
    HEARD_FOOTSTEP = 14,
    STUNNED = 15,

    /// <summary>The monster has found nobody where it saw or heard the player, and looks around there.</summary>
    SEARCHING = 16,
}

/// <summary>Sent whenever the monster's state is set, which is in every frame while it walks its rounds.</summary>
public sealed class MonsterStateEvent(string name, MonsterState monsterState) : GameEvent(name)
{
    public const string CHANGED = "changed";

    public MonsterState MonsterState { get; } = monsterState;
}
