/*
 * Moves the light's intensity one step towards full or zero, as Lighting asks, whenever the player
 * is far enough from where the last step happened. Init must run first, since it supplies the
 * model and looks up the light.
 */
namespace Noxel.Player;

/// <summary>The faint light around the player. It fades step by step in dark places, and comes back outside.</summary>
public sealed class PlayerLightController : SceneComponent
{
    private const string NamePointLight = "PointLight";

    private PlayerModel _model = null!;
    private Light? _light;
    private bool _initialLighting;

    public bool Lighting { get; set; }
    public Vector3 PreviousPosition { get; set; }

    /// <summary>
    /// Reads the light without a null check, so UpdateLightPlayer has to test it first.
    /// </summary>
    private bool CanIncreaseLight => Lighting && _light!.Intensity < _model.LightIntensity;
    private bool CanDecreaseLight => !Lighting && _light!.Intensity > 0;

    public void Init(PlayerModel model)
    {
        _model = model;
        Lighting = model.Lighting;
        PreviousPosition = Transform.Position;
        _light = Object.GetChildByPattern(NamePointLight, includeNotActive: true)?.Get<Light>();
        if (_light is null) return;
        _initialLighting = Lighting;
        ApplyInitLightState();
    }

    public void ApplyInitLightState()
    {
        Lighting = _initialLighting;
        if (_light is { } light) light.Intensity = Lighting ? _model.LightIntensity : 0;
    }

    public void UpdateLightPlayer()
    {
        if (_light is not { } light || Vector3.Distance(Transform.Position, PreviousPosition) < _model.StepDistance) return;
        if (CanIncreaseLight) light.Intensity += _model.LightIntensityStep;
        else if (CanDecreaseLight) light.Intensity -= _model.LightIntensityStep;
        else return;
        // Not reached while the light is at its limit, so the first step after Lighting changes
        // may come at once. With the default step of 0.01, fading from 0.6 takes about 60 steps.
        PreviousPosition = Transform.Position;
    }
}
