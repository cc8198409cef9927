/// <summary>Run by .NET inside the game when a test asks for it: something fails where nobody catches it. Its name and place are .NET's.</summary>
internal static class StartupHook
{
    public static void Initialize() => new Thread(static () =>
    {
        Thread.Sleep(3000);
        throw new TimeoutException("a test wanted this");
    }).Start();
}
