/*
 * Turns text into values through a table with one reader for each supported type. Read strips a
 * nullable wrapper, sends enums to EnumText and looks up other types in the table. A type without
 * a reader and a number that doesn't parse both give null, so NamedCall can go on to another
 * method.
 */
using System.Drawing;
using System.Globalization;

namespace Engine;

/// <summary>Converts the texts of content files to values. To support another type, add a line here.</summary>
public static class TextValue
{
    /// <summary>
    /// Numbers are parsed with the invariant culture, so "1.5" means the same on every system.
    /// Whole numbers may have a sign, but no spaces or separators.
    /// </summary>
    private static readonly Dictionary<Type, Func<string, object?>> _readers = new()
    {
        [typeof(string)] = text => text,
        [typeof(bool)] = text => text switch { "true" or "1" => true, "false" or "0" => false, _ => null },
        [typeof(int)] = text => int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var n) ? n : null,
        [typeof(long)] = text => long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var n) ? n : null,
        [typeof(float)] = text => Floats(text, 1) is { } f ? f[0] : null,
        [typeof(double)] = text => double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var n) && double.IsFinite(n) ? n : null,
        [typeof(Vector2)] = text => Floats(text, 2) is { } f ? new Vector2(f[0], f[1]) : null,
        [typeof(Vector3)] = text => Floats(text, 3) is { } f ? new Vector3(f[0], f[1], f[2]) : null,
        [typeof(Vector4)] = text => Floats(text, 4) is { } f ? new Vector4(f[0], f[1], f[2], f[3]) : null,
        [typeof(Quaternion)] = text => Floats(text, 3) is { } f ? Angles.FromEuler(f[0], f[1], f[2]) : null,
        [typeof(RectangleF)] = text => Floats(text, 4) is { } f ? new RectangleF(f[0], f[1], f[2], f[3]) : null,
        [typeof(Font)] = Font.Named,
        [typeof(Rgba)] = text => Rgba.TryParse(text, out var color) ? color : null,
    };

    public static bool Knows(Type type) => _readers.ContainsKey(Plain(type)) || Plain(type).IsEnum;

    /// <summary>Null when the text doesn't fit the type. Rotations are degrees around x, y and z.</summary>
    public static object? Read(Type type, string text)
    {
        type = Plain(type);
        // Enums have no entry in the table, so the lookup below would give null for them.
        if (type.IsEnum) return EnumText.Read(type, text);
        return _readers.TryGetValue(type, out var read) ? read(text) : null;
    }

    private static Type Plain(Type type) => Nullable.GetUnderlyingType(type) ?? type;

    /// <summary>
    /// The number of parts must match: for a count of 3, "1  2 3" fits because empty parts are
    /// dropped, but "1 2" gives null.
    /// </summary>
    private static float[]? Floats(string text, int count)
    {
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length != count) return null;
        var floats = new float[count];
        for (var i = 0; i < count; i++)
        {
            // "NaN" parses and "1e99" becomes infinity without failing, so it takes the finite
            // check to reject them.
            if (!float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out floats[i]) || !float.IsFinite(floats[i])) return null;
        }
        return floats;
    }
}
