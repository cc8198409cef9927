using System.Xml.Serialization;

namespace Noxel.Navigation.Descriptor;

/// <summary>A page where players meet.</summary>
[XmlRoot("link")]
public sealed class LinkDescriptor
{
    [XmlAttribute("id")] public string Id { get; set; } = "";

    /// <summary>The path of the icon, without "@" and the name of its resource pack.</summary>
    [XmlAttribute("iconPath")] public string IconPath { get; set; } = "";
    [XmlAttribute("hyperlink")] public string HyperLink { get; set; } = "";
}
