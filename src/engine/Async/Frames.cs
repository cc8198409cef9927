/*
 * Keeps a list of waits, each with the frame it began in and an optional test, and completes their
 * tasks when Pass finds them due. Clear drops waits without completing their tasks, so code
 * awaiting them does not go on.
 */
namespace Engine;

/// <summary>Frames and times that a task can await; works at time scale 0 and without a level.</summary>
public static class Frames
{
    private static readonly List<(TaskCompletionSource Source, int AfterFrame, Func<bool>? Test)> _waiting = [];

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
        // Completing a task may run code that adds waits; these land behind count and stay for the
        // next pass.
        var count = _waiting.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var wait = _waiting[i];
            // A wait added in frame 10 stays until frame 11, even if its test holds already.
            if (wait.AfterFrame >= Clock.Frame || wait.Test?.Invoke() == false) _waiting[kept++] = wait;
            else wait.Source.TrySetResult();
        }
        _waiting.RemoveRange(kept, count - kept);
    }

    internal static void Clear() => _waiting.Clear();

    private static Task Add(Func<bool>? test)
    {
        var source = new TaskCompletionSource();
        _waiting.Add((source, Clock.Frame, test));
        return source.Task;
    }
}
