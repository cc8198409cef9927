/*
 * Holds the game's settings as read from XML and looks up levels by difficulty. All lookups go
 * through Find, which gives null for an unknown difficulty. RequireLevelDescriptor turns that null
 * into an exception, while the lists of options pass it on.
 */
using System.Xml.Serialization;

namespace Noxel.Descriptor;

/// <summary>The levels, and how many days a game has: each life of the player is a day.</summary>
[XmlRoot("game")]
public sealed class GameDescriptor
{
    /// <summary>The level that is preselected after the first game.</summary>
    [XmlAttribute("defaultLevel")] public LevelDifficulty DefaultDifficulty { get; set; }
    [XmlAttribute("firstRunLevel")] public LevelDifficulty FirstRunLevel { get; set; }
    [XmlAttribute("playerLivesCount")] public int PlayerLivesCount { get; set; }
    [XmlAttribute("playerBonusLivesCount")] public int PlayerBonusLivesCount { get; set; }
    [XmlElement("level")] public List<LevelDescriptor> Levels { get; set; } = [];

    public LevelDescriptor RequireLevelDescriptor(LevelDifficulty difficulty) =>
        Find(difficulty) ?? throw new KeyNotFoundException($"No level of difficulty {difficulty}");

    /// <summary>
    /// Null means either that there is no such level or that the level names no options, so callers
    /// must handle null.
    /// </summary>
    public List<LevelOption>? GetLevelOptions(LevelDifficulty difficulty) => Find(difficulty)?.LevelOptions;

    public List<LevelOption>? GetLockedLevelOptions(LevelDifficulty difficulty) => Find(difficulty)?.LockedOptions;

    /// <summary>
    /// Throws for a difficulty without a level, unlike the lists of options above.
    /// </summary>
    public bool IsPersistentLevel(LevelDifficulty difficulty) => RequireLevelDescriptor(difficulty).PersistentScenario;

    /// <summary>
    /// Keeps the order of the levels in the data.
    /// </summary>
    public List<LevelDifficulty> CollectLevelDifficulty() => Levels.ConvertAll(level => level.LevelDifficulty);

    /// <summary>
    /// If two levels share a difficulty, the first one is found.
    /// </summary>
    private LevelDescriptor? Find(LevelDifficulty difficulty) => Levels.Find(level => level.LevelDifficulty == difficulty);
}
