namespace Engine;

/// <summary>A lamp. Colour and intensity 1 light a white wall fully at one metre.</summary>
public class Light : SceneComponent
{
    private float _fullIntensity;
    private Renderer? _shade;

    public LightKind Kind { get; set; }
    public Rgba Color { get; set; } = Rgba.White;
    public float Intensity { get; set; } = 1;

    /// <summary>Metres after which nothing is lit.</summary>
    public float Range { get; set; } = 8;

    /// <summary>Full opening of a spot light in degrees.</summary>
    public float Angle { get; set; } = 50;

    /// <summary>Whether this spot light may throw shadows. Only the nearest one to the camera does: the flashlight.</summary>
    public bool Shadow { get; set; }

    /// <summary>A glowing part that dims and goes out with the lamp.</summary>
    public Renderer? Shade
    {
        get => _shade;
        set
        {
            if (_shade is not null) _shade.Lamp = null;
            _shade = value;
            if (value is not null) value.Lamp = this;
        }
    }

    /// <summary>Whether the lamp's light on walls and furniture lies in a lightmap, see <see cref="BakedLight"/>.</summary>
    internal bool Baked { get; private set; }

    /// <summary>The lamp's brightness now as a share of its full one: that with which it was baked, or which it had at first.</summary>
    internal float Share
    {
        get
        {
            if (!Running) return 0;
            if (_fullIntensity <= 0) _fullIntensity = Intensity;
            return _fullIntensity > 0 ? Intensity / _fullIntensity : 0;
        }
    }

    internal void SetBaked()
    {
        if (Baked) return;
        (Baked, _fullIntensity) = (true, Intensity);
    }

    internal override void OnRunning(bool running) => DrawSystem.Current?.Change(this, running);
}
