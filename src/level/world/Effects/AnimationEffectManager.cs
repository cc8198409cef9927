/*
 * Keeps at most one live effect per template: StartEffect creates it under this object, and it
 * goes through StopEffect, called directly or by OnUpdate once the effect has ended.
 */
namespace Noxel.Resource.Effect;

/// <summary>Shows effects that animations start and stop. The game doesn't use this class.</summary>
public sealed class AnimationEffectManager : SceneComponent
{
    private sealed record EffectData(SceneObject Effect, EffectViewModel EffectViewModel, int AnimationHash);

    private readonly Dictionary<Template, EffectData> _effects = [];
    private Animator _animator = null!;

    /// <summary>Called by animations. Does nothing while an effect of the same template is shown.</summary>
    public void StartEffect(Template template)
    {
        if (_effects.ContainsKey(template)) return;
        var effect = template.Create(Transform);
        var model = effect.Get<EffectViewModel>() ?? effect.Add<EffectViewModel>();
        effect.Transform.LocalPosition += model.Offset;
        // During a transition the state being entered counts; with the old one's hash, OnUpdate
        // would take the state as left once the transition ends.
        var state = _animator.InTransition ? _animator.Next : _animator.Current;
        _effects[template] = new EffectData(effect, model, state.FullHash);
    }

    public void StopEffect(Template template)
    {
        if (_effects.Remove(template, out var data)) Destroy(data.Effect);
    }

    protected override void OnCreated() =>
        _animator = Object.Get<Animator>() ?? throw new InvalidOperationException($"{Name} has no animator");

    protected override void OnUpdate()
    {
        foreach (var (template, data) in _effects)
        {
            var left = data.EffectViewModel.StopOnTransition && !_animator.InTransition && _animator.Current.FullHash != data.AnimationHash;
            // An effect that was destroyed or switched itself off is dropped too, so its template
            // can start again. Dictionary allows removal during enumeration, but not adding.
            if (left || !data.Effect.Alive || !data.Effect.Active) StopEffect(template);
        }
    }
}
