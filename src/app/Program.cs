using Engine;

namespace Noxel.Program;

internal static class Program
{
    private static void Main()
    {
        using var window = RaylibWindow.Open("Noxel");
        using var host = new EngineHost(new HostOptions
        {
            Draw = new RaylibDraw(),
            Sound = new RaylibSound(),
            Input = new RaylibInput(),
            ContentFolder = ContentFolder(),
        });
        FreeWalk.Begin();
        host.Run();
    }

    /// <summary>Beside the program when it is installed, in the working folder when it is built here.</summary>
    private static string ContentFolder()
    {
        var installed = Path.Combine(System.AppContext.BaseDirectory, "content");
        return Directory.Exists(installed) ? installed : "content";
    }
}
