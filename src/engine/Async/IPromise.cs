namespace Engine;

/// <summary>The outcome of work that may still run. Callbacks run inside the call that settles it, or at once when it is settled already.</summary>
public interface IPromise
{
    /// <summary>A failure that <paramref name="fail"/> has seen counts as handled: the next promise resolves.</summary>
    IPromise Then(Action ok, Action<Exception>? fail = null);
    IPromise Then(Func<IPromise> next);
    IPromise<T> Then<T>(Func<IPromise<T>> next);

    // Without these two, a callback that returns the class itself would count as one with a plain value, and nobody would wait for it.
    IPromise Then(Func<Promise> next);
    IPromise<T> Then<T>(Func<Promise<T>> next);
    IPromise<T> Then<T>(Func<T> next);
    IPromise Catch(Action<Exception> fail);
    IPromise Catch(Func<Exception, IPromise> next);
    IPromise Progress(Action<float> progress);

    /// <summary>Ends the chain: a failure that nobody handled reaches <see cref="Promise.Unhandled"/>.</summary>
    void Done(Action? ok = null, Action<Exception>? fail = null);
}

public interface IPromise<T> : IPromise
{
    IPromise Then(Action<T> ok, Action<Exception>? fail = null);
    IPromise Then(Func<T, IPromise> next);
    IPromise<TNext> Then<TNext>(Func<T, IPromise<TNext>> next);
    IPromise Then(Func<T, Promise> next);
    IPromise<TNext> Then<TNext>(Func<T, Promise<TNext>> next);
    IPromise<TNext> Then<TNext>(Func<T, TNext> next);
    IPromise<T> Catch(Func<Exception, IPromise<T>> next);
    IPromise<T> Catch(Func<Exception, T> next);
    new IPromise<T> Progress(Action<float> progress);
    void Done(Action<T> ok, Action<Exception>? fail = null);
}
