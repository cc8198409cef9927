using System.Xml.Serialization;

namespace Noxel.Descriptor.Prefab;

/// <summary>Where the template of a placeable object lies.</summary>
[XmlRoot("prefab")]
public sealed class ObjectPrefabDescriptor
{
    public const string EMBEDED_POSTFIX = "@embeded";

    [XmlAttribute("id")] public string? Id { get; set; }
    [XmlAttribute("path")] public string? Path { get; set; }

    public string BundledPath => Path + EMBEDED_POSTFIX;
}
