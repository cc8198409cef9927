/*
 * Starts the game and decides in which order its parts come up and go down. Main reads the
 * options, locks the data folder, finds the content and only then opens the log, the window, the
 * server and the engine. Each early failure is told to the player and has its own exit code. The
 * using declarations undo all this in reverse when the engine's loop ends.
 */
using System.Runtime.InteropServices;

namespace Noxel.Program;

internal static class Program
{
    private static int Main(string[] arguments)
    {
        if (arguments.Any(argument => argument is "--help" or "-h"))
        {
            RaylibWindow.Tell(GameOptions.Usage, System.Console.Out);
            return 0;
        }
        GameOptions options;
        try
        {
            options = GameOptions.Parse(arguments);
        }
        catch (ArgumentException error)
        {
            RaylibWindow.Tell($"{error.Message}\n{GameOptions.Usage}");
            return 2;
        }
        // Comes before anything is written to the data folder, so that a second game leaves the
        // log and the settings of the first alone.
        if (!FolderLock.Take(options.DataFolder, out var held))
        {
            RaylibWindow.Tell("The game is already running.");
            return 3;
        }
        // Declared first and so released last: the folder stays locked until host, server and
        // window are disposed. It may be null, which using allows.
        using var _ = held;
        if (FindContent() is not { } content)
        {
            RaylibWindow.Tell("The game's files are missing: the folder \"content\" belongs beside the program.");
            return 4;
        }
        LogFile.Keep(Path.Combine(options.LogFolder, "game.log"));
        LoggerSettings.ApplyBuiltIn();
        using var window = RaylibWindow.Open("Noxel", memory: Path.Combine(options.DataFolder, "window.json"));
        // Begins to start the server at once. As it is declared before the host, it is stopped
        // only after the host is disposed.
        using var server = new ServerStart(options);
        using var host = new EngineHost(new HostOptions
        {
            Name = "noxel",
            Level = HouseRules.Level,
            Draw = new RaylibDraw(),
            Sound = new RaylibSound(),
            Input = new RaylibInput(),
            DataFolder = options.DataFolder,
            ContentFolder = content,
        });
        if (Assets.Get<Texture>("Embeded/UI/txWindowIcon") is { } icon) RaylibWindow.SetIcon(icon);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        // Comes when the player closes the terminal in which he started the game.
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End);
        // For a walk ServerStart has started no server, and Begin, which would load the game's
        // scene, is not called.
        if (options.Walk) FreeWalk.Begin();
        else server.Begin();
        host.Run();
        return 0;
    }

    /// <summary>Ends the game as if the player had closed the window, so that everything is saved.</summary>
    private static void End(PosixSignalContext signal)
    {
        // Keeps the signal from ending the process at once, which would skip the disposal in Main.
        signal.Cancel = true;
        // The handler doesn't run on the main thread, so quitting is left to the main queue.
        MainQueue.Post(App.Quit);
    }

    /// <summary>The folder "content" lies beside a published game; a game built in the repository finds it in the root.</summary>
    private static string? FindContent()
    {
        // Goes up from the program's folder to the root of the disk. From /repo/bin/app it tries
        // /repo/bin/app/content, /repo/bin/content and /repo/content. A folder "content" without
        // "Embeded" in it is passed over.
        for (var folder = new DirectoryInfo(System.AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            var content = Path.Combine(folder.FullName, "content");
            if (Directory.Exists(Path.Combine(content, "Embeded"))) return content;
        }
        return null;
    }
}
