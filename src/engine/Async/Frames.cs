namespace Engine;

/// <summary>Frames and times that a task can await; works at time scale 0 and without a level.</summary>
public static class Frames
{
    private static readonly List<(TaskCompletionSource Source, int AfterFrame, Func<bool>? Test)> Waiting = [];

    public static Task Next() => Add(null);

    public static Task Real(float seconds)
    {
        var end = Clock.RealMicros + (long)(seconds * 1e6);
        return Add(() => Clock.RealMicros >= end);
    }

    public static Task Game(float seconds)
    {
        var end = Clock.GameMicros + (long)(seconds * 1e6);
        return Add(() => Clock.GameMicros >= end);
    }

    internal static void Pass()
    {
        var count = Waiting.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var wait = Waiting[i];
            if (wait.AfterFrame >= Clock.Frame || wait.Test?.Invoke() == false) Waiting[kept++] = wait;
            else wait.Source.TrySetResult();
        }
        Waiting.RemoveRange(kept, count - kept);
    }

    internal static void Clear() => Waiting.Clear();

    private static Task Add(Func<bool>? test)
    {
        var source = new TaskCompletionSource();
        Waiting.Add((source, Clock.Frame, test));
        return source.Task;
    }
}
