using System.Xml.Serialization;

namespace Noxel.Descriptor;

/// <summary>What a won game is worth.</summary>
[XmlRoot("rating")]
public sealed class RatingDescriptor
{
    [XmlAttribute("defaultBonus")] public int DefaultBonus { get; set; }

    /// <summary>In seconds. Each one that is left over counts.</summary>
    [XmlAttribute("meanTime")] public int MeanTime { get; set; }

    /// <summary>For each day.</summary>
    [XmlAttribute("dieBonus")] public int DieBonus { get; set; }
    [XmlElement("questBonus")] public List<RatingBonus> QuestDescriptors { get; set; } = [];
    [XmlElement("levelFactor")] public List<RatingLevelDescriptor> LevelDescriptors { get; set; } = [];
    [XmlElement("optionsBonus")] public List<RatingBonus> OptionDescriptors { get; set; } = [];

    public int GetQuestBonus(QuestType quest) => QuestDescriptors.Find(bonus => bonus.Id == (int)quest)?.Value ?? 0;

    public int GetOptionBonus(LevelOption option) => OptionDescriptors.Find(bonus => bonus.Id == (int)option)?.Value ?? 0;

    public float GetDifficultyBonus(LevelDifficulty difficulty) => LevelDescriptors.Find(bonus => bonus.Id == (int)difficulty)?.Value ?? 0;
}

/// <summary>The id is the number of a quest or an option.</summary>
public sealed class RatingBonus
{
    [XmlAttribute("id")] public int Id { get; set; }
    [XmlAttribute("value")] public int Value { get; set; }
}

public sealed class RatingLevelDescriptor
{
    [XmlAttribute("id")] public int Id { get; set; }
    [XmlAttribute("value")] public float Value { get; set; }
}
