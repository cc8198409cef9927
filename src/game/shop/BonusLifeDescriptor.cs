using System.Xml.Serialization;

namespace Noxel.Descriptor;

/// <summary>One more day after the last one. The price is in buttons.</summary>
[XmlRoot("bonusLife")]
public sealed class BonusLifeDescriptor
{
    [XmlAttribute("id")] public string Id { get; set; } = "";
    [XmlAttribute("price")] public int Price { get; set; }
}
