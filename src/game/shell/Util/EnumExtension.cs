using System.Reflection;
using System.Xml.Serialization;

namespace Noxel.Util.Extension;

/// <summary>Names of enumeration values. The XML name is that of the member's [XmlEnum].</summary>
public static class EnumExtension
{
    /// <summary>In lower case; empty for a number that names no member.</summary>
    public static string GetName<T>(this T value) where T : struct, Enum => Enum.GetName(value)?.ToLowerInvariant() ?? "";

    /// <summary>By XML name or member name.</summary>
    public static T GetValueFromXmlAttribute<T>(string nameAttribute) where T : struct, Enum
    {
        foreach (var member in Members<T>())
            if (XmlName(member) == nameAttribute || member.Name == nameAttribute)
                return (T)member.GetValue(null)!;
        throw new ArgumentException("Not found.", nameof(nameAttribute));
    }

    public static string GetXmlAttributeName<T>(this T value) where T : struct, Enum =>
        Members<T>().FirstOrDefault(member => value.Equals(member.GetValue(null))) is { } member && XmlName(member) is { Length: > 0 } name
            ? name
            : value.GetName();

    public static T ValueOf<T>(string name) where T : struct, Enum => Enum.Parse<T>(name, ignoreCase: true);

    private static FieldInfo[] Members<T>() => typeof(T).GetFields(BindingFlags.Public | BindingFlags.Static);

    private static string? XmlName(FieldInfo member) => member.GetCustomAttribute<XmlEnumAttribute>()?.Name;
}
