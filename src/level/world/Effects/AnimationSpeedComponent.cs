namespace Noxel.Resource.Animation;

/// <summary>Runs an object's animation faster, or through at once, and back at its own speed when it is over.</summary>
public sealed class AnimationSpeedComponent : SceneComponent
{
    public const float MAX_ANIMATION_SPEED = 100;

    private Animator? _animator;
    private float _defaultSpeed;

    public float AnimationSpeed
    {
        get => Animator.Speed;
        set => Animator.Speed = value;
    }

    // A restored game sets objects that have never been active.
    private Animator Animator => _animator ?? FindAnimator();

    public void ForceAnimation(float speed) => AnimationSpeed = speed;

    // Not through the property above: finding the animator is what reads the speed.
    public void SetDefaultAnimationSpeed() => Animator.Speed = _defaultSpeed;

    /// <summary>Called by the end of an animation.</summary>
    public void OnAnimationCompleted() => SetDefaultAnimationSpeed();

    protected override void OnCreated() => _ = Animator;

    private Animator FindAnimator()
    {
        _animator = Object.InChildren<Animator>(inactive: true) ?? throw new InvalidOperationException($"{Name} has no animator");
        _defaultSpeed = _animator.Speed;
        return _animator;
    }
}
