/*
 * Turns the end of an animator state into a promise. Trigger and SetBool both go through Play,
 * which listens for the named state, starts the animation and resolves the promise when the state
 * completes.
 */
namespace Noxel.Util;

/// <summary>Starts an animation and tells when its state has played.</summary>
public sealed class AnimatorTween
{
    private readonly SceneObject _target;
    private AdvancedAnimator? _animator;

    private AnimatorTween(SceneObject target) => _target = target;

    /// <summary>
    /// Looked up on first use and then kept; an object without an animator gets one.
    /// </summary>
    private AdvancedAnimator Animator => _animator ??= _target.Get<AdvancedAnimator>() ?? _target.Add<AdvancedAnimator>();

    public static AnimatorTween Create(SceneObject target) => new(target);

    /// <summary>The promise stays pending when the state never plays.</summary>
    public IPromise Trigger(string triggerName, string stateName) => Play(stateName, () => Animator.SetTrigger(triggerName));

    public IPromise SetBool(string boolParam, bool value, string stateName) => Play(stateName, () => Animator.SetBool(boolParam, value));

    private IPromise Play(string stateName, Action start)
    {
        var played = new Promise();
        // Registered before the start, so that a state that completes at once is not missed.
        Animator.RegisterStateCompleteHandler(stateName, OnComplete);
        start();
        return played;

        void OnComplete()
        {
            // One promise stands for one run, so later runs of the state must not reach this
            // handler.
            Animator.UnregisterStateCompleteHandler(stateName, OnComplete);
            played.Resolve();
        }
    }
}
