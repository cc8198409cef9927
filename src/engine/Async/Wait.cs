namespace Engine;

/// <summary>What a routine can yield to wait for more than the next frame.</summary>
public static class Wait
{
    public static object Game(float seconds)
    {
        var end = Clock.GameMicros + (long)(seconds * 1e6);
        return new Condition(() => Clock.GameMicros >= end);
    }

    public static object Real(float seconds)
    {
        var end = Clock.RealMicros + (long)(seconds * 1e6);
        return new Condition(() => Clock.RealMicros >= end);
    }

    public static object Until(Func<bool> test) => new Condition(test);

    internal sealed record Condition(Func<bool> Test);
}
