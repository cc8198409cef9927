using System.Xml.Serialization;

namespace Noxel.Descriptor;

[XmlRoot("quest")]
public sealed class QuestDescriptor
{
    [XmlAttribute("id")] public QuestType Id { get; set; }

    /// <summary>Completing this quest wins the game.</summary>
    [XmlAttribute("main")] public bool IsMain { get; set; }

    /// <summary>Keys of the quest's texts, without "#".</summary>
    [XmlAttribute("title")] public string? Title { get; set; }
    [XmlAttribute("message")] public string? Message { get; set; }

    /// <summary>Easier levels don't have the quest.</summary>
    [XmlAttribute("difficulty")] public LevelDifficulty LevelDifficulty { get; set; }
    [XmlElement("questStep")] public List<QuestStepDescriptor> QuestSteps { get; set; } = [];
}

/// <summary>A step of a quest, completed when the thing reaches the state.</summary>
public sealed class QuestStepDescriptor
{
    [XmlAttribute("targetId")] public string TargetId { get; set; } = "";
    [XmlAttribute("state")] public ObjectState State { get; set; }

    /// <summary>Games that don't meet them don't have the step.</summary>
    [XmlElement("condition")] public List<ConditionDescriptor> Conditions { get; set; } = [];
}
