using System.Xml.Serialization;

namespace Noxel.Vip;

[XmlRoot("vip")]
public sealed class VipDescriptor
{
    /// <summary>The product that the player buys to get VIP.</summary>
    [XmlAttribute("productId")] public string PropuctId { get; set; } = "";

    /// <summary>How long VIP lasts after one purchase.</summary>
    [XmlAttribute("duration")] public int DurationInSec { get; set; }
}
