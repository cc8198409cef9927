using System.Numerics;

namespace Engine;

/// <summary>
/// Baked light of things that stand still. Each channel of the picture holds the light of one group of lamps, as
/// (light / 4) ^ (1 / 2.2), so that each group can flicker and fail by itself.
/// </summary>
public sealed class Lightmap(Texture color, Texture? directions = null, Texture? shadowMask = null)
{
    public Texture Color { get; } = color;

    /// <summary>Kept for tools; not drawn.</summary>
    public Texture? Directions { get; } = directions;
    public Texture? ShadowMask { get; } = shadowMask;

    /// <summary>What each channel adds. As they stand at first, the picture is a plain coloured one.</summary>
    internal Vector3[] Groups { get; } = [Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ, Vector3.Zero];
}
