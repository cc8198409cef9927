namespace Noxel.Monster;

public enum MonsterBrainType
{
    GAME_BRAIN = 0,
    TUTORIAL_BRAIN = 1,
}

/// <summary>Decides what the monster's body does.</summary>
public interface IMonsterBrain
{
    MonsterBrainType GetMonsterBrainType();
    void Restart();

    /// <summary>Its blow has hit.</summary>
    bool IsPlayerAttacked();
    bool Active { get; set; }
    void Move(WaypointController waypoint);
}
