namespace Engine;

/// <summary>
/// Baked light of things that stand still. Each channel of the picture holds the light of one group of lamps, as
/// (light / 4) ^ (1 / 2.2), so that each group can flicker and fail by itself.
/// </summary>
public sealed class Lightmap
{
    public Lightmap(Texture color)
    {
        Color = color;
        // Mipmaps would mix the light of surfaces that only lie beside each other in the picture.
        color.Mipmaps = false;
    }

    public Texture Color { get; }

    /// <summary>The colour of light that each channel adds. With the initial values the picture's red, green and blue are shown as they are.</summary>
    internal Vector3[] Groups { get; } = [Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ, Vector3.Zero];
}
