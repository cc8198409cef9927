using System.Xml.Serialization;

namespace Noxel.Descriptor;

/// <summary>One more day, which the player can buy for buttons when he has none left.</summary>
[XmlRoot("bonusLife")]
public sealed class BonusLifeDescriptor
{
    [XmlAttribute("id")] public string Id { get; set; } = "";
    [XmlAttribute("price")] public int Price { get; set; }
}
