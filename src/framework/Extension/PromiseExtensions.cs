/*
 * Ends promise chains and bridges promises and tasks in both directions. Complete and AsTask both
 * finish a chain through Done, AsTask by passing the outcome to a task source. AsPromise returns a
 * promise that Settle resolves or rejects once the task has ended.
 */
namespace ZelkCommons.Extension;

/// <summary>Ends chains of promises.</summary>
public static class PromiseExtensions
{
    /// <summary>A failure that nobody handled is reported.</summary>
    public static void Complete(this IPromise promise) => promise.Done();

    public static void Complete(this IPromise promise, Action onResolved) => promise.Done(onResolved);

    public static void Complete<T>(this IPromise<T> promise, Action<T> onResolved) => promise.Done(onResolved);

    public static void Complete(this IPromise promise, Action onResolved, Action<Exception> onRejected) =>
        promise.Done(onResolved, onRejected);

    public static void Complete<T>(this IPromise<T> promise, Action<T> onResolved, Action<Exception> onRejected) =>
        promise.Done(onResolved, onRejected);
}

public static class PromiseExtension
{
    public static Task AsTask(this IPromise promise)
    {
        var source = new TaskCompletionSource();
        // The Try forms return false on a source that is already settled, where the plain forms
        // would throw.
        promise.Done(() => source.TrySetResult(), error => source.TrySetException(error));
        return source.Task;
    }

    public static Task<T> AsTask<T>(this IPromise<T> promise)
    {
        var source = new TaskCompletionSource<T>();
        promise.Done(value => source.TrySetResult(value), error => source.TrySetException(error));
        return source.Task;
    }
}

public static class TaskExtension
{
    public static IPromise AsPromise(this Task task)
    {
        var promise = new Promise();
        TaskUtils.Forget(Settle(task, promise, promise.Resolve));
        return promise;
    }

    public static IPromise<T> AsPromise<T>(this Task<T> task)
    {
        var promise = new Promise<T>();
        // Settle calls this only after its await succeeded, so Result neither blocks nor wraps an
        // error in an AggregateException.
        TaskUtils.Forget(Settle(task, promise, () => promise.Resolve(task.Result)));
        return promise;
    }

    /// <summary>
    /// A cancelled task makes the await throw as well, so cancellation reaches the promise as a
    /// rejection.
    /// </summary>
    private static async Task Settle(Task task, PromiseCore promise, Action resolve)
    {
        try
        {
            await task;
        }
        catch (Exception error)
        {
            promise.Reject(error);
            return;
        }
        // Stays outside the try: an exception thrown while resolving must not lead to a Reject of
        // the same promise.
        resolve();
    }
}
