using System.Xml.Serialization;

namespace Noxel.Descriptor.Tip;

/// <summary>A tip shown while the game loads.</summary>
[XmlRoot("tip")]
public sealed class TipsDescriptor
{
    /// <summary>The tip's id, which is also the key of its text.</summary>
    [XmlAttribute("id")] public string? Id { get; set; }

    /// <summary>How many seconds the tip is shown.</summary>
    [XmlAttribute("duration")] public float Time { get; set; }
}
