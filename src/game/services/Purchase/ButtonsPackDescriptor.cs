using System.Xml.Serialization;

namespace Noxel.Purchase;

/// <summary>Buttons that are sold for money.</summary>
[XmlRoot("buttonsPack")]
public sealed class ButtonsPackDescriptor
{
    [XmlAttribute("id")] public string Id { get; set; } = "";

    /// <summary>The product that the player buys to get this pack.</summary>
    [XmlAttribute("productId")] public string ProductId { get; set; } = "";
    [XmlAttribute("count")] public int Count { get; set; }
    [XmlAttribute("icon")] public string Icon { get; set; } = "";

    /// <summary>Only shown to the player. What he gets is <see cref="Bonus"/>.</summary>
    [XmlAttribute("bonusPercent")] public string BonusPercent { get; set; } = "";
    [XmlAttribute("bonus")] public int Bonus { get; set; }

    /// <summary>All the buttons that the player gets.</summary>
    public int FullPrice => Count + Bonus;
}
