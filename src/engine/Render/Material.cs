/*
 * Holds the look of a surface and builds it from XML. Read settles the kind first, fetches
 * textures through the caller's function, then files each "set" under its name as a number or a
 * colour. Number and ColorOf look these up later and return the caller's default for a name that
 * was never set. Kind is fixed at construction; the rest can change.
 */
using System.Globalization;
using System.Xml.Linq;

namespace Engine;

/// <summary>The look of a surface: how it is drawn, its pictures, its colour, and named values for its shader.</summary>
public sealed class Material
{
    /// <summary>
    /// Separate from the colours, so one name can hold a number and a colour at once.
    /// </summary>
    private readonly Dictionary<string, float> _numbers = [];
    private readonly Dictionary<string, Rgba> _colors = [];

    public Material(string name, MaterialKind kind = MaterialKind.Lit) => (Name, Kind) = (name, kind);

    public string Name { get; set; }
    public MaterialKind Kind { get; }

    /// <summary>Colour of the surface. On lit surfaces the alpha channel holds the roughness.</summary>
    public Texture? Main { get; set; }

    /// <summary>Relief of lit surfaces.</summary>
    public Texture? Normal { get; set; }

    public Rgba Color { get; set; } = Rgba.White;

    /// <summary>Drawn after the solid parts, mixed with what lies behind.</summary>
    public bool Transparent => Kind == MaterialKind.Glass || Kind == MaterialKind.Plain && Color.A < 1;

    /// <summary>Reads a ".material.xml" file; <paramref name="texture"/> finds pictures by their resource name.</summary>
    public static Material Read(string name, XElement file, Func<string, Texture?> texture)
    {
        var shader = (string?)file.Attribute("shader") ?? "lit";
        // TryParse also accepts digits: "3" passes as Glass, while "42" parses and is only
        // rejected by IsDefined.
        if (!Enum.TryParse<MaterialKind>(shader, ignoreCase: true, out var kind) || !Enum.IsDefined(kind))
            throw new FormatException($"There is no shader \"{shader}\".");
        var material = new Material(name, kind)
        {
            Main = Find((string?)file.Attribute("main")),
            Normal = Find((string?)file.Attribute("normal")),
        };
        if ((string?)file.Attribute("color") is { } color)
            material.Color = Rgba.TryParse(color, out var parsed) ? parsed : throw new FormatException($"\"{color}\" is no colour.");
        foreach (var set in file.Elements("set"))
        {
            var key = (string?)set.Attribute("name") ?? throw new FormatException("A \"set\" has no name.");
            var value = (string?)set.Attribute("value") ?? "";
            // Numbers are tried first, in the invariant culture, so that "0.5" reads alike on
            // every machine. A repeated name of the same type overwrites the earlier value.
            if (float.TryParse(value, CultureInfo.InvariantCulture, out var number)) material.Set(key, number);
            else if (Rgba.TryParse(value, out var tint)) material.Set(key, tint);
            else throw new FormatException($"{key} can't be \"{value}\".");
        }
        return material;

        // A missing or empty path means no picture, but a path that finds nothing stops the
        // reading.
        Texture? Find(string? path) => string.IsNullOrEmpty(path) ? null
            : texture(path) ?? throw new FormatException($"There is no texture \"{path}\".");
    }

    public Material Copy()
    {
        // The textures are shared, but the named values are copied, so Set on the copy leaves this
        // material unchanged.
        var copy = new Material(Name, Kind) { Main = Main, Normal = Normal, Color = Color };
        foreach (var (name, value) in _numbers) copy._numbers[name] = value;
        foreach (var (name, value) in _colors) copy._colors[name] = value;
        return copy;
    }

    public void Set(string name, float value) => _numbers[name] = value;

    public void Set(string name, Rgba value) => _colors[name] = value;

    public float Number(string name, float none = 0) => _numbers.GetValueOrDefault(name, none);

    public Rgba ColorOf(string name, Rgba none) => _colors.GetValueOrDefault(name, none);

    public override string ToString() => $"{Name} (Material)";
}
