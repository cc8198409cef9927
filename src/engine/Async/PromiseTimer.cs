namespace Engine;

/// <summary>Promises that resolve after a time. The timer's owner lets that time pass by calling <see cref="Tick"/>.</summary>
public sealed class PromiseTimer
{
    private sealed record Pending(Promise Promise, Func<float, float, bool> Test)
    {
        public float Elapsed;
    }

    private readonly List<Pending> _pending = [];

    /// <summary>An empty list that each tick uses, so that it makes no garbage. Null during a tick, because a callback may itself call <see cref="Tick"/>.</summary>
    private List<Pending>? _turn = [];

    public IPromise WaitFor(float seconds) => WaitUntil((elapsed, _) => elapsed >= seconds);

    /// <summary>The test gets the time since the call and the time since the last tick.</summary>
    public IPromise WaitUntil(Func<float, float, bool> test)
    {
        var promise = new Promise();
        _pending.Add(new Pending(promise, test));
        return promise;
    }

    public void Tick(float delta)
    {
        if (_pending.Count == 0) return;
        var turn = _turn ?? [];
        _turn = null;
        // Go through a copy, because callbacks may add or cancel waits. New waits start with the next tick.
        turn.AddRange(_pending);
        foreach (var wait in turn)
        {
            if (wait.Promise.Settled) continue;
            wait.Elapsed += delta;
            try
            {
                if (!wait.Test(wait.Elapsed, delta)) continue;
                _pending.Remove(wait);
                wait.Promise.Resolve();
            }
            catch (Exception error)
            {
                _pending.Remove(wait);
                wait.Promise.Reject(error);
            }
        }
        turn.Clear();
        _turn = turn;
    }

    /// <summary>Rejects the promise with <see cref="PromiseCancelled"/>; false when this timer doesn't wait for it.</summary>
    public bool Cancel(IPromise promise)
    {
        var wait = _pending.Find(p => ReferenceEquals(p.Promise, promise));
        if (wait == null) return false;
        _pending.Remove(wait);
        wait.Promise.Reject(new PromiseCancelled());
        return true;
    }
}
