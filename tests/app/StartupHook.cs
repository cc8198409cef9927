/// <summary>
/// .NET runs this inside the game when a test asks for it: it throws an exception that nobody catches. .NET finds it by its name and
/// wants it outside of all namespaces.
/// </summary>
internal static class StartupHook
{
    public static void Initialize() => new Thread(static () =>
    {
        Thread.Sleep(3000);
        throw new TimeoutException("a test wanted this");
    }).Start();
}
