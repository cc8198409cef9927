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

    /// <summary>The monster's blow has hit the player.</summary>
    bool IsPlayerAttacked();
    bool Active { get; set; }
    void Move(WaypointController waypoint);
}
