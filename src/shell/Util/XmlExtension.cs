/*
 * Converts between XML attributes and typed values. Most getters pass a parser to Read, which
 * falls back to the default only when the attribute is absent; text that is present but malformed
 * makes the numeric, Base64 and enumeration parsers throw. The AddAttribute overloads turn their
 * value into text and end in the string overload, which does the writing. Numbers use the
 * invariant culture both ways, so a document reads the same under any regional settings.
 */
using System.Globalization;
using System.Xml;

namespace Vantor.Qor.Client.Util;

/// <summary>Reads and writes typed attributes.</summary>
public static class XmlExtension
{
    /// <summary>
    /// Nodes that can't have attributes, such as text nodes, also give the default. An empty
    /// attribute gives an empty string.
    /// </summary>
    public static string? GetStringAttribute(this XmlNode node, string name, string? defaultValue = null) =>
        node.Attributes?[name]?.Value ?? defaultValue;

    public static int GetIntAttribute(this XmlNode node, string name, int defaultValue = 0) =>
        Read(node, name, defaultValue, text => int.Parse(text, CultureInfo.InvariantCulture));

    public static long GetLongAttribute(this XmlNode node, string name, long defaultValue = 0) =>
        Read(node, name, defaultValue, text => long.Parse(text, CultureInfo.InvariantCulture));

    public static float GetFloatAttribute(this XmlNode node, string name, float defaultValue = 0) =>
        Read(node, name, defaultValue, text => float.Parse(text, CultureInfo.InvariantCulture));

    /// <summary>Only the text "true" counts as true.</summary>
    public static bool GetBoolAttribute(this XmlNode node, string name, bool defaultValue = false) =>
        Read(node, name, defaultValue, text => text == "true");

    /// <summary>
    /// An absent or empty attribute gives an empty array.
    /// </summary>
    public static byte[] GetByteArrayAttribute(this XmlNode node, string name) => Read(node, name, [], Convert.FromBase64String);

    /// <summary>Reads an attribute whose text is an XML element; the element's children are the entries.</summary>
    public static Dictionary<string, string> GetDictionaryAttribute(this XmlNode node, string name) =>
        XmlUtils.Parse(node.GetStringAttribute(name, "")!).DocumentElement!.ChildNodes.OfType<XmlElement>()
            .ToDictionary(entry => entry.Name, entry => entry.InnerText);

    /// <summary>
    /// Absent or empty text throws an ArgumentException. Member names are matched with their case.
    /// </summary>
    public static T GetEnumAttribute<T>(this XmlNode node, string name) where T : struct, Enum =>
        Enum.Parse<T>(node.GetStringAttribute(name, "")!);

    /// <summary>
    /// Unlike the getters built on Read, this one gives the default for empty text too. Unknown
    /// names still throw.
    /// </summary>
    public static T GetEnumAttribute<T>(this XmlNode node, string name, T defaultValue) where T : struct, Enum =>
        node.GetStringAttribute(name) is { Length: > 0 } text ? Enum.Parse<T>(text) : defaultValue;

    /// <summary>
    /// Looks at direct children only. The result is a separate list, so the caller may add or
    /// remove children while going through it.
    /// </summary>
    public static List<XmlNode> GetNodesByName(this XmlNode node, string name) =>
        [.. node.ChildNodes.Cast<XmlNode>().Where(child => child.Name == name)];

    public static List<string> GetNodesInnerTextByName(this XmlNode node, string name) =>
        node.GetNodesByName(name).ConvertAll(child => child.InnerText);

    /// <summary>
    /// Skips the XML declaration and comments before the root element; null if the document has no
    /// root yet.
    /// </summary>
    public static XmlElement? FindFirstXmlElement(this XmlDocument document) => document.ChildNodes.OfType<XmlElement>().FirstOrDefault();

    public static void AddAttribute(this XmlNode node, string key, string value)
    {
        // Does nothing for a node without attributes or an owner document; a document node itself
        // has neither.
        if (node.OwnerDocument is not { } document || node.Attributes is not { } attributes) return;
        var attribute = document.CreateAttribute(key);
        attribute.Value = value;
        // Replaces an attribute that already has this name.
        attributes.SetNamedItem(attribute);
    }

    public static void AddAttribute(this XmlNode node, string key, int value) => node.AddAttribute(key, (long)value);

    public static void AddAttribute(this XmlNode node, string key, long value) =>
        node.AddAttribute(key, value.ToString(CultureInfo.InvariantCulture));

    public static void AddAttribute(this XmlNode node, string key, float value) =>
        node.AddAttribute(key, value.ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// Writes exactly the lower-case text that GetBoolAttribute compares with; bool.ToString would
    /// give "True", which reads back as false.
    /// </summary>
    public static void AddAttribute(this XmlNode node, string key, bool value) => node.AddAttribute(key, value ? "true" : "false");

    public static void AddAttribute(this XmlNode node, string key, byte[] value) => node.AddAttribute(key, Convert.ToBase64String(value));

    /// <summary>
    /// Stores the entries as XML inside the attribute, in the form GetDictionaryAttribute reads: a
    /// = 1 becomes &lt;root&gt;&lt;a&gt;1&lt;/a&gt;&lt;/root&gt;. Each key becomes an element name,
    /// so a key that is not a valid XML name, such as one with a space, throws.
    /// </summary>
    public static void AddAttribute(this XmlNode node, string key, IReadOnlyDictionary<string, string> value)
    {
        var entries = new XmlDocument();
        var root = entries.AppendChild(entries.CreateElement("root"))!;
        foreach (var (name, text) in value) root.AppendChild(entries.CreateElement(name))!.InnerText = text;
        node.AddAttribute(key, entries.OuterXml);
    }

    /// <summary>
    /// Discards what the document held before. The root name goes into the text unescaped, so it
    /// must be a valid XML name.
    /// </summary>
    public static void NewXmlWithRootItem(this XmlDocument document, string rootId) =>
        document.LoadXml($"<?xml version=\"1.0\" encoding=\"UTF-8\"?><{rootId}></{rootId}>");

    /// <summary>
    /// An empty attribute counts as present and goes to the parser, so an empty number throws.
    /// </summary>
    private static T Read<T>(XmlNode node, string name, T defaultValue, Func<string, T> parse) =>
        node.GetStringAttribute(name) is { } text ? parse(text) : defaultValue;
}
