using System.Xml.Serialization;

namespace Noxel.Descriptor.GameAdvice;

/// <summary>A tooltip and a message, both as keys of texts. The first override whose conditions are met replaces them.</summary>
public sealed class HintDescriptor
{
    [XmlAttribute("defaultTooltip")] public string? DefaultTooltip { get; set; }
    [XmlAttribute("deafultMessage")] public string? DefaultMessage { get; set; }

    /// <summary>The key of the line that says why a tool does nothing here.</summary>
    [XmlAttribute("refusal")] public string? Refusal { get; set; }
    [XmlElement("override")] public List<OverrideDescriptor> Override { get; set; } = [];
}

public sealed class OverrideDescriptor
{
    [XmlElement("condition")] public List<ConditionDescriptor> Conditions { get; set; } = [];
    [XmlElement("hintMessage")] public HintMessage? HintMessage { get; set; }
}

public sealed class HintMessage
{
    [XmlAttribute("message")] public string? Message { get; set; }
    [XmlAttribute("tooltip")] public string? Tooltip { get; set; }
}
