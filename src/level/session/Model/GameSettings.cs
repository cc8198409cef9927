namespace Noxel.Settings.Model;

/// <summary>What the player chooses before a game starts.</summary>
public sealed class GameSettings
{
    public LevelDifficulty LevelDifficulty { get; set; }
    public List<LevelOption> Options { get; set; } = [];
    public bool NeedTutorial { get; set; }
    public bool LightLevel { get; set; }

    public bool HasOption(LevelOption option) => Options.Contains(option);
}
