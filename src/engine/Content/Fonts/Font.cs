using System.Text;

namespace Engine;

/// <summary>One weight of a font family. All measures are fractions of the font size.</summary>
public sealed class Font
{
    private static readonly Lazy<Font> _regularFont = new(() => new Font("OpenSans-Regular"));
    private static readonly Lazy<Font> _semiBoldFont = new(() => new Font("OpenSans-SemiBold"));
    private static readonly Lazy<Font> _boldFont = new(() => new Font("OpenSans-Bold"));

    /// <summary>Fonts for special purposes, by the names that templates use.</summary>
    private static readonly Dictionary<string, Lazy<Font>> _others = new()
    {
        ["hand"] = new(() => new Font("Caveat-Medium")),
        ["news"] = new(() => new Font("OldStandard-Regular")),
        ["news-bold"] = new(() => new Font("OldStandard-Bold")),
        ["mono"] = new(() => new Font("IBMPlexMono-Regular")),
    };

    private readonly TrueTypeFile _file;
    private readonly float _unit;

    private Font(string name)
    {
        Name = name;
        _file = new TrueTypeFile(File.ReadAllBytes(Path.Combine(System.AppContext.BaseDirectory, "fonts", name + ".ttf")));
        _unit = 1f / _file.UnitsPerEm;
    }

    public static Font Regular => _regularFont.Value;
    public static Font SemiBold => _semiBoldFont.Value;
    public static Font Bold => _boldFont.Value;

    public string Name { get; }

    /// <summary>From the base line up to the top of a line.</summary>
    public float Ascender => _file.Ascender * _unit;

    /// <summary>From the base line down to the bottom of a line; a negative number.</summary>
    public float Descender => _file.Descender * _unit;

    public float LineHeight => (_file.Ascender - _file.Descender + _file.LineGap) * _unit;

    internal TrueTypeFile Data => _file;

    /// <summary>
    /// "hand", "news", "news-bold" and "mono" have fonts of their own. Any other name gives the usual font, and only the
    /// weight is taken from the name.
    /// </summary>
    public static Font Named(string name)
    {
        if (_others.TryGetValue(name, out var other)) return other.Value;
        if (!name.Contains("bold", StringComparison.OrdinalIgnoreCase)) return Regular;
        return name.Contains("semi", StringComparison.OrdinalIgnoreCase) ? SemiBold : Bold;
    }

    public bool Has(char c) => _file.Has(c);

    /// <summary>The characters of a text that the font can't draw, each once.</summary>
    public string Missing(string text)
    {
        StringBuilder? missing = null;
        foreach (var c in text)
        {
            if (Has(c) || char.IsControl(c) || missing?.ToString().Contains(c) == true) continue;
            (missing ??= new StringBuilder()).Append(c);
        }
        return missing?.ToString() ?? "";
    }

    public float Width(char c) => c < ' ' ? 0 : _file.Width(c) * _unit;

    public override string ToString() => $"{Name} (Font)";
}
