using System.Xml.Serialization;

namespace Noxel.Award;

public enum AwardType
{
    DECOR = 0,
    SKIN = 1,
    WALLPAPER = 2,
    CHRISTMAS_TREE_LEVEL = 3,
    MONEY = 4,
}

/// <summary>One reward of a daily gift or of the season.</summary>
public sealed class AwardDescriptor
{
    [XmlAttribute("type")] public AwardType AwardType { get; set; }

    /// <summary>The id of a skin or decor, or a number: of buttons, or of the Christmas tree's stage.</summary>
    [XmlAttribute("value")] public string Value { get; set; } = "";
    [XmlAttribute("awardId")] public string AwardId { get; set; } = "";
}
