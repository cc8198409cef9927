using System.Xml.Serialization;

namespace Noxel.Navigation.Descriptor;

/// <summary>A page where players meet.</summary>
[XmlRoot("link")]
public sealed class LinkDescriptor
{
    [XmlAttribute("id")] public string Id { get; set; } = "";

    /// <summary>Without "@" and the name of the resource pack.</summary>
    [XmlAttribute("iconPath")] public string IconPath { get; set; } = "";
    [XmlAttribute("hyperlink")] public string HyperLink { get; set; } = "";
}
