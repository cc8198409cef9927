namespace Engine;

/// <summary>The global random numbers. Code that needs the same numbers again uses a generator of its own.</summary>
public static class Rng
{
    private static Random _random = new();

    public static int Below(int n) => n <= 0 ? 0 : _random.Next(n);

    /// <summary>A random whole number. <paramref name="last"/> can come up too.</summary>
    public static int Between(int first, int last) => last <= first ? first : (int)_random.NextInt64(first, (long)last + 1);

    public static float Between(float a, float b) => a + (b - a) * _random.NextSingle();

    public static void Shuffle<T>(T[] items) => _random.Shuffle(items);

    public static void Seed(int seed) => _random = new Random(seed);

    internal static void Unseed() => _random = new Random();
}
