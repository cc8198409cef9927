using Engine;

namespace Noxel.Resource.Animation;

/// <summary>Runs an object's animation faster, or through at once, and back at its own speed when it is over.</summary>
public sealed class AnimationSpeedComponent : SceneComponent
{
    public const float MAX_ANIMATION_SPEED = 100;

    private Animator _animator = null!;
    private float _defaultSpeed;

    public float AnimationSpeed
    {
        get => _animator.Speed;
        set => _animator.Speed = value;
    }

    public void ForceAnimation(float speed) => AnimationSpeed = speed;

    public void SetDefaultAnimationSpeed() => AnimationSpeed = _defaultSpeed;

    /// <summary>Called by the end of an animation.</summary>
    public void OnAnimationCompleted() => SetDefaultAnimationSpeed();

    protected override void OnCreated()
    {
        _animator = Object.InChildren<Animator>(inactive: true) ?? throw new InvalidOperationException($"{Name} has no animator");
        _defaultSpeed = _animator.Speed;
    }
}
