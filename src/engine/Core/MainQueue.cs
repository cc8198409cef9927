using System.Collections.Concurrent;

namespace Engine;

/// <summary>Work that any thread hands to the main thread. It runs once per frame, in order of arrival.</summary>
public static class MainQueue
{
    private static readonly ConcurrentQueue<Action> _actions = new();
    private static int _mainThread;

    public static bool OnMainThread => _mainThread == 0 || Environment.CurrentManagedThreadId == _mainThread;

    /// <summary>If an action fails, the error is logged and the rest of the queue still runs.</summary>
    public static void Post(Action action) => _actions.Enqueue(action);

    internal static void TakeThread() => _mainThread = Environment.CurrentManagedThreadId;

    /// <summary>Runs the actions that are queued now. Those that are added meanwhile wait for the next frame.</summary>
    internal static void Run()
    {
        for (var left = _actions.Count; left > 0 && _actions.TryDequeue(out var action); left--)
            Guard.Call(action);
    }

    internal static void Clear()
    {
        _actions.Clear();
        _mainThread = 0;
    }
}
