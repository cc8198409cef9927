using System.Xml.Serialization;

namespace Noxel.Descriptor.Prefab;

/// <summary>The path to the template of an object that can be put into the house.</summary>
[XmlRoot("prefab")]
public sealed class ObjectPrefabDescriptor
{
    public const string EMBEDED_POSTFIX = "@embeded";

    [XmlAttribute("id")] public string? Id { get; set; }
    [XmlAttribute("path")] public string? Path { get; set; }

    public string BundledPath => Path + EMBEDED_POSTFIX;
}
