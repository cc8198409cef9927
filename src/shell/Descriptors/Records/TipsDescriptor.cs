using System.Xml.Serialization;

namespace Noxel.Descriptor.Tip;

/// <summary>A tip shown while the game loads.</summary>
[XmlRoot("tip")]
public sealed class TipsDescriptor
{
    /// <summary>Also the key of its text.</summary>
    [XmlAttribute("id")] public string? Id { get; set; }

    /// <summary>Seconds.</summary>
    [XmlAttribute("duration")] public float Time { get; set; }
}
