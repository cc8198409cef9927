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

    /// <summary>How many buttons the player gets, if that is the reward.</summary>
    [XmlAttribute("money")] public int Money { get; set; }
}
