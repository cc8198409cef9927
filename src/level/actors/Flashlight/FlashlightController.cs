namespace Noxel.Player;

/// <summary>The light in the player's hand.</summary>
public sealed class FlashlightController : GameEventDispatcher
{
    private const string FlashlightContainer = "FlashlightContainer";

    /// <summary>Between so many metres, the light in the hand turns to what the player looks at. Speed is the share of the turn that it makes in a second.</summary>
    private const float Nearest = 0.4f, Farthest = 5, Speed = 12;

    /// <summary>The light is softer on things nearer than so many metres: paper and white doors would only glare.</summary>
    private const float FullFrom = 2.5f;

    private readonly RayHit[] _seen = new RayHit[1];
    private Transform? _hand;
    private Light? _light;
    private bool _on;

    /// <summary>True once the player has a flashlight.</summary>
    public bool Activated { get; set; }
    public FlashlightModel? FlashlightModel { get; set; }

    public bool On
    {
        get => _on;
        set
        {
            _on = value;
            if (_light is { } light) light.Enabled = value;
            Dispatch(new WorldObjectEvent(WorldObjectEvent.CHANGED, Object));
        }
    }

    /// <summary>Whether the light throws shadows. Not in a hiding place, whose doors would throw bars of shadow across the whole room.</summary>
    public bool Shadows
    {
        set
        {
            if (_light is { } light) light.Shadow = value;
        }
    }

    public void Activate(FlashlightModel model)
    {
        FlashlightModel = model;
        if (_light is { } light) (light.Range, light.Angle, light.Color, light.Intensity) = (model.Range, model.SpotAngle, model.Color, model.Intensity);
        Activated = true;
        Dispatch(new ToolEvent(ToolEvent.TOOK));
    }

    public void SwitchOn()
    {
        On = true;
        Dispatch(new FlashlightEvent(FlashlightEvent.FLASHLIGHT_ACTIVATED, FlashlightModel!));
    }

    public void SwitchOff()
    {
        On = false;
        Dispatch(new FlashlightEvent(FlashlightEvent.FLASHLIGHT_DEACTIVATED, FlashlightModel!));
    }

    /// <summary>Turns the hand to what the player looks at. Held straight below the eyes, the light would pass below all that is near.</summary>
    protected override void OnLateUpdate()
    {
        if (!_on || _hand is not { Parent: { } eyes } hand) return;
        var distance = Physics.Ray(eyes.Position, eyes.Forward, Farthest, _seen) > 0 ? MathF.Max(Nearest, _seen[0].Distance) : Farthest;
        var aim = Angles.Look(new Vector3(0, 0, distance) - hand.LocalPosition);
        var step = 1 - MathF.Exp(-Speed * Clock.Delta);
        hand.LocalRotation = Angles.Slerp(hand.LocalRotation, aim, step);
        if (_light is { } light && FlashlightModel is { } model) light.Intensity += (model.Intensity * MathF.Min(1, distance / FullFrom) - light.Intensity) * step;
    }

    protected override void OnCreated()
    {
        _hand = Object.GetChildByPattern(FlashlightContainer, includeNotActive: true)?.Transform;
        _light = _hand?.Object.InChildren<Light>(inactive: true);
        if (_light is { } light) light.Enabled = false;
    }
}
