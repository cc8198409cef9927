using System.Xml.Linq;

namespace Engine;

/// <summary>Reads the attributes of one element and reports values that don't fit, missing attributes and unknown ones.</summary>
internal sealed class Attributes(AssetFile file, XElement element)
{
    private readonly HashSet<string> _asked = [];

    public bool Has(string name) => element.Attribute(name) != null;

    public string Text(string name, string? none = null)
    {
        _asked.Add(name);
        if (element.Attribute(name)?.Value is { } text) return text;
        if (none == null) file.Report(element, $"<{element.Name}> needs {name}.");
        return none ?? "";
    }

    public T Value<T>(string name, T none) where T : struct
    {
        _asked.Add(name);
        if (element.Attribute(name) is not { } attribute) return none;
        if (TextValue.Read(typeof(T), attribute.Value) is T value) return value;
        file.Report(attribute, $"{name} can't be \"{attribute.Value}\".");
        return none;
    }

    public T? Asset<T>(string name) where T : class
    {
        _asked.Add(name);
        return element.Attribute(name) is { Value: not "" } attribute ? file.Get<T>(attribute.Value, attribute) : null;
    }

    /// <summary>Reports all attributes that have not been read by now, because they are unknown. To be called last.</summary>
    public void End()
    {
        foreach (var attribute in element.Attributes())
        {
            if (!_asked.Contains(attribute.Name.LocalName)) file.Report(attribute, $"<{element.Name}> has no attribute {attribute.Name}.");
        }
    }
}
