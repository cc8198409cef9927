using System.Xml.Serialization;

namespace Noxel.Descriptor.Craft;

/// <summary>What the player can craft in the house.</summary>
[XmlRoot("craft")]
public sealed class CraftDescriptor
{
    [XmlElement("craftItem")] public List<CraftItemDescriptor> CraftItems { get; set; } = [];
}

[XmlRoot("craftItem")]
public sealed class CraftItemDescriptor
{
    /// <summary>The id of the workbench that makes this item.</summary>
    [XmlAttribute("id")] public string? Id { get; set; }

    /// <summary>The template id of the finished item.</summary>
    [XmlAttribute("prefabId")] public string? PrefabId { get; set; }
    [XmlElement("ingredient")] public List<IngredientDescriptor> Ingredients { get; set; } = [];
}

[XmlRoot("ingredient")]
public sealed class IngredientDescriptor
{
    /// <summary>The id of the tool that is needed.</summary>
    [XmlAttribute("id")] public string? Id { get; set; }

    /// <summary>A name pattern of the part of the workbench where the tool goes.</summary>
    [XmlAttribute("container")] public string? Container { get; set; }
    [XmlAttribute("sound")] public string? Sound { get; set; }
}
