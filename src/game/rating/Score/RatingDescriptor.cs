using System.Xml.Serialization;

namespace Noxel.Descriptor;

/// <summary>The values from which the score of a won game is calculated.</summary>
[XmlRoot("rating")]
public sealed class RatingDescriptor
{
    [XmlAttribute("defaultBonus")] public int DefaultBonus { get; set; }

    /// <summary>In seconds. Each second by which the player was faster gives a point.</summary>
    [XmlAttribute("meanTime")] public int MeanTime { get; set; }

    /// <summary>Points for each day that the player has used: below 0, so that days cost points.</summary>
    [XmlAttribute("dieBonus")] public int DieBonus { get; set; }
    [XmlElement("questBonus")] public List<RatingBonus> QuestDescriptors { get; set; } = [];
    [XmlElement("levelFactor")] public List<RatingLevelDescriptor> LevelDescriptors { get; set; } = [];
    [XmlElement("optionsBonus")] public List<RatingBonus> OptionDescriptors { get; set; } = [];

    public int GetQuestBonus(QuestType quest) => QuestDescriptors.Find(bonus => bonus.Id == (int)quest)?.Value ?? 0;

    public int GetOptionBonus(LevelOption option) => OptionDescriptors.Find(bonus => bonus.Id == (int)option)?.Value ?? 0;

    public float GetDifficultyBonus(LevelDifficulty difficulty) => LevelDescriptors.Find(bonus => bonus.Id == (int)difficulty)?.Value ?? 0;
}

/// <summary>The points for a quest or an option, whose number is the id.</summary>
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
