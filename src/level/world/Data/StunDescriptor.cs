using System.Xml.Serialization;

namespace Noxel.Descriptor.Stun;

/// <summary>For how many seconds the monster is stunned by one kind of hit.</summary>
[XmlRoot("stun")]
public sealed class StunDescriptor
{
    [XmlAttribute("id")] public string? StunId { get; set; }
    [XmlAttribute("duration")] public int Duration { get; set; }
}
