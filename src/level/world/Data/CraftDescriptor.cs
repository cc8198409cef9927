using System.Xml.Serialization;

namespace Noxel.Descriptor.Craft;

/// <summary>What can be made in the house.</summary>
[XmlRoot("craft")]
public sealed class CraftDescriptor
{
    [XmlElement("craftItem")] public List<CraftItemDescriptor> CraftItems { get; set; } = [];
}

[XmlRoot("craftItem")]
public sealed class CraftItemDescriptor
{
    /// <summary>The crafting place takes its item by this id.</summary>
    [XmlAttribute("id")] public string? Id { get; set; }

    /// <summary>What comes out.</summary>
    [XmlAttribute("prefabId")] public string? PrefabId { get; set; }
    [XmlElement("ingredient")] public List<IngredientDescriptor> Ingredients { get; set; } = [];
}

[XmlRoot("ingredient")]
public sealed class IngredientDescriptor
{
    /// <summary>The tool that the spot accepts.</summary>
    [XmlAttribute("id")] public string? Id { get; set; }

    /// <summary>A name pattern of the spot's object.</summary>
    [XmlAttribute("container")] public string? Container { get; set; }
    [XmlAttribute("sound")] public string? Sound { get; set; }
}
