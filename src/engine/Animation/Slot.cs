namespace Engine;

/// <summary>One thing that the clips of an animator move, such as the position of one object.</summary>
internal abstract class Slot
{
    /// <summary>Remembers the present value, for a transition that begins with it.</summary>
    public abstract void Hold();

    /// <summary>Sets the value that the thing had before any clip was played.</summary>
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
