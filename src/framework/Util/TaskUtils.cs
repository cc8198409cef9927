namespace ZelkCommons.Util;

/// <summary>Asynchronous functions as plain callbacks. A failure in one is reported as uncaught.</summary>
public static class TaskUtils
{
    public static Action<T1> Action<T1>(Func<T1, Task>? asyncAction) => a => Forget(asyncAction?.Invoke(a));

    public static Action<T1, T2> Action<T1, T2>(Func<T1, T2, Task>? asyncAction) => (a, b) => Forget(asyncAction?.Invoke(a, b));

    public static Action<T1, T2, T3> Action<T1, T2, T3>(Func<T1, T2, T3, Task>? asyncAction) =>
        (a, b, c) => Forget(asyncAction?.Invoke(a, b, c));

    public static Action<T1, T2, T3, T4> Action<T1, T2, T3, T4>(Func<T1, T2, T3, T4, Task>? asyncAction) =>
        (a, b, c, d) => Forget(asyncAction?.Invoke(a, b, c, d));

    public static Action<T1, T2, T3, T4, T5> Action<T1, T2, T3, T4, T5>(Func<T1, T2, T3, T4, T5, Task>? asyncAction) =>
        (a, b, c, d, e) => Forget(asyncAction?.Invoke(a, b, c, d, e));

    /// <summary>Waits in real time, also while the game is paused.</summary>
    public static Task WaitForSeconds(float seconds) => Frames.Real(seconds);

    /// <summary>Doesn't wait for the task, but reports its failure.</summary>
    internal static async void Forget(Task? task)
    {
        try
        {
            if (task != null) await task;
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }
}
