namespace Noxel.Location;

/// <summary>Makes a light as bright as its flame is high, so that it flickers and goes out with the flame.</summary>
[Needs(typeof(Light))]
public sealed class FlameLightComponent : SceneComponent
{
    private Light? _light;
    private float _full;

    public Transform Flame { get; private set; } = null!;

    protected override void OnCreated()
    {
        _light = Object.Get<Light>();
        _full = _light?.Intensity ?? 0;
    }

    protected override void OnUpdate()
    {
        if (_light is not null) _light.Intensity = _full * Flame.LocalScale.Y;
    }
}
