namespace Engine;

/// <summary>Base of scene objects and components. A destroyed one equals null.</summary>
public abstract class EngineObject
{
    private static int _nextId = FirstId();

    private protected EngineObject() => Id = _nextId--;

    /// <summary>Negative, and from another start in each run, so that names made with it never meet old ones in saved games.</summary>
    public int Id { get; }

    public abstract string Name { get; set; }

    public bool Alive { get; internal set; } = true;

    /// <summary>Marked for the end of the frame; searches pass over it already.</summary>
    internal bool Doomed { get; set; }

    public static bool operator ==(EngineObject? a, EngineObject? b)
    {
        if (b is null) return a is null || !a.Alive;
        if (a is null) return !b.Alive;
        return ReferenceEquals(a, b);
    }

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    /// <summary>Destroys at the end of the frame. Until then the object works as before.</summary>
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
    /// <summary>Null for a destroyed object, also behind an interface, where "==" does not see it.</summary>
    public static T? OrNull<T>(this T? x) where T : class => x is EngineObject { Alive: false } ? null : x;
}
