namespace Engine;

/// <summary>The values of one thing over a clip's time.</summary>
internal abstract class Track(string path, string node, TrackTarget target)
{
    /// <summary>Names of objects from the animator's object down, with slashes between them. Empty for that object itself.</summary>
    public string Path { get; } = path;

    /// <summary>Name of the object to look for anywhere below the animator when there is none at the path; may be empty.</summary>
    public string Node { get; } = node;

    public TrackTarget Target { get; } = target;

    public abstract Slot Bind(object owner);

    /// <summary>Sets the track's value at a time in seconds.</summary>
    /// <param name="share">Below 1, the value is mixed with the one that the slot remembers from before the transition.</param>
    public abstract void Play(Slot slot, float time, float share);

    /// <summary>How different the track's value at a time is from the one that the slot remembers.</summary>
    public abstract float Gap(Slot slot, float time);
}

internal sealed class Track<T>(string path, string node, TrackTarget target, float[] times, T[] values, Ease[]? eases = null, bool stepped = false)
    : Track(path, node, target)
{
    private static readonly Func<T, T, float, T>? _mix = Mixers.Of<T>();
    private static readonly Func<T, T, float>? _apart = Mixers.GapOf<T>();

    public override Slot Bind(object owner) => Target.Member.Bind<T>(owner);

    public override void Play(Slot slot, float time, float share)
    {
        var typed = (Slot<T>)slot;
        var value = At(time);
        typed.Set(share < 1 && _mix != null ? _mix(typed.From, value, share) : value);
    }

    public override float Gap(Slot slot, float time) => _apart?.Invoke(((Slot<T>)slot).From, At(time)) ?? 0;

    private T At(float time)
    {
        var after = 0;
        for (var high = times.Length; after < high;)
        {
            var middle = (after + high) / 2;
            if (times[middle] <= time) after = middle + 1;
            else high = middle;
        }
        if (after == 0) return values[0];
        if (after == times.Length || stepped || _mix == null) return values[after - 1];
        var share = (time - times[after - 1]) / (times[after] - times[after - 1]);
        return _mix(values[after - 1], values[after], eases == null ? share : eases[after].At(share));
    }
}
