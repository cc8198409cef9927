using System.Collections;

namespace ZelkCommons.Util;

/// <summary>Hands work from any thread to the main thread, once per frame and in the order of queuing.</summary>
public sealed class MainThreadDispatcher : SceneComponent
{
    private static readonly Queue<IEnumerator> _executionQueue = [];
    private static MainThreadDispatcher? _instance;

    /// <summary>The dispatcher lives and dies with the object "_app_"; without one it outlives scene changes.</summary>
    public static void AddDispatcherToScene()
    {
        var dispatcher = new SceneObject(nameof(MainThreadDispatcher));
        if (Scenes.Find("_app_") is { } app) dispatcher.Transform.SetParent(app.Transform, true);
        else Scenes.Keep(dispatcher);
        dispatcher.Add<MainThreadDispatcher>();
    }

    public static void Enqueue(IEnumerator routine)
    {
        lock (_executionQueue) _executionQueue.Enqueue(routine);
    }

    /// <summary>Runs in the next frame, or still in this one when called from queued work.</summary>
    public static void Enqueue(Action action) => Enqueue(Require().ActionWrapper(action));

    /// <summary>Runs one frame later than <see cref="Enqueue(Action)"/> would.</summary>
    public static void EnqueueNextFrame(Action action) => Enqueue(Require().NextFrameActionWrapper(action));

    public IEnumerator ActionWrapper(Action action)
    {
        action();
        yield return null;
    }

    public IEnumerator NextFrameActionWrapper(Action action)
    {
        yield return null;
        action();
    }

    protected override void OnCreated()
    {
        if (_instance == null) _instance = this;
        else Destroy(Object);
    }

    protected override void OnUpdate()
    {
        // Run outside the lock, because the routine may wait for a thread that adds another one. A failure ends only its own routine.
        while (Alive && TryDequeue(out var routine)) Run(routine!);
    }

    private static bool TryDequeue(out IEnumerator? routine)
    {
        lock (_executionQueue) return _executionQueue.TryDequeue(out routine);
    }

    private static MainThreadDispatcher Require() =>
        _instance is not null ? _instance : throw new NullReferenceException("No MainThreadDispatcher was created yet");
}
