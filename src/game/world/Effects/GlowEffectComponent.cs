/*
 * Looks up the container of the effect once, at creation, and later just switches it on or off.
 * Without such a container both calls do nothing.
 */
using Engine;

namespace Noxel.Resource.Tool;

/// <summary>Lets a tool glow, so that the player finds it.</summary>
public sealed class GlowEffectComponent : SceneComponent
{
    private const string EFFECT_CONTAINER = "pfGlowEffectContainer";

    private SceneObject? _effectContainer;

    public void PlayEffect() => Switch(true);

    public void StopEffect() => Switch(false);

    /// <summary>
    /// Contains also accepts a longer name such as pfGlowEffectContainer(Clone). The object itself
    /// is left out, since switching it off would hide the whole tool.
    /// </summary>
    protected override void OnCreated() => _effectContainer = Object.AllInChildren<Transform>()
        .Find(transform => transform.Object != Object && transform.Name.Contains(EFFECT_CONTAINER))?.Object;

    private void Switch(bool on)
    {
        if (_effectContainer.OrNull() is { } container) container.Active = on;
    }
}
