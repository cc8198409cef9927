namespace Noxel.Resource.Animation;

/// <summary>Speeds up an object's animation, or skips to its end, and restores the normal speed afterwards.</summary>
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

    // Found at the first use: a restored game changes objects that have never been active.
    private Animator Animator => _animator ?? FindAnimator();

    public void ForceAnimation(float speed) => AnimationSpeed = speed;

    // Not through AnimationSpeed, which would read _defaultSpeed too early: it is set when the animator is found.
    public void SetDefaultAnimationSpeed() => Animator.Speed = _defaultSpeed;

    /// <summary>Called by animations at their end.</summary>
    public void OnAnimationCompleted() => SetDefaultAnimationSpeed();

    protected override void OnCreated() => _ = Animator;

    private Animator FindAnimator()
    {
        _animator = Object.InChildren<Animator>(inactive: true) ?? throw new InvalidOperationException($"{Name} has no animator");
        _defaultSpeed = _animator.Speed;
        return _animator;
    }
}
