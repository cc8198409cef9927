using GameServer;

namespace Noxel.Program;

/// <summary>The options of the command line, with those of the server that the game starts.</summary>
internal sealed record GameOptions
{
    public const string Usage = $"""
        Without any option the game just starts.

          --help                   show this
          --data <folder>          where everything is kept
          --server <address>       play on a server that is already running, with its data in <folder>/server
          --walk                   look through the house without the game
        Options of the server that the game starts:
        {ServerOptions.Usage}
        """;

    public string DataFolder => Path.GetDirectoryName(Server.DataFolder)!;

    /// <summary>The game and its server write their logs here side by side, so that a player who needs help finds all in one place.</summary>
    public string LogFolder => Path.Combine(DataFolder, "logs");

    public string? ServerAddress { get; init; }
    public bool Walk { get; init; }
    public required ServerOptions Server { get; init; }

    /// <exception cref="ArgumentException">An option is unknown or lacks its value.</exception>
    public static GameOptions Parse(string[] arguments)
    {
        var server = ServerOptions.Parse(arguments, out var others);
        if (arguments.Contains("--data")) server = server with { DataFolder = Path.Combine(server.DataFolder, "server") };
        var options = new GameOptions { Server = server };
        options = options with { Server = server with { LogFolder = options.LogFolder } };
        for (var i = 0; i < others.Count; i++)
        {
            options = others[i] switch
            {
                "--walk" => options with { Walk = true },
                "--server" => options with { ServerAddress = ReadAddress(others.ElementAtOrDefault(++i)) },
                var unknown => throw new ArgumentException($"{unknown} is unknown."),
            };
        }
        return options;
    }

    private static string ReadAddress(string? text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var address) && address.Scheme is "http" or "https"
            ? text!.TrimEnd('/')
            : throw new ArgumentException("--server needs an address such as http://localhost:9999.");
}
