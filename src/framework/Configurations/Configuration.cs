using System.Globalization;
using System.Xml;

namespace ZelkCommons.Configurations;

/// <summary>
/// A tree of named texts read from XML. Attributes and child elements both become keys, a repeated element a list;
/// an element's own text lies under the empty key. A key with dots steps into nested configurations.
/// </summary>
public sealed class Configuration
{
    public const string ROOT_ELEMENT = "config";

    /// <summary>A value is a text, a nested configuration or a list of both.</summary>
    private readonly OrderedDictionary<string, object> _values = [];

    /// <summary>Reads the first "config" element, at any depth.</summary>
    public void LoadXml(XmlDocument document) => LoadXml(document.GetElementsByTagName(ROOT_ELEMENT).Item(0) as XmlElement
        ?? throw new NullReferenceException($"The document has no element '{ROOT_ELEMENT}'"));

    /// <summary>Adds the element's content. An attribute and a child element of one name are refused.</summary>
    public void LoadXml(XmlElement element)
    {
        foreach (XmlAttribute attribute in element.Attributes) _values[attribute.Name] = attribute.Value;
        if (element.InnerText.Length > 0) _values[""] = element.InnerText;
        foreach (var sameName in element.ChildNodes.OfType<XmlElement>().GroupBy(child => child.Name))
        {
            var values = sameName.Select(ReadValue).ToList();
            _values.Add(sameName.Key, values.Count == 1 ? values[0] : values);
        }
    }

    public object? GetValue(string key)
    {
        var parts = key.Split('.');
        var level = this;
        foreach (var part in parts[..^1])
        {
            level = level._values.GetValueOrDefault(part) as Configuration;
            if (level == null) return null;
        }
        return level._values.GetValueOrDefault(parts[^1]);
    }

    public string? GetString(string key, string? defaultValue = null) => GetValue(key) as string ?? defaultValue;

    public bool GetBoolean(string key, bool defaultValue = false) => Convert(key, defaultValue, bool.Parse);

    public int GetInt(string key, int defaultValue = 0) =>
        Convert(key, defaultValue, text => int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture));

    public long GetLong(string key, long defaultValue = 0) =>
        Convert(key, defaultValue, text => long.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture));

    public float GetFloat(string key, float defaultValue = 0) => Convert(key, defaultValue, text =>
        float.Parse(text, NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.InvariantCulture) is var number && float.IsFinite(number)
            ? number
            : throw new OverflowException($"'{text}' is out of range"));

    public Configuration? GetConfiguration(string key) => GetValue(key) as Configuration;

    /// <summary>A single value counts as a list of one, a missing key as an empty list.</summary>
    public List<object> GetList(string key) => GetValue(key) switch
    {
        null => [],
        List<object> list => list,
        var single => [single],
    };

    /// <summary>The elements as texts or as configurations.</summary>
    public List<T> GetList<T>(string key) => [.. GetList(key).Cast<T>()];

    public List<string> GetNames() => [.. _values.Keys];

    /// <summary>Stores under the key as it stands, dots included.</summary>
    public void SetValue(string key, object? value) =>
        _values[key] = value as Configuration ?? (object?)System.Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

    /// <summary>Replaces each value that the new configuration has; nested ones are replaced whole.</summary>
    public void Override(Configuration newConfig)
    {
        foreach (var (key, value) in newConfig._values) _values[key] = Copy(value);
    }

    public override string ToString()
    {
        var document = new XmlDocument();
        Write(document.AppendChild(document.CreateElement(ROOT_ELEMENT))!);
        return document.OuterXml;
    }

    private static object ReadValue(XmlElement element)
    {
        if (!element.HasAttributes && !element.ChildNodes.OfType<XmlElement>().Any()) return element.InnerText;
        var nested = new Configuration();
        nested.LoadXml(element);
        return nested;
    }

    private static object Copy(object value)
    {
        if (value is List<object> list) return list.ConvertAll(Copy);
        if (value is not Configuration nested) return value;
        var copy = new Configuration();
        copy.Override(nested);
        return copy;
    }

    private T Convert<T>(string key, T defaultValue, Func<string, T> parse) => GetString(key) is { } text ? parse(text) : defaultValue;

    private void Write(XmlNode parent)
    {
        foreach (var (key, value) in _values)
        {
            // An element's own text has no name to be written under.
            if (key.Length == 0) continue;
            foreach (var single in value as List<object> ?? [value])
            {
                var element = parent.AppendChild(parent.OwnerDocument!.CreateElement(key))!;
                if (single is Configuration nested) nested.Write(element);
                else element.InnerText = (string)single;
            }
        }
    }
}
