namespace Noxel.Location;

/// <summary>Lights up the sky behind all windows together with the lightning.</summary>
[Needs(typeof(Light))]
public sealed class SkyFlashComponent : SceneComponent
{
    private Light? _light;

    public Material Sky { get; private set; } = null!;

    /// <summary>How much brighter the sky becomes for each unit of the light's intensity.</summary>
    public float Strength { get; private set; } = 1;

    protected override void OnCreated() => _light = Object.Get<Light>();

    protected override void OnLateUpdate() => Sky.Set("_Glow", 1 + (_light?.Intensity ?? 0) * Strength);

    protected override void OnDisabled() => Sky.Set("_Glow", 1);
}
