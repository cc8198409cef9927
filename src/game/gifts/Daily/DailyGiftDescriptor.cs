using System.Globalization;
using System.Xml.Serialization;

namespace Noxel.DailyGift;

/// <summary>One day of the row.</summary>
[XmlRoot("dailyGift")]
public sealed class DailyGiftDescriptor
{
    /// <summary>The day's number.</summary>
    [XmlAttribute("id")] public string Id { get; set; } = "";
    [XmlAttribute("iconPath")] public string IconPath { get; set; } = "";
    [XmlAttribute("description")] public string Description { get; set; } = "";
    [XmlElement("award")] public List<AwardDescriptor> Awards { get; set; } = [];

    public int GetId() => int.Parse(Id, CultureInfo.InvariantCulture);

    /// <summary>Only the first one counts.</summary>
    public AwardDescriptor? GetAward() => Awards.FirstOrDefault();
}
