using System.Runtime.InteropServices;

namespace Noxel.Program;

internal static class Program
{
    private static int Main(string[] arguments)
    {
        if (arguments.Any(argument => argument is "--help" or "-h"))
        {
            System.Console.WriteLine(GameOptions.Usage);
            return 0;
        }
        GameOptions options;
        try
        {
            options = GameOptions.Parse(arguments);
        }
        catch (ArgumentException error)
        {
            System.Console.Error.WriteLine($"{error.Message}\n{GameOptions.Usage}");
            return 2;
        }
        if (!FolderLock.Take(options.DataFolder, out var held))
        {
            RaylibWindow.Complain("The game is already running.");
            return 3;
        }
        using var _ = held;
        LogFile.Keep(Path.Combine(options.LogFolder, "game.log"));
        LoggerSettings.ApplyBuiltIn();
        using var window = RaylibWindow.Open("Noxel", memory: Path.Combine(options.DataFolder, "window.json"));
        using var server = new ServerStart(options);
        using var host = new EngineHost(new HostOptions
        {
            Name = "noxel",
            Level = HouseRules.Level,
            Draw = new RaylibDraw(),
            Sound = new RaylibSound(),
            Input = new RaylibInput(),
            DataFolder = options.DataFolder,
            ContentFolder = ContentFolder(),
        });
        if (Assets.Get<Texture>("Embeded/UI/txWindowIcon") is { } icon) RaylibWindow.SetIcon(icon);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        // The terminal was closed in which the game had been started.
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End);
        if (options.Walk) FreeWalk.Begin();
        else server.Begin();
        host.Run();
        return 0;
    }

    /// <summary>As if the player had closed the window: everything is saved.</summary>
    private static void End(PosixSignalContext signal)
    {
        signal.Cancel = true;
        MainQueue.Post(App.Quit);
    }

    /// <summary>Beside the program when it is installed, in the working folder when it is built here.</summary>
    private static string ContentFolder()
    {
        var installed = Path.Combine(System.AppContext.BaseDirectory, "content");
        return Directory.Exists(installed) ? installed : "content";
    }
}
