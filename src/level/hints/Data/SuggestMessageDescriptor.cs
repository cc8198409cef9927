/*
 * Maps hint texts from XML, with one list for containers and one for objects, each searched by id.
 * An element missing in the XML leaves its list empty, so a lookup gives null instead of failing.
 */
using System.Xml.Serialization;

namespace Noxel.Suggest;

/// <summary>The texts of hints for the places where tools lie.</summary>
[XmlRoot("suggest")]
public sealed class SuggestMessageDescriptor
{
    [XmlElement("containerSuggest")] public List<ContainerSuggestDescriptor> ContainerSuggests { get; set; } = [];
    [XmlElement("objectSuggest")] public List<ObjectSuggestDescriptor> ObjectSuggests { get; set; } = [];

    /// <summary>
    /// Ids must match exactly, including case; among duplicates the first in the XML wins.
    /// </summary>
    public ContainerSuggestDescriptor? GetContainerSuggestById(string id) => ContainerSuggests.Find(container => container.Id == id);

    public ObjectSuggestDescriptor? GetObjectSuggestById(string id) => ObjectSuggests.Find(room => room.Id == id);
}

public sealed class ContainerSuggestDescriptor
{
    [XmlAttribute("id")] public string Id { get; set; } = "";
    [XmlAttribute("message")] public string Message { get; set; } = "";
}

public sealed class ObjectSuggestDescriptor
{
    [XmlAttribute("id")] public string Id { get; set; } = "";
    [XmlAttribute("message")] public string Message { get; set; } = "";
}
