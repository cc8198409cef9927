using System.Xml.Serialization;

namespace Noxel.Descriptor.GameAdvice;

/// <summary>The names of tools and things, and the lines about them that the player reads.</summary>
[XmlRoot("advice")]
public sealed class GameAdviceDescriptor
{
    [XmlElement("tool")] public List<ToolAdviceDescriptor> ToolAdviceDescriptors { get; set; } = [];
    [XmlElement("object")] public List<ObjectAdviceDescriptor> ObjectAdviceDescriptors { get; set; } = [];
}

public sealed class ToolAdviceDescriptor
{
    [XmlAttribute("toolType")] public ToolType ToolType { get; set; }
    [XmlElement("hint")] public HintDescriptor? HintDescriptor { get; set; }
}

public sealed class ObjectAdviceDescriptor
{
    [XmlAttribute("objectType")] public WorldObjectType WorldObjectType { get; set; }

    /// <summary>If given, the advice applies only to things whose name contains this text.</summary>
    [XmlAttribute("objectId")] public string? ObjectId { get; set; }
    [XmlElement("state")] public List<StateDescriptor> StateDescriptors { get; set; } = [];
    [XmlElement("hint")] public HintDescriptor? HintDescriptor { get; set; }
}

public sealed class StateDescriptor
{
    [XmlAttribute("objectState")] public ObjectState ObjectState { get; set; }
    [XmlElement("hint")] public HintDescriptor? HintDescriptor { get; set; }
}
