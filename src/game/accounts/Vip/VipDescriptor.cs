using System.Xml.Serialization;

namespace Noxel.Vip;

[XmlRoot("vip")]
public sealed class VipDescriptor
{
    /// <summary>The product to buy for it in the store.</summary>
    [XmlAttribute("productId")] public string PropuctId { get; set; } = "";

    /// <summary>How long one purchase lasts.</summary>
    [XmlAttribute("duration")] public int DurationInSec { get; set; }
}
