using System.Xml.Serialization;

namespace Noxel.Descriptor;

/// <summary>One level of difficulty: its monster and its rules.</summary>
[XmlRoot("level")]
public sealed class LevelDescriptor
{
    [XmlAttribute("id")] public LevelDifficulty LevelDifficulty { get; set; }
    [XmlElement("monster")] public MonsterDescriptor? MonsterDescriptor { get; set; }
    [XmlAttribute("options")] public List<LevelOption>? LevelOptions { get; set; }
    [XmlAttribute("locked")] public List<LevelOption>? LockedOptions { get; set; }

    /// <summary>The house stays furnished the same way from session to session, until the level is won.</summary>
    [XmlAttribute("persistentScenario")] public bool PersistentScenario { get; set; }

    /// <summary>The level's text in the dialog that starts a game.</summary>
    [XmlAttribute("description")] public string? LevelFeatures { get; set; }

    /// <summary>The level is locked unless all of these hold.</summary>
    [XmlElement("condition")] public List<ConditionDescriptor> Conditions { get; set; } = [];
}
