namespace Engine;

/// <summary>Calls into code whose failure must stop nobody else.</summary>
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
        foreach (var listener in listeners?.GetInvocationList() ?? []) Call((Action)listener);
    }

    /// <summary>For what happens often: a static function makes no garbage.</summary>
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
}
