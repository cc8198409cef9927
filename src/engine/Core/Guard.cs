namespace Engine;

/// <summary>Calls code and logs its exceptions, so that a failing callback doesn't stop the others.</summary>
internal static class Guard
{
    public static void Call(Action action, object? source = null)
    {
        try
        {
            action();
        }
        catch (Exception error)
        {
            Log.Exception(error, source);
        }
    }

    /// <summary>Calls all listeners of an event.</summary>
    public static void Raise(Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners)) Call(listener);
    }

    public static void Raise<T>(Action<T>? listeners, T argument)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners)) Call(listener, argument);
    }

    /// <summary>For frequent calls: with a static lambda, which gets its target as an argument, nothing is allocated.</summary>
    public static void Call<T>(Action<T> action, T target)
    {
        try
        {
            action(target);
        }
        catch (Exception error)
        {
            Log.Exception(error, target);
        }
    }

    public static void Call<T, TArgument>(Action<T, TArgument> action, T target, TArgument argument)
    {
        try
        {
            action(target, argument);
        }
        catch (Exception error)
        {
            Log.Exception(error, target);
        }
    }
}
