/*
 * Settles a promise once and passes the outcome on to whatever was attached. Attach stores a pair
 * of callbacks while the state is pending and calls the matching one at once afterwards. Chain,
 * Follow and Map build on it: each creates a new promise that the callbacks settle, so a failure
 * travels down a chain until a handler takes it. Done makes no new promise and reports what is
 * left over.
 */
namespace Engine;

/// <summary>What promises with and without a value share: settling once, and the callbacks that wait for it.</summary>
public abstract class PromiseCore : IPromise
{
    private enum State { Pending, Resolved, Rejected }

    private State _state;
    private Exception? _error;
    private List<(Action Ok, Action<Exception> Fail)>? _waiting;
    private List<Action<float>>? _progress;

    public bool Settled => _state != State.Pending;

    public void Reject(Exception error)
    {
        ArgumentNullException.ThrowIfNull(error);
        if (Settled) return;
        _state = State.Rejected;
        _error = error;
        // The state and error are set before any callback runs, so one that attaches another
        // handler here gets it called at once and the list being walked does not change.
        foreach (var (_, fail) in TakeWaiting()) fail(error);
    }

    public void ReportProgress(float progress)
    {
        if (Settled || _progress == null) return;
        // The copy lets a listener add another listener, or settle the promise, during the loop.
        foreach (var listener in _progress.ToArray()) listener(progress);
    }

    public IPromise Then(Action ok, Action<Exception>? fail = null) => Chain(ok, fail);

    public IPromise Then(Func<IPromise> next) => Follow(next);

    public IPromise<TNext> Then<TNext>(Func<IPromise<TNext>> next) => Follow(next);

    public IPromise Then(Func<Promise> next) => Follow(next);

    public IPromise<TNext> Then<TNext>(Func<Promise<TNext>> next) => Follow<TNext>(next);

    public IPromise<TNext> Then<TNext>(Func<TNext> next) => Map(next);

    public IPromise Catch(Action<Exception> fail) => Chain(null, fail);

    public IPromise Catch(Func<Exception, IPromise> next)
    {
        var result = new Promise();
        // The result waits for the promise that the handler returns; if the handler throws, Guard
        // rejects the result with the new error.
        Attach(result.Resolve, error => result.Guard(() => next(error).Done(result.Resolve, result.Reject)));
        return result;
    }

    public IPromise Progress(Action<float> progress)
    {
        Listen(progress);
        return this;
    }

    public void Done(Action? ok = null, Action<Exception>? fail = null) =>
        Attach(() => Last(ok), error => LastFailure(error, fail));

    private protected void Listen(Action<float> progress) => (_progress ??= []).Add(progress);

    private protected void Settle()
    {
        _state = State.Resolved;
        foreach (var (ok, _) in TakeWaiting()) ok();
    }

    private protected void Attach(Action ok, Action<Exception> fail)
    {
        switch (_state)
        {
            case State.Pending: (_waiting ??= []).Add((ok, fail)); break;
            case State.Resolved: ok(); break;
            default: fail(_error!); break;
        }
    }

    /// <summary>
    /// The two callbacks exclude each other: an error thrown by ok rejects the result, and fail is
    /// not called for it. Only a handler further down the chain sees it.
    /// </summary>
    private protected IPromise Chain(Action? ok, Action<Exception>? fail)
    {
        var result = new Promise();
        Attach(
            () => result.Guard(() => { ok?.Invoke(); result.Resolve(); }),
            error =>
            {
                if (fail == null) result.Reject(error);
                else result.Guard(() => { fail(error); result.Resolve(); });
            });
        return result;
    }

    private protected IPromise Follow(Func<IPromise> next)
    {
        var result = new Promise();
        // The result stays pending until the inner promise settles. If this promise fails, next is
        // not called and the error goes straight to the result.
        Attach(() => result.Guard(() => next().Done(result.Resolve, result.Reject)), result.Reject);
        return result;
    }

    private protected IPromise<TNext> Follow<TNext>(Func<IPromise<TNext>> next)
    {
        var result = new Promise<TNext>();
        Attach(() => result.Guard(() => next().Done(result.Resolve, result.Reject)), result.Reject);
        return result;
    }

    private protected IPromise<TNext> Map<TNext>(Func<TNext> next)
    {
        var result = new Promise<TNext>();
        Attach(() => result.Guard(() => result.Resolve(next())), result.Reject);
        return result;
    }

    /// <summary>Runs a callback whose error rejects this promise.</summary>
    internal void Guard(Action callback)
    {
        try
        {
            callback();
        }
        catch (Exception error)
        {
            Reject(error);
        }
    }

    private protected void Last(Action? ok)
    {
        try
        {
            ok?.Invoke();
        }
        catch (Exception error)
        {
            Promise.ReportUnhandled(this, error);
        }
    }

    private protected void LastFailure(Exception error, Action<Exception>? fail)
    {
        // An error thrown by the handler itself is reported as unhandled too, since no later
        // promise could receive it.
        if (fail == null) Promise.ReportUnhandled(this, error);
        else Last(() => fail(error));
    }

    private List<(Action Ok, Action<Exception> Fail)> TakeWaiting()
    {
        var waiting = _waiting ?? [];
        _waiting = null;
        _progress = null;
        return waiting;
    }
}
