namespace GameServer;

public enum SeasonMode
{
    /// <summary>From 10 December to 10 January.</summary>
    Yearly,
    On,
    Off,
}

/// <summary>How a server is started, by the game or from the command line.</summary>
public sealed record ServerOptions
{
    public const int UsualPort = 9999;

    /// <summary>The options that the game's program and the server's program have in common.</summary>
    public const string Usage = """
          --port <n>               default 9999; a free one when it is taken
          --admin                  whoever signs in may use the developer console
          --dev-accounts           imitate a social network, to try linking accounts
          --season yearly|on|off   when the season's challenge runs
          --store open|declines|refunds|late
                                   imitate a store; no money is taken
          --adverts on|empty|broken|unpaid|late|silent
                                   imitate a network of adverts
          --protect                calls must be signed
          --udp                    collect log records and metrics
          --min-version <version>  send older games to the store page
        """;

    /// <summary>The folder of everything the server keeps. Made when missing, readable by its owner only.</summary>
    public string DataFolder { get; init; } =
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "noxel", "server");

    /// <summary>The folder of the server's log. Null for the data folder.</summary>
    public string? LogFolder { get; init; }

    public string GameDataFolder { get; init; } = Path.Combine(AppContext.BaseDirectory, "GameData");

    /// <summary>If this port is in use, or 0, the server takes any free one.</summary>
    public int Port { get; init; } = UsualPort;

    /// <summary>All who sign in may use the developer console.</summary>
    public bool Admin { get; init; }

    /// <summary>Imitates a social network whose accounts can be linked. For trials only: anybody may sign in with them, and they stay in the data folder.</summary>
    public bool DevAccounts { get; init; }

    public SeasonMode Season { get; init; }

    /// <summary>Imitates a store; no money is taken. For trials only.</summary>
    public StoreMode Store { get; init; }

    /// <summary>Imitates an advert network. For trials only.</summary>
    public AdvertMode Adverts { get; init; }

    /// <summary>Calls must be signed.</summary>
    public bool Protect { get; init; }

    /// <summary>Collects log records and metrics that the game sends by UDP.</summary>
    public bool Udp { get; init; }

    /// <summary>Older games are sent to the store page.</summary>
    public Version? MinVersion { get; init; }

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Reads the options in <see cref="Usage"/>; all other arguments go into <paramref name="others"/>.</summary>
    /// <exception cref="ArgumentException">An option lacks its value or has a wrong one.</exception>
    public static ServerOptions Parse(IEnumerable<string> arguments, out List<string> others)
    {
        var options = new ServerOptions();
        others = [];
        using var rest = arguments.GetEnumerator();
        while (rest.MoveNext())
        {
            var name = rest.Current;
            string Value() => rest.MoveNext() ? rest.Current : throw new ArgumentException($"{name} needs a value.");
            ArgumentException Bad(string needed) => new($"{name} needs {needed}.");
            T Choice<T>() where T : struct, Enum => Enum.TryParse<T>(Value(), ignoreCase: true, out var choice) && Enum.IsDefined(choice)
                ? choice
                : throw Bad("one of " + string.Join(", ", Enum.GetNames<T>()).ToLowerInvariant());
            switch (name)
            {
                case "--data":
                    options = options with { DataFolder = Path.GetFullPath(Value()) };
                    break;
                case "--port":
                    options = options with { Port = ushort.TryParse(Value(), out var port) ? port : throw Bad("a number up to 65535") };
                    break;
                case "--admin":
                    options = options with { Admin = true };
                    break;
                case "--dev-accounts":
                    options = options with { DevAccounts = true };
                    break;
                case "--season":
                    options = options with { Season = Choice<SeasonMode>() };
                    break;
                case "--store":
                    options = options with { Store = Choice<StoreMode>() };
                    break;
                case "--adverts":
                    options = options with { Adverts = Choice<AdvertMode>() };
                    break;
                case "--protect":
                    options = options with { Protect = true };
                    break;
                case "--udp":
                    options = options with { Udp = true };
                    break;
                case "--min-version":
                    options = options with { MinVersion = Version.TryParse(Value(), out var version) ? version : throw Bad("a version such as 1.0.0") };
                    break;
                default:
                    others.Add(name);
                    break;
            }
        }
        return options;
    }
}
