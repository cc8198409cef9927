using System.Diagnostics;
using GameServer;

namespace Noxel.Night;

/// <summary>One game from menu to menu, with its own server, as fast as the machine can.</summary>
public sealed class Game(Order order, Action<string> tell, string contentFolder = "content")
{
    /// <summary>Seconds of game time in a frame: two steps of the physics.</summary>
    private const double Frame = 0.04;

    /// <summary>The game's clock always starts at this time: ids contain the time, and the same order must give the same game again.</summary>
    private static readonly DateTime _start = new(2026, 6, 1, 20, 0, 0, DateTimeKind.Utc);

    /// <summary>On a level with a single life, the player has played so many games before. Things lie in the same places in all of them.</summary>
    private const int Tries = 4;

    private static readonly TimeSpan _patience = TimeSpan.FromMinutes(5);

    private readonly HeadlessInput _hands = new();
    private readonly GameRecord _record = new() { Order = order };
    private NightPlayer? _player;

    public GameRecord Play()
    {
        var folder = Directory.CreateTempSubdirectory("night").FullName;
        var errors = System.Console.Error;
        System.Console.SetError(new ErrorLines(errors, OnError));
        var server = Task.Run(() => LocalGameServer.StartAsync(new ServerOptions { DataFolder = Path.Combine(folder, "server"), Port = 0, Season = SeasonMode.Off })).Result;
        LocalConfigBootstrap.Complete = text => server.Secrets.Fill(text, server.Address);
        _player = new NightPlayer(new HeadlessHands(_hands), order.Temper, order.Seed);
        Open(folder, host =>
        {
            var prepared = Prepare();
            Until(host, () => prepared.IsCompleted);
            if (order.Difficulty != LevelDifficulty.NIGHTMARE) Play(host, _player.Play(order.Difficulty), _record);
        });
        if (order.Difficulty == LevelDifficulty.NIGHTMARE) PlayKnownHouse(folder);
        if (_player.Tired) Open(folder, host => Play(host, _player.Continue(), _record));
        System.Console.SetError(errors);
        Task.Run(server.StopAsync).Wait();
        Directory.Delete(folder, recursive: true);
        return _record;
    }

    private void PlayKnownHouse(string folder)
    {
        for (var game = 0; game <= Tries && _record.Stuck == null; game++)
        {
            var record = game < Tries ? new GameRecord { Order = order } : _record;
            Open(folder, host => Play(host, _player!.Play(order.Difficulty, inOneGo: game < Tries), record), game);
            _record.Stuck ??= record.Stuck;
        }
    }

    /// <summary>Runs the program from its start until its window is closed.</summary>
    private void Open(string folder, Action<EngineHost> use, int game = 0)
    {
        using var host = new EngineHost(new HostOptions
        {
            Level = HouseRules.Level, ContentFolder = contentFolder, DataFolder = Path.Combine(folder, "game"), Input = _hands, Seed = order.Seed + game * 1000, StartTime = _start.AddSeconds(_record.Played),
        });
        Scenes.Load(GameApplication.SCENE_NAME);
        Until(host, () => Scenes.FindFirst<MainMenuPanel>() != null);
        use(host);
        _hands.Window.CloseAsked = true;
        host.Run();
        _hands.Window.CloseAsked = false;
        AppContext.Clear();
        DescriptorRegistry.Instance.Clear();
    }

    /// <summary>Makes the player one who has played before, and won enough to choose any level.</summary>
    private static async Task Prepare()
    {
        AppContext.Resolve<TechSettingsService>().IncreasePlayCount();
        await AppContext.Resolve<CompletedLevelEndpoint>().AddLevelDifficulty(LevelDifficulty.EXTREME).AsTask();
        await AppContext.Resolve<CompletedLevelService>().Initialize().AsTask();
        await AppContext.Resolve<NavigationService>().LoadMenuScreen(showAd: false, showAdvice: false).AsTask();
    }

    private void Play(EngineHost host, Task game, GameRecord record)
    {
        void Tell(string what) => tell($"{Clock.RealTime / 60,6:0.00}  {what}");
        var witness = new Witness(record, Tell);
        var doing = "";
        while (!game.IsCompleted && record.Stuck == null && record.Played < order.Minutes * 60)
        {
            var start = ThreadTime.Milliseconds;
            host.Frame(Frame);
            var took = ThreadTime.Milliseconds - start;
            if (witness.Awake && took > record.SlowestFrame.Length) record.SlowestFrame = new Span(took, Clock.RealTime / 60);
            witness.Watch();
            if (_player!.Doing != doing) Tell($"  he {doing = _player.Doing}");
        }
        if (game.Exception?.InnerException is { } error) record.Stuck = error.ToString();
        if (record.Stuck != null) record.Stuck += $" ({_player!.Doing})";
    }

    /// <summary>Waits in real time, which files and the server need, and on a busy machine much of it.</summary>
    private static void Until(EngineHost host, Func<bool> done)
    {
        for (var start = Stopwatch.StartNew(); !done(); Thread.Sleep(1))
        {
            if (start.Elapsed > _patience) throw new TimeoutException("The game does not start");
            host.Frame(Frame);
        }
    }

    /// <summary>Called from any thread.</summary>
    private void OnError(string text)
    {
        lock (_record.Errors)
        {
            if (!_record.Errors.Exists(error => error.Text == text)) _record.Errors.Add(new Fault(Clock.RealTime / 60, _player?.Doing ?? "starts", text));
        }
    }
}
