namespace Engine;

/// <summary>Promises that resolve after a time; whoever owns the timer lets its time pass.</summary>
public sealed class PromiseTimer
{
    private sealed record Pending(Promise Promise, Func<float, float, bool> Test)
    {
        public float Elapsed;
    }

    private readonly List<Pending> _pending = [];

    /// <summary>Those whose turn it is; lent out during a tick.</summary>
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
        // A callback may add or cancel waits; what it adds starts with the next tick.
        if (_pending.Count == 0) return;
        var turn = _turn ?? [];
        _turn = null;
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

    /// <summary>Rejects the wait with <see cref="PromiseCancelled"/>; false when it is none of this timer's.</summary>
    public bool Cancel(IPromise promise)
    {
        var wait = _pending.Find(p => ReferenceEquals(p.Promise, promise));
        if (wait == null) return false;
        _pending.Remove(wait);
        wait.Promise.Reject(new PromiseCancelled());
        return true;
    }
}
