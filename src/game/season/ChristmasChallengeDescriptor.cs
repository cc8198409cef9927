using System.Xml.Serialization;

namespace Noxel.Christmas.Descriptor;

/// <summary>When the season's challenge runs, in seconds since 1970, and its levels from the first to the last.</summary>
[XmlRoot("christmasChallenge")]
public sealed class ChristmasChallengeDescriptor
{
    [XmlAttribute("startDate")] public long StartDate { get; set; }
    [XmlAttribute("endDate")] public long EndDate { get; set; }
    [XmlAttribute("active")] public bool Active { get; set; }
    [XmlElement("level")] public List<ChristmasLevelDescriptor> Levels { get; set; } = [];

    public bool IsFirstLevel(int level) => Levels[0].LevelId == level;

    public int GetLastLevel() => Levels[^1].LevelId;

    public bool IsLastLevel(int level) => GetLastLevel() == level;

    public ChristmasLevelDescriptor GetPreviousLevel(int level) => Require(level - 1);

    public bool CanLevelUp(int level, int progress) => progress >= GetMinProgressForLevel(level);

    /// <summary>Whether the tree grows with the next level.</summary>
    public bool CanLevelUpChristmasTree(int level) => Require(level + 1).TreeAward != null;

    public int GetMinProgressForLevel(int level) => Require(level).Progress;

    public string? GetIconByLevel(int level) => Find(level)?.IconPath;

    public ChristmasLevelDescriptor Require(int level) => Find(level) ?? throw new ArgumentException("Incorrect level");

    private ChristmasLevelDescriptor? Find(int level) => Levels.Find(descriptor => descriptor.LevelId == level);
}

public sealed class ChristmasLevelDescriptor
{
    [XmlAttribute("id")] public int LevelId { get; set; }

    /// <summary>The progress at which the player reaches the level: the sum of all balls that he has hung up.</summary>
    [XmlAttribute("progress")] public int Progress { get; set; }
    [XmlAttribute("iconPath")] public string IconPath { get; set; } = "";

    /// <summary>A translation's key, as is the description.</summary>
    [XmlAttribute("title")] public string Title { get; set; } = "";
    [XmlAttribute("description")] public string Description { get; set; } = "";
    [XmlAttribute("rewardIcon")] public string RewardIcon { get; set; } = "";
    [XmlElement("award")] public List<AwardDescriptor> Awards { get; set; } = [];

    public AwardDescriptor? TreeAward => Awards.Find(award => award.AwardType == AwardType.CHRISTMAS_TREE_LEVEL);

    /// <summary>The gift that the player takes.</summary>
    public AwardDescriptor? GetAward() => Awards.FirstOrDefault();
}
