namespace Engine;

/// <summary>One thing that the clips of an animator move, such as the position of one object.</summary>
internal abstract class Slot
{
    /// <summary>Takes the value of now as the one that a blend starts from.</summary>
    public abstract void Hold();

    /// <summary>Back to the value from before anything was played.</summary>
    public abstract void Restore();
}

internal sealed class Slot<T>(Func<T> get, Action<T> set) : Slot
{
    private readonly T _initial = get();

    public T From { get; private set; } = default!;

    public void Set(T value) => set(value);

    public override void Hold() => From = get();

    public override void Restore() => set(_initial);
}
