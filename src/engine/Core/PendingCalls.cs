using System.Diagnostics;

namespace Engine;

/// <summary>Work on other threads. In tests, each frame first waits for its results, so that a test gives the same result every time.</summary>
internal static class PendingCalls
{
    private static readonly TimeSpan _patience = TimeSpan.FromSeconds(5);
    private static readonly List<Task> _running = [];

    /// <summary>The task must not end before it has posted its result to the main queue.</summary>
    public static void Add(Task task)
    {
        lock (_running)
        {
            // While the game is played, nobody calls Wait, so finished tasks must be removed here too.
            _running.RemoveAll(static other => other.IsCompleted);
            _running.Add(task);
        }
    }

    public static void Wait()
    {
        Task[] tasks;
        lock (_running)
        {
            _running.RemoveAll(task => task.IsCompleted);
            if (_running.Count == 0) return;
            tasks = [.. _running];
        }
        var start = Stopwatch.GetTimestamp();
        foreach (var task in tasks)
        {
            var left = _patience - Stopwatch.GetElapsedTime(start);
            if (left > TimeSpan.Zero && ((IAsyncResult)task).AsyncWaitHandle.WaitOne(left)) continue;
            // Give up waiting for this task for good, or every frame would take this long.
            lock (_running) _running.Remove(task);
        }
    }
}
