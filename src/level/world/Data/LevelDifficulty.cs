namespace Noxel.Location.Model;

public enum LevelDifficulty
{
    PRACTICE = 0,
    EASY = 1,
    NORMAL = 2,
    HARD = 3,
    EXTREME = 4,
    NIGHTMARE = 5,
}

public static class LevelDifficultyExtensions
{
    /// <summary>The difficulty's name, as in "practice". Empty for a number without a name.</summary>
    public static string GetName(this LevelDifficulty difficulty) =>
        Enum.GetName(difficulty)?.UnderscoreToCamelCase().Uncapitalize() ?? "";

    public static LevelDifficulty ValueOf(string name) => Enum.Parse<LevelDifficulty>(name, ignoreCase: true);
}
