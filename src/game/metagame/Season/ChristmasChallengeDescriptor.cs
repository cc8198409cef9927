using System.Xml.Serialization;

namespace Noxel.Christmas.Descriptor;

/// <summary>When the season's challenge runs, in seconds since 1970.</summary>
[XmlRoot("christmasChallenge")]
public sealed class ChristmasChallengeDescriptor
{
    [XmlAttribute("startDate")] public int StartDate { get; set; }
    [XmlAttribute("endDate")] public int EndDate { get; set; }
    [XmlAttribute("active")] public bool Active { get; set; }
}
