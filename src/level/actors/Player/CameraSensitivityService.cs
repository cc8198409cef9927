/*
 * Hands the camera sensitivity from the settings to the player when he is inited, and again
 * whenever the settings change.
 */
namespace Noxel.Player;

/// <summary>Lets the player look around as fast as the settings say.</summary>
public sealed class CameraSensitivityService : SceneComponent, IWorldServiceInitiable
{
    private readonly Listening _listening = new();
    [Inject] private IoCProvider<NoxelWorld> _noxelWorld = null!;
    [Inject] private TechSettingsService _techSettingsService = null!;

    public void Init()
    {
        _listening.To<PlayerEvent>(_noxelWorld.Require(), PlayerEvent.INITED, _ => Apply());
        _listening.To<SettingsEvent>(_techSettingsService, SettingsEvent.CHANGED, _ => Apply());
    }

    protected override void OnDestroyed() => _listening.End();

    /// <summary>
    /// Settings may change while there is no world or player. Nothing happens then, and INITED
    /// applies the current value later.
    /// </summary>
    private void Apply() => _noxelWorld.Get()?.Player?.SetCameraSensitivity(_techSettingsService.CurrentTechSettings.CameraSensitivity);
}
