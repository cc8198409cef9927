/*
 * Holds a colour as four floats, tints and blends it, and converts it to and from hexadecimal text
 * with eight bits per part. Parts may leave the range 0 to 1 in calculations; only the conversion
 * to text clamps them.
 */
using System.Globalization;

namespace Engine;

/// <summary>A colour with parts from 0 to 1.</summary>
public readonly record struct Rgba(float R, float G, float B, float A = 1)
{
    public static readonly Rgba White = new(1, 1, 1);
    public static readonly Rgba Black = new(0, 0, 0);
    public static readonly Rgba Clear = new(0, 0, 0, 0);

    public static Rgba operator *(Rgba a, Rgba b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static Rgba Lerp(Rgba a, Rgba b, float t)
    {
        t = Math.Clamp(t, 0, 1);
        return new Rgba(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);
    }

    public Rgba WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>Reads #RRGGBB or #RRGGBBAA.</summary>
    public static bool TryParse(string text, out Rgba color)
    {
        // A failed parse leaves white in the result.
        color = White;
        if (text.Length is not (7 or 9) || text[0] != '#') return false;
        if (!uint.TryParse(text.AsSpan(1), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var bits)) return false;
        // Six digits get an opaque alpha, so that both forms unpack alike: FF8000 becomes
        // FF8000FF.
        if (text.Length == 7) bits = (bits << 8) | 0xFF;
        color = new Rgba((bits >> 24) / 255f, (bits >> 16 & 0xFF) / 255f, (bits >> 8 & 0xFF) / 255f, (bits & 0xFF) / 255f);
        return true;
    }

    public override string ToString() => $"#{Part(R)}{Part(G)}{Part(B)}{Part(A)}";

    /// <summary>
    /// Clamping keeps a part above 1 from giving three digits. For example, 0.5 becomes 127.5,
    /// rounds to 128 and prints as 80.
    /// </summary>
    private static string Part(float f) => ((int)MathF.Round(Math.Clamp(f, 0, 1) * 255)).ToString("X2", CultureInfo.InvariantCulture);
}
