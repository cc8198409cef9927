namespace Noxel.Feature;

/// <summary>Features that the game server switches on and off. The flag's id is the name in lower camel case.</summary>
public enum GameFeature
{
    TOP_FRIENDS = 0,
    SELECT_SKIN = 1,
    REWARD_RESURRECT = 2,
    DROP_ITEMS_AFTER_DIE = 3,
}

public static class GameFeatureExtensions
{
    /// <summary>The id of the flag; empty for a number that is no feature.</summary>
    public static string GetName(this GameFeature feature) => Enum.GetName(feature)?.UnderscoreToCamelCase().Uncapitalize() ?? "";
}
