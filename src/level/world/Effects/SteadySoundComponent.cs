namespace Noxel.Resource.Sound;

/// <summary>Lets the clip of its source go on as long as the object is there, as rain on a window does.</summary>
[Needs(typeof(SoundExtensionComponent))]
public sealed class SteadySoundComponent : SceneComponent
{
    protected override void OnEnabled() => Object.Get<SoundSource>()!.Play();
}
