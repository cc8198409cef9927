using System.Diagnostics;

namespace Engine;

/// <summary>Work on other threads whose answer a frame by hand waits for, so that a test gives the same result each time.</summary>
internal static class PendingCalls
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);
    private static readonly List<Task> Running = [];

    /// <summary>The task must end only after it has posted its answer to the main queue.</summary>
    public static void Add(Task task)
    {
        lock (Running)
        {
            // In a running game nobody waits for them.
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
            // What takes longer is not waited for again, or each frame would stand still.
            lock (Running) Running.Remove(task);
        }
    }
}
