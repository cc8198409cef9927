namespace Engine;

public sealed class Promise : PromiseCore
{
    public Promise()
    {
    }

    public Promise(Action<Action, Action<Exception>> resolver) => Guard(() => resolver(Resolve, Reject));

    /// <summary>A failure that reached the end of a chain unhandled, with the promise it came from.</summary>
    public static event Action<object, Exception>? Unhandled;

    public static IPromise Resolved()
    {
        var promise = new Promise();
        promise.Resolve();
        return promise;
    }

    public static IPromise Rejected(Exception error)
    {
        var promise = new Promise();
        promise.Reject(error);
        return promise;
    }

    /// <summary>Resolves when all promises of the list have resolved, and rejects with the first failure. For an empty list it is resolved at once.</summary>
    public static IPromise All(IEnumerable<IPromise> list)
    {
        var all = list.ToArray();
        var result = new Promise();
        var left = all.Length;
        if (left == 0) result.Resolve();
        foreach (var promise in all)
            promise.Done(() => { if (--left == 0) result.Resolve(); }, result.Reject);
        return result;
    }

    public static IPromise All(params IPromise[] list) => All((IEnumerable<IPromise>)list);

    public void Resolve()
    {
        if (!Settled) Settle();
    }

    internal static void ReportUnhandled(object source, Exception error)
    {
        if (error is PromiseCancelled) return;
        if (Unhandled == null) Log.Exception(error, source);
        else Unhandled(source, error);
    }
}

/// <summary>The reason of a promise whose work was cancelled. It is never reported as unhandled.</summary>
public class PromiseCancelled(string message = "The wait was cancelled.") : Exception(message);
