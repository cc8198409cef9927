namespace Engine;

/// <summary>Light that no lamp of the scene gives.</summary>
public static class Lighting
{
    private static readonly Rgba _night = new(0.010f, 0.012f, 0.018f);

    /// <summary>Reaches everything that has no lightmap.</summary>
    public static Rgba Ambient { get; set; } = _night;

    /// <summary>The colour into which distant things fade.</summary>
    public static Rgba Fog { get; set; } = new(0.0042f, 0.006f, 0.0096f);

    /// <summary>Share of the light that each metre of fog swallows.</summary>
    public static float FogDensity { get; set; } = 0.028f;

    public static IReadOnlyList<Lightmap> Lightmaps { get; set; } = [];

    internal static void Reset()
    {
        Ambient = _night;
        Fog = new Rgba(0.0042f, 0.006f, 0.0096f);
        FogDensity = 0.028f;
        Lightmaps = [];
    }
}
