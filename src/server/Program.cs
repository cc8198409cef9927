/*
 * Runs the server from the command line until SIGINT or SIGTERM arrives. Main shows the usage,
 * checks the game's data, or starts a LocalGameServer and waits for a task that the signal handler
 * completes. The exit code is 0 after help, a check without mistakes or a normal stop, 1 after
 * mistakes or a failed start, and 2 for wrong arguments.
 */
using System.Runtime.InteropServices;

namespace GameServer;

/// <summary>The server as a program of its own.</summary>
internal static class Program
{
    private const string Usage = $"""
        Options:
          --help                   show this
          --data <folder>          where everything is kept
        {ServerOptions.Usage}
          --check-data             check the game's data and end
        """;

    private static async Task<int> Main(string[] arguments)
    {
        // Looked for before parsing, so that help appears even beside wrong arguments.
        if (arguments.Any(argument => argument is "--help" or "-h"))
        {
            Console.WriteLine(Usage);
            return 0;
        }
        ServerOptions options;
        try
        {
            options = ServerOptions.Parse(arguments, out var others);
            // The check runs only if this is all that Parse left over; any other leftover is an
            // error.
            if (others is ["--check-data"])
                return Check(options.GameDataFolder);
            if (others.Count > 0)
                throw new ArgumentException($"{others[0]} is unknown.");
        }
        catch (ArgumentException e)
        {
            await Console.Error.WriteLineAsync($"{e.Message}\n{Usage}");
            return 2;
        }

        var stop = new TaskCompletionSource();
        void Stop(PosixSignalContext signal)
        {
            // Without this the signal would end the process at once, before the server has closed
            // its database. A second signal finds the task completed, which TrySetResult
            // tolerates.
            signal.Cancel = true;
            stop.TrySetResult();
        }
        // Registered before the start, so a signal that comes meanwhile is remembered and stops
        // the server once it runs.
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
        try
        {
            await using var server = await LocalGameServer.StartAsync(options);
            Console.WriteLine($"Listening on {server.Address}");
            await stop.Task;
            return 0;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidOperationException or InvalidDataException)
        {
            await Console.Error.WriteLineAsync($"The server can't start: {e.Message}");
            return 1;
        }
    }

    /// <summary>Checks texts and resources, too, if the folder "content" is in the working directory.</summary>
    private static int Check(string folder)
    {
        const string content = "content";
        var data = DataCheck.Run(folder);
        var mistakes = data.Mistakes.ToList();
        if (Directory.Exists(content))
        {
            mistakes.AddRange(TextCheck.Run(content, data.Keys));
            // Missing resources are only listed: they don't count as mistakes or change the exit
            // code.
            foreach (var path in ResourceCheck.Missing(content, data.Resources))
                Console.WriteLine($"not made yet: {path}");
        }
        foreach (var mistake in mistakes)
            Console.WriteLine(mistake);
        Console.WriteLine(mistakes.Count == 0 ? "The game's data are sound." : $"{mistakes.Count} mistakes");
        return mistakes.Count == 0 ? 0 : 1;
    }
}
