using System.Globalization;
using System.Xml.Serialization;

namespace Noxel.DailyGift;

/// <summary>The gift of one day.</summary>
[XmlRoot("dailyGift")]
public sealed class DailyGiftDescriptor
{
    /// <summary>The day's number.</summary>
    [XmlAttribute("id")] public string Id { get; set; } = "";
    [XmlAttribute("iconPath")] public string IconPath { get; set; } = "";
    [XmlAttribute("description")] public string Description { get; set; } = "";
    [XmlElement("award")] public List<AwardDescriptor> Awards { get; set; } = [];

    public int GetId() => int.Parse(Id, CultureInfo.InvariantCulture);

    /// <summary>The game gives only the first of a day's awards.</summary>
    public AwardDescriptor? GetAward() => Awards.FirstOrDefault();
}
