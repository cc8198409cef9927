using System.Diagnostics;
using GameServer;

namespace Noxel.Night;

/// <summary>One game from menu to menu, with its own server, as fast as the machine can.</summary>
public sealed class Game(Order order, Action<string> tell, string contentFolder = "content")
{
    /// <summary>Two steps of the physics.</summary>
    private const double Frame = 0.04;

    /// <summary>Ids hold the time.</summary>
    private static readonly DateTime _start = new(2026, 6, 1, 20, 0, 0, DateTimeKind.Utc);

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
            Play(host, _player.Play(order.Difficulty));
        });
        if (_player.Tired) Open(folder, host => Play(host, _player.Continue()));
        System.Console.SetError(errors);
        Task.Run(server.StopAsync).Wait();
        Directory.Delete(folder, recursive: true);
        return _record;
    }

    /// <summary>The program, from its start until its window is closed.</summary>
    private void Open(string folder, Action<EngineHost> use)
    {
        using var host = new EngineHost(new HostOptions
        {
            Level = HouseRules.Level, ContentFolder = contentFolder, DataFolder = Path.Combine(folder, "game"), Input = _hands, Seed = order.Seed, StartTime = _start.AddSeconds(_record.Played),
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

    /// <summary>Somebody has played on this machine before, and won enough to choose any level.</summary>
    private static async Task Prepare()
    {
        AppContext.Resolve<TechSettingsService>().IncreasePlayCount();
        await AppContext.Resolve<CompletedLevelEndpoint>().AddLevelDifficulty(LevelDifficulty.EXTREME).AsTask();
        await AppContext.Resolve<CompletedLevelService>().Initialize().AsTask();
        await AppContext.Resolve<NavigationService>().LoadMenuScreen(showAd: false, showAdvice: false).AsTask();
    }

    private void Play(EngineHost host, Task game)
    {
        void Tell(string what) => tell($"{Clock.RealTime / 60,6:0.00}  {what}");
        var witness = new Witness(_record, Tell);
        var doing = "";
        while (!game.IsCompleted && _record.Stuck == null && _record.Played < order.Minutes * 60)
        {
            var start = ThreadTime.Milliseconds;
            host.Frame(Frame);
            var took = ThreadTime.Milliseconds - start;
            if (witness.Awake && took > _record.SlowestFrame.Length) _record.SlowestFrame = new Span(took, Clock.RealTime / 60);
            witness.Watch();
            if (_player!.Doing != doing) Tell($"  he {doing = _player.Doing}");
        }
        if (game.Exception?.InnerException is { } error) _record.Stuck = error.ToString();
        if (_record.Stuck != null) _record.Stuck += $" ({_player!.Doing})";
    }

    /// <summary>Files and the server take real time, on a busy machine much of it.</summary>
    private static void Until(EngineHost host, Func<bool> done)
    {
        for (var start = Stopwatch.StartNew(); !done(); Thread.Sleep(1))
        {
            if (start.Elapsed > _patience) throw new TimeoutException("The game does not start");
            host.Frame(Frame);
        }
    }

    /// <summary>From any thread.</summary>
    private void OnError(string text)
    {
        lock (_record.Errors)
        {
            if (!_record.Errors.Exists(error => error.Text == text)) _record.Errors.Add(new Fault(Clock.RealTime / 60, _player?.Doing ?? "starts", text));
        }
    }
}
