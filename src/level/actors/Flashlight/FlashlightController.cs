namespace Noxel.Player;

/// <summary>The light in the player's hand.</summary>
public sealed class FlashlightController : GameEventDispatcher
{
    private const string FLASHLIGHT_CONTAINER = "FlashlightContainer";

    private Light? _light;
    private bool _on;

    /// <summary>The player has one.</summary>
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

    protected override void OnCreated()
    {
        _light = Object.GetChildByPattern(FLASHLIGHT_CONTAINER, includeNotActive: true)?.InChildren<Light>(inactive: true);
        if (_light is { } light) light.Enabled = false;
    }
}
