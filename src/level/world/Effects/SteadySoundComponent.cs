namespace Noxel.Resource.Sound;

/// <summary>Plays the clip of its sound source as long as the object is active, as for rain on a window.</summary>
[Needs(typeof(SoundExtensionComponent))]
public sealed class SteadySoundComponent : SceneComponent
{
    protected override void OnEnabled() => Object.Get<SoundSource>()!.Play();
}
