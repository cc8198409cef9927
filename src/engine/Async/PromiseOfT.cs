/*
 * Adds a value to the settling logic of the base class. Resolve stores the value, and the
 * overloads that take a callback with a parameter wrap it in one without, which reads the stored
 * value when it runs. The base class thus handles order, errors and chaining without knowing of
 * the value.
 */
namespace Engine;

public sealed class Promise<T> : PromiseCore, IPromise<T>
{
    /// <summary>
    /// Holds the default until Resolve; only success callbacks read it, and these run after it is
    /// set.
    /// </summary>
    private T _value = default!;

    public Promise()
    {
    }

    public Promise(Action<Action<T>, Action<Exception>> resolver) => Guard(() => resolver(Resolve, Reject));

    public static IPromise<T> Resolved(T value)
    {
        var promise = new Promise<T>();
        promise.Resolve(value);
        return promise;
    }

    public static IPromise<T> Rejected(Exception error)
    {
        var promise = new Promise<T>();
        promise.Reject(error);
        return promise;
    }

    /// <summary>The values in the order of the list, whatever order they came in.</summary>
    public static IPromise<IReadOnlyList<T>> All(IEnumerable<IPromise<T>> list)
    {
        var all = list.ToArray();
        var values = new T[all.Length];
        // Each value goes to its promise's index before that step counts as resolved. If the
        // promises resolve in the order 2, 0, 1, the list still reads 0, 1, 2, and it is handed
        // out only when complete.
        return Promise.All(all.Select((promise, i) => promise.Then(value => { values[i] = value; })))
            .Then(() => (IReadOnlyList<T>)values);
    }

    public void Resolve(T value)
    {
        if (Settled) return;
        // The value must be stored before Settle, which runs the waiting callbacks at once.
        _value = value;
        Settle();
    }

    public IPromise Then(Action<T> ok, Action<Exception>? fail = null) => Chain(() => ok(_value), fail);

    public IPromise Then(Func<T, IPromise> next) => Follow(() => next(_value));

    public IPromise<TNext> Then<TNext>(Func<T, IPromise<TNext>> next) => Follow(() => next(_value));

    public IPromise Then(Func<T, Promise> next) => Follow(() => next(_value));

    public IPromise<TNext> Then<TNext>(Func<T, Promise<TNext>> next) => Follow<TNext>(() => next(_value));

    public IPromise<TNext> Then<TNext>(Func<T, TNext> next) => Map(() => next(_value));

    public IPromise<T> Catch(Func<Exception, IPromise<T>> next)
    {
        var result = new Promise<T>();
        // A success passes its value through unchanged; a failure is replaced by the outcome of
        // the promise from next.
        Attach(() => result.Resolve(_value), error => result.Guard(() => next(error).Done(result.Resolve, result.Reject)));
        return result;
    }

    public IPromise<T> Catch(Func<Exception, T> next)
    {
        var result = new Promise<T>();
        Attach(() => result.Resolve(_value), error => result.Guard(() => result.Resolve(next(error))));
        return result;
    }

    public new IPromise<T> Progress(Action<float> progress)
    {
        Listen(progress);
        return this;
    }

    public void Done(Action<T> ok, Action<Exception>? fail = null) =>
        Attach(() => Last(() => ok(_value)), error => LastFailure(error, fail));
}
