namespace Noxel.Feature;

/// <summary>Features that the game server switches on and off. The flag's id is the name in lower camel case.</summary>
public enum GameFeature
{
    TOP_FRIENDS = 0,
    SELECT_SKIN = 1,
    REWARD_RESURRECT = 2,
    DROP_ITEMS_AFTER_DIE = 3,
}
