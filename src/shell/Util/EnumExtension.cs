using System.Reflection;
using System.Xml.Serialization;

namespace Noxel.Util.Extension;

/// <summary>Names of enumeration values. The XML name is that of the member's [XmlEnum].</summary>
public static class EnumExtension
{
    /// <summary>In lower case; empty for a number that names no member.</summary>
    public static string GetName<T>(this T value) where T : struct, Enum => Enum.GetName(value)?.ToLowerInvariant() ?? "";

    /// <summary>By XML name, member name or the member name in camel case.</summary>
    public static T GetValueFromXmlAttribute<T>(string nameAttribute) where T : struct, Enum =>
        (T)(EnumText.Read(typeof(T), nameAttribute) ?? throw new ArgumentException("Not found.", nameof(nameAttribute)));

    public static string GetXmlAttributeName<T>(this T value) where T : struct, Enum =>
        Enum.GetName(value) is { } member && typeof(T).GetField(member)!.GetCustomAttribute<XmlEnumAttribute>()?.Name is { Length: > 0 } name
            ? name
            : value.GetName();

    public static T ValueOf<T>(string name) where T : struct, Enum => Enum.Parse<T>(name, ignoreCase: true);
}
