using System.Xml.Serialization;

namespace Noxel.Descriptor;

/// <summary>How fast the player walks, how tall he is, and how loud his steps are.</summary>
[XmlRoot("player")]
public sealed class PlayerDescriptor
{
    [XmlAttribute("speed")] public float Speed { get; set; }
    [XmlAttribute("crouchFactor")] public float CrouchFactor { get; set; }
    [XmlAttribute("height")] public float Height { get; set; }
    [XmlAttribute("crouchHeight")] public float CrouchHeight { get; set; }
    [XmlAttribute("noize")] public float Noize { get; set; }
    [XmlAttribute("crouchNoize")] public float CrouchNoize { get; set; }
    [XmlAttribute("vision")] public int Vision { get; set; }
}
