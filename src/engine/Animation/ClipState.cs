namespace Engine;

/// <summary>A state of an animator controller: a clip, its events, and the transitions to other states.</summary>
internal sealed class ClipState(string name, AnimationClip? clip, bool loop, float speed, ClipEvent[] events)
{
    /// <summary>Seconds that a state without a clip lasts.</summary>
    private const float EmptyLength = 0.1f;

    public string Name { get; } = name;
    public int Hash { get; } = Animator.Hash(name);
    public AnimationClip? Clip { get; } = clip;
    public bool Loop { get; } = loop;
    public float Speed { get; } = speed;
    public float Length { get; } = clip is { Length: > 0 } ? clip.Length : EmptyLength;

    /// <summary>In the order of their times.</summary>
    public ClipEvent[] Events { get; } = events;

    /// <summary>The transitions in the order of the file. The first one whose conditions hold is taken.</summary>
    public List<StateWay> Ways { get; } = [];
}
