namespace Engine;

/// <summary>Base of scene objects and components. A destroyed object equals null.</summary>
public abstract class EngineObject
{
    private static int _nextId = FirstId();

    private protected EngineObject() => Id = _nextId--;

    /// <summary>Negative, and starting at another number in each run, so that names made from ids don't clash with those in saved games.</summary>
    public int Id { get; }

    public abstract string Name { get; set; }

    public bool Alive { get; internal set; } = true;

    /// <summary>Will be destroyed at the end of the frame. Searches skip it already.</summary>
    internal bool Doomed { get; set; }

    public static bool operator ==(EngineObject? a, EngineObject? b)
    {
        if (b is null) return a is null || !a.Alive;
        if (a is null) return !b.Alive;
        return ReferenceEquals(a, b);
    }

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    /// <summary>Destroys the object at the end of the frame. Until then it works as usual.</summary>
    public static void Destroy(EngineObject? o)
    {
        if (o is { Alive: true, Doomed: false }) Destruction.Mark(o);
    }

    public static void DestroyNow(EngineObject? o)
    {
        if (o is { Alive: true }) Destruction.Carry(o);
    }

    public override bool Equals(object? other) => ReferenceEquals(this, other);

    public override int GetHashCode() => Id;

    public override string ToString() => $"{Name} ({GetType().Name})";

    internal static void SeedIds(int? seed) => _nextId = seed is { } s ? -1 - Math.Abs(s % 1000) * 1000 : FirstId();

    private static int FirstId() => -Random.Shared.Next(1, int.MaxValue / 2);
}

public static class EngineObjectExtensions
{
    /// <summary>Null for a destroyed object. Needed for interface references, where "==" doesn't notice the destruction.</summary>
    public static T? OrNull<T>(this T? x) where T : class => x is EngineObject { Alive: false } ? null : x;
}
