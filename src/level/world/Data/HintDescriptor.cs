using System.Xml.Serialization;

namespace Noxel.Descriptor.GameAdvice;

/// <summary>A tooltip and a message, both as keys of texts. The first override whose conditions hold takes their place.</summary>
public sealed class HintDescriptor
{
    [XmlAttribute("defaultTooltip")] public string? DefaultTooltip { get; set; }
    [XmlAttribute("deafultMessage")] public string? DefaultMessage { get; set; }

    /// <summary>Why a tool that doesn't fit does nothing.</summary>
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
