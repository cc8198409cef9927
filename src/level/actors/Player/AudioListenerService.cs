/*
 * Switches the menu's audio listener off when the player is inited or the world enabled, and on
 * again when the world is disabled or destroyed. Init subscribes to the world's events, so the
 * world must exist by then.
 */
namespace Noxel.Player;

/// <summary>Places the listener at the player's ears while the level is active, and in the menu otherwise.</summary>
public sealed class AudioListenerService : IWorldServiceInitiable
{
    private readonly Listening _listening = new();
    [Inject] private AudioService _audioService = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;

    public void Init()
    {
        var world = _world.Require();
        _listening.To<PlayerEvent>(world, PlayerEvent.INITED, _ => _audioService.DisableMenuAudioListener());
        _listening.To<WorldEvent>(world, WorldEvent.ENABLED, evt =>
        {
            if (evt.Enabled) _audioService.DisableMenuAudioListener();
            else _audioService.EnableMenuAudioListener();
        });
        _listening.To<WorldEvent>(world, WorldEvent.DESTROYED, _ =>
        {
            // The audio service may be gone before the world is, so it is called only while alive.
            if (_audioService.Alive) _audioService.EnableMenuAudioListener();
        });
    }
}
