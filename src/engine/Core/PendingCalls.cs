using System.Diagnostics;

namespace Engine;

/// <summary>Work on other threads. In tests, each frame first waits for its results, so that a test gives the same result every time.</summary>
internal static class PendingCalls
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);
    private static readonly List<Task> Running = [];

    /// <summary>The task must not end before it has posted its result to the main queue.</summary>
    public static void Add(Task task)
    {
        lock (Running)
        {
            // While the game is played, nobody calls Wait, so finished tasks must be removed here too.
            Running.RemoveAll(static other => other.IsCompleted);
            Running.Add(task);
        }
    }

    public static void Wait()
    {
        Task[] tasks;
        lock (Running)
        {
            Running.RemoveAll(task => task.IsCompleted);
            if (Running.Count == 0) return;
            tasks = [.. Running];
        }
        var start = Stopwatch.GetTimestamp();
        foreach (var task in tasks)
        {
            var left = Patience - Stopwatch.GetElapsedTime(start);
            if (left > TimeSpan.Zero && ((IAsyncResult)task).AsyncWaitHandle.WaitOne(left)) continue;
            // Give up waiting for this task for good, or every frame would take this long.
            lock (Running) Running.Remove(task);
        }
    }
}
