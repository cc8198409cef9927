namespace Noxel.Monster;

public enum MonsterAnimationType
{
    LOCK = 0,
    STUNNED = 1,
    SETTING_TRAP = 2,
    IDLE = 3,
    BASE = 4,
    WALK = 5,
    ATTACK = 6,
    VICTORY = 7,
}

/// <summary>Plays one of the monster's animations at a time: the last one that was asked for.</summary>
public sealed class MonsterAnimationController : SceneComponent
{
    private const string MonsterBaseStateName = "MonsterBase";

    /// <summary>The pace that the walking clip was made for, in metres per second.</summary>
    private const float ClipPace = 2;

    /// <summary>The animator's switch for each animation.</summary>
    private static readonly Dictionary<MonsterAnimationType, int> _flags = new()
    {
        [MonsterAnimationType.LOCK] = Animator.Hash("Locked"),
        [MonsterAnimationType.STUNNED] = Animator.Hash("Stunned"),
        [MonsterAnimationType.SETTING_TRAP] = Animator.Hash("Trapping"),
        [MonsterAnimationType.IDLE] = Animator.Hash("Idle"),
        [MonsterAnimationType.WALK] = Animator.Hash("Walking"),
        [MonsterAnimationType.ATTACK] = Animator.Hash("Attack"),
        [MonsterAnimationType.VICTORY] = Animator.Hash("PlayerDead"),
    };

    private Animator? _animator;
    private MonsterAnimationType? _playing;

    private Animator Animator => _animator ??= Object.RequireComponent<Animator>();

    public void PlayAnimation(MonsterAnimationType type)
    {
        if (_playing == type) return;
        foreach (var (other, flag) in _flags) Animator.SetBool(flag, other == type);
        Animator.Speed = 1;
        _playing = type;
    }

    /// <summary>Plays the walking clip at the monster's pace, so that its feet don't slide.</summary>
    public void Walk(float metresPerSecond)
    {
        PlayAnimation(MonsterAnimationType.WALK);
        Animator.Speed = metresPerSecond / ClipPace;
    }

    /// <summary>Resolves when the monster stands in its base pose.</summary>
    public IPromise ResetAllAnimatorParams()
    {
        _playing = null;
        Animator.Speed = 1;
        IPromise atRest = Promise.Resolved();
        foreach (var flag in _flags.Values)
        {
            if (!Animator.GetBool(flag)) continue;
            Animator.SetBool(flag, false);
            atRest = Rest();
        }
        return atRest;
    }

    protected override void OnStarted()
    {
        if (_playing == null) PlayAnimation(MonsterAnimationType.IDLE);
    }

    private IPromise Rest() => AnimatorTween.Create(Object).SetBool("Idle", false, MonsterBaseStateName);
}
