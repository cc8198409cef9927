using System.Xml.Serialization;

namespace Noxel.Descriptor;

/// <summary>A named value inside other game data.</summary>
[XmlRoot("param")]
public sealed class ParameterDescriptor
{
    [XmlAttribute("name")] public string? ParameterName { get; set; }
    [XmlAttribute("value")] public string? ParameterValue { get; set; }
}
