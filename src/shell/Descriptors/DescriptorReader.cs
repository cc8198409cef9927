/*
 * Builds objects from XML through reflection. ReadSingle and ReadCollection parse the text and
 * check the element name of each record against its class; Read then fills the properties, calling
 * itself through AddChild for nested elements. Attribute texts are converted by TextValue. The
 * marks of a class are looked up once and kept in a cache that all calls share. Input that doesn't
 * fit ends in an exception, not in a partly filled result.
 */
using System.Collections.Concurrent;
using System.Collections;
using System.Reflection;
using System.Xml.Serialization;
using System.Xml;
using Vantor.Qor.Client.Util;

namespace Noxel.Descriptor;

/// <summary>
/// Fills records from XML elements by the marks [XmlRoot], [XmlAttribute] and [XmlElement] of their classes.
/// Names must match exactly; attributes and elements that belong to no property are ignored.
/// </summary>
public static class DescriptorReader
{
    /// <summary>
    /// Shapes depend only on the type, so they are kept for good. The concurrent dictionary lets
    /// several threads read records at once.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, RecordShape> _shapes = new();

    /// <summary>Reads a text whose root is the record.</summary>
    public static object ReadSingle(string text, Type record) => ReadRecord(Root(text), record);

    /// <summary>The records below the root, whatever its name, by their ids. Of two with one id the later one counts.</summary>
    public static OrderedDictionary<string, object> ReadCollection(string text, Type record)
    {
        var records = new OrderedDictionary<string, object>();
        foreach (var element in Root(text).ChildNodes.OfType<XmlElement>())
        {
            var id = element.GetStringAttribute("id") ?? throw new FormatException($"A '{element.Name}' has no id");
            // Replacing keeps the place of the first: the ids a, b, a give the order a, b, with a
            // holding the last record.
            records[id] = ReadRecord(element, record);
        }
        return records;
    }

    private static XmlElement Root(string text) => XmlUtils.Parse(text).DocumentElement!;

    /// <summary>The element must be the one that the class names.</summary>
    private static object ReadRecord(XmlElement element, Type type)
    {
        // Without the mark, the class name itself is expected. Nested elements don't come through
        // here, as they are matched by the mark on their property.
        var name = type.GetCustomAttribute<XmlRootAttribute>()?.ElementName ?? type.Name;
        if (element.Name != name) throw new FormatException($"'{element.Name}' stands where '{name}' belongs");
        return Read(element, type);
    }

    private static object Read(XmlElement element, Type type)
    {
        // Needs a public constructor without parameters. Values that it sets remain where the XML
        // has no matching attribute or element.
        var record = Activator.CreateInstance(type)!;
        // Such a class reads the whole element itself, and its marks are not looked at.
        if (record is IXmlRecord own)
        {
            own.ReadXml(element);
            return record;
        }
        var shape = _shapes.GetOrAdd(type, static type => new RecordShape(type));
        foreach (XmlAttribute attribute in element.Attributes)
            if (shape.Attributes.TryGetValue(attribute.Name, out var property))
                property.SetValue(record, ReadValue(attribute, property.PropertyType));
        foreach (var child in element.ChildNodes.OfType<XmlElement>())
            if (shape.Elements.TryGetValue(child.Name, out var property))
                AddChild(record, property, child);
        return record;
    }

    private static void AddChild(object record, PropertyInfo property, XmlElement child)
    {
        // A property that is no list takes one element; if the element is repeated, the last one
        // wins.
        if (ItemOf(property.PropertyType) is not { } item)
        {
            property.SetValue(record, Read(child, property.PropertyType));
            return;
        }
        // A list that the constructor has made is filled further, so its property needs no setter.
        // Otherwise the first child creates the list and later ones find it.
        if (property.GetValue(record) is not IList list)
            property.SetValue(record, list = (IList)Activator.CreateInstance(property.PropertyType)!);
        list.Add(Read(child, item));
    }

    /// <summary>A list is written as values with blanks between them.</summary>
    private static object ReadValue(XmlAttribute attribute, Type type)
    {
        // For a list of int, "1 2  3" gives three items, because empty pieces are dropped, and an
        // empty text gives an empty list. The new list replaces one that the constructor has made.
        if (ItemOf(type) is not { } item) return Parse(attribute, type, attribute.Value);
        var list = (IList)Activator.CreateInstance(type)!;
        foreach (var text in attribute.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries)) list.Add(Parse(attribute, item, text));
        return list;
    }

    /// <summary>
    /// A null from TextValue means that the text doesn't fit the type; the error names attribute
    /// and element to help find the place in the data.
    /// </summary>
    private static object Parse(XmlAttribute attribute, Type type, string text) => TextValue.Read(type, text)
        ?? throw new FormatException($"'{text}' is no value for '{attribute.Name}' of '{attribute.OwnerElement!.Name}'");

    /// <summary>
    /// Only List&lt;T&gt; itself counts as a list; arrays, interfaces and derived classes are
    /// treated as single values.
    /// </summary>
    private static Type? ItemOf(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : null;

    private sealed class RecordShape(Type type)
    {
        public Dictionary<string, PropertyInfo> Attributes { get; } = Marked<XmlAttributeAttribute>(type, mark => mark.AttributeName);
        public Dictionary<string, PropertyInfo> Elements { get; } = Marked<XmlElementAttribute>(type, mark => mark.ElementName);

        /// <summary>
        /// Covers public properties only. The name must be written in the mark, as the property's
        /// own name is not used instead, and two properties with the same name make ToDictionary
        /// throw when the type is first read.
        /// </summary>
        private static Dictionary<string, PropertyInfo> Marked<T>(Type type, Func<T, string> name) where T : Attribute =>
            type.GetProperties().Where(property => property.IsDefined(typeof(T)))
                .ToDictionary(property => name(property.GetCustomAttribute<T>()!));
    }
}
