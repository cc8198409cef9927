namespace Engine;

/// <summary>Values over time for an object and what lies below it. It moves only what it has tracks for.</summary>
public sealed class AnimationClip
{
    internal AnimationClip(string name, float length, bool loop, IReadOnlyList<Track> tracks) =>
        (Name, Length, Loop, Tracks) = (name, length, loop, tracks);

    public string Name { get; }

    /// <summary>In seconds.</summary>
    public float Length { get; }

    /// <summary>Whether states play it again and again, unless they say otherwise.</summary>
    public bool Loop { get; }

    internal IReadOnlyList<Track> Tracks { get; }
}
