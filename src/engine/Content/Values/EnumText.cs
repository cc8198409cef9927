/*
 * Maps text to enumeration values through a table of names that is built by reflection once a type
 * is first read and then kept for all threads. Read tries the whole text as one name and, for
 * flags, splits it and combines the parts.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Xml.Serialization;

namespace Engine;

/// <summary>Reads enumeration values by their XML name, their name in camel case or their member name.</summary>
public static class EnumText
{
    private static readonly ConcurrentDictionary<Type, Dictionary<string, object>> _names = new();

    /// <summary>Null for an unknown name. Several flags are separated by blanks.</summary>
    public static object? Read(Type type, string text)
    {
        var names = _names.GetOrAdd(type, NamesOf);
        if (names.TryGetValue(text, out var value)) return value;
        if (!type.IsDefined(typeof(FlagsAttribute))) return null;
        // Names for 1 and 4 together give 5. An empty text has no parts, so for a flags type it
        // gives 0 rather than null.
        long bits = 0;
        foreach (var part in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (!names.TryGetValue(part, out value)) return null;
            bits |= Convert.ToInt64(value);
        }
        return Enum.ToObject(type, bits);
    }

    private static Dictionary<string, object> NamesOf(Type type)
    {
        var names = new Dictionary<string, object>();
        var members = type.GetFields(BindingFlags.Public | BindingFlags.Static);
        // XML names of all members go in first. TryAdd keeps the earlier entry, so a member name
        // can't displace another member's XML name.
        foreach (var member in members)
        {
            if (member.GetCustomAttribute<XmlEnumAttribute>()?.Name is { } xmlName) names.TryAdd(xmlName, member.GetValue(null)!);
        }
        foreach (var member in members)
        {
            names.TryAdd(member.Name, member.GetValue(null)!);
            names.TryAdd(CamelCase(member.Name), member.GetValue(null)!);
        }
        return names;
    }

    /// <summary>"OPEN_OUT" and "OpenOut" both give "openOut".</summary>
    private static string CamelCase(string name)
    {
        // One lower-case letter is enough to treat the name as already cased, and just its first
        // letter changes. Otherwise underscores separate the words.
        if (name.Any(char.IsLower)) return char.ToLowerInvariant(name[0]) + name[1..];
        var words = name.ToLowerInvariant().Split('_', StringSplitOptions.RemoveEmptyEntries);
        return string.Concat(words.Select((word, i) => i == 0 ? word : char.ToUpperInvariant(word[0]) + word[1..]));
    }
}
