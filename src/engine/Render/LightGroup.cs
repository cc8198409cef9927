using System.Numerics;

namespace Engine;

/// <summary>Lamps whose baked light shares one channel of a lightmap.</summary>
public sealed class LightGroup
{
    /// <summary>They dim and switch the channel together. Without any, as for moonlight, it always shines.</summary>
    public List<Light> Lamps { get; set; } = [];

    /// <summary>Colour of the baked light; may pass 1.</summary>
    public Vector3 Color { get; set; } = Vector3.One;

    /// <summary>What the channel adds now.</summary>
    internal Vector3 Power
    {
        get
        {
            if (Lamps.Count == 0) return Color;
            var share = 0f;
            foreach (var lamp in Lamps) share += lamp.Share;
            return Color * share / Lamps.Count;
        }
    }
}
