namespace Noxel.Resource.Tool;

/// <summary>Lets a tool glow, so that the player finds it.</summary>
public sealed class GlowEffectComponent : SceneComponent
{
    private const string EffectContainer = "pfGlowEffectContainer";

    private SceneObject? _effectContainer;

    public void PlayEffect() => Switch(true);

    public void StopEffect() => Switch(false);

    private void Switch(bool on)
    {
        // Found at the first use: a restored game changes objects that have never been active.
        if (_effectContainer == null) _effectContainer = FindContainer();
        if (_effectContainer is { } container) container.Active = on;
    }

    private SceneObject? FindContainer() => Object.AllInChildren<Transform>()
        .Find(transform => transform.Object != Object && transform.Name.Contains(EffectContainer))?.Object;
}
