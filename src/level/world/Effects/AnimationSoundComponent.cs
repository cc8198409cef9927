/*
 * Forwards sound calls from animations to the SoundExtensionComponent, which is injected on
 * creation, so neither method may run earlier; a null name throws before reaching it.
 */
namespace Noxel.Resource.Sound;

/// <summary>Lets the animations of its object play sounds.</summary>
[Needs(typeof(SoundExtensionComponent))]
public sealed class AnimationSoundComponent : SceneComponent
{
    [InjectComponent] private SoundExtensionComponent _sound = null!;

    public void OnPlaySound(string soundName)
    {
        ArgumentNullException.ThrowIfNull(soundName);
        _sound.PlaySound(soundName);
    }

    public void OnStopSound() => _sound.StopSound();

    protected override void OnCreated() => this.InjectComponents();
}
