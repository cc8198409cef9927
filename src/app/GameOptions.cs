using GameServer;

namespace Noxel.Program;

/// <summary>How the game is started from the command line. What it doesn't know goes to the server it starts.</summary>
internal sealed record GameOptions
{
    public const string Usage = """
        Without any option the game just starts.

          --help                   show this
          --data <folder>          where everything is kept
          --server <address>       play on a server that runs already; its data lie in the folder "server" of <folder>
          --walk                   look through the house without the game
        Options of the server that the game starts:
          --port <n>               default 9999; a free one when it is taken
          --admin                  whoever signs in may use the developer console
          --dev-accounts           play a social network, to try linking accounts
          --season yearly|on|off   when the season's challenge runs
          --store open|declines|refunds|late
                                   play a store that takes no money
          --adverts on|empty|broken|unpaid|late|silent
                                   play a network of adverts
          --protect                calls must be signed
          --udp                    collect log records and metrics
          --min-version <version>  send older games to the store page
        """;

    public string DataFolder => Path.GetDirectoryName(Server.DataFolder)!;

    /// <summary>Game and server write side by side, so that whoever needs help finds everything in one place.</summary>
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
