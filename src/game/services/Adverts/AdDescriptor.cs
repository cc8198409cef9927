using System.Xml.Serialization;

namespace Noxel.Advert;

/// <summary>A rewarded advert.</summary>
[XmlRoot("ad")]
public sealed class AdDescriptor
{
    [XmlAttribute("id")] public string Id { get; set; } = "";
    [XmlAttribute("adRewardType")] public AdRewardType AdRewardType { get; set; }

    /// <summary>Seconds until the player can get the same reward again.</summary>
    [XmlAttribute("cooldown")] public int Cooldown { get; set; }

    /// <summary>Buttons for a view that pays money.</summary>
    [XmlAttribute("money")] public int Money { get; set; }
}
