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
}
