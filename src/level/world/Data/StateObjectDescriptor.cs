using System.Xml.Serialization;

namespace Noxel.Descriptor.State;

/// <summary>The changes of state that one kind of thing allows.</summary>
[XmlRoot("stateObject")]
public sealed class StateObjectDescriptor
{
    /// <summary>The name of the kind, as in "movingBoard".</summary>
    [XmlAttribute("id")] public string? Id { get; set; }
    [XmlAttribute("defaultState")] public ObjectState DefaultState { get; set; }
    [XmlElement("transaction")] public List<TransactionDescriptor> Transactions { get; set; } = [];
}

public sealed class TransactionDescriptor
{
    [XmlAttribute("from")] public ObjectState From { get; set; }
    [XmlAttribute("to")] public ObjectState To { get; set; }
    [XmlAttribute("type")] public TransitionType Type { get; set; }

    /// <summary>Checked once, when a thing is created. Unless they are met, the thing can't make this change.</summary>
    [XmlElement("condition")] public List<ConditionDescriptor> Conditions { get; set; } = [];
}
