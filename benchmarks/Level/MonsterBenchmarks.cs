using System.Diagnostics;
using BenchmarkDotNet.Attributes;
using Engine;
using GameServer;
using Noxel;
using Noxel.Core.Model;
using Noxel.Location;
using Noxel.Location.Model;
using Noxel.Menu.UI;
using Noxel.Monster;
using Noxel.Session;
using Noxel.Session.Service;
using Noxel.Settings.Model;

namespace Benchmarks.Level;

/// <summary>What the monster thinks in one frame of a night in the shipped house: on its rounds, and while it hunts.</summary>
[MemoryDiagnoser]
public class MonsterBenchmarks
{
    private const int Minutes = 10;

    private readonly string _folder = Directory.CreateTempSubdirectory("monster").FullName;
    private LocalGameServer _server = null!;
    private EngineHost _host = null!;
    private MonsterGameBrain _mind = null!;

    [Params(false, true)]
    public bool Hunting { get; set; }

    [GlobalSetup]
    public void BeginNight()
    {
        _server = Task.Run(() => LocalGameServer.StartAsync(new ServerOptions { DataFolder = Path.Combine(_folder, "server"), Port = 0 })).Result;
        LocalConfigBootstrap.Complete = text => _server.Secrets.Fill(text, _server.Address);
        _host = new EngineHost(new HostOptions { ContentFolder = ContentFolder.Find(), DataFolder = Path.Combine(_folder, "game"), Seed = 1 });
        Scenes.Load(GameApplication.SCENE_NAME);
        Until(() => GameApplication.Instance?.FiltersInited == true && Scenes.FindFirst<MainMenuPanel>() != null);
        var begun = false;
        Get<IterationService>().AddListener<IterationEvent>(IterationEvent.START_COMPLETED, _ => begun = true);
        Get<SessionService>().CreateSession(Get<SessionBuilder>().Build(new GameSettings { LevelDifficulty = LevelDifficulty.NORMAL }));
        Until(() => begun);

        var (player, monster) = (Get<NoxelWorld>().Player!, Get<MonsterService>().MonsterController);
        _mind = monster.Object.Get<MonsterGameBrain>()!;
        _mind.Active = false;
        player.SetPosition(new Position(0, 40, 0));
        WatchRounds();
        if (!Hunting) return;
        Until(() =>
        {
            _mind.Tick();
            if (monster.IsPlayerSpotted()) return true;
            var ahead = monster.Transform.Position + monster.Transform.Forward * 5;
            if (Nav.Nearest(ahead, 0.3f, monster.NavFilter, out var floor)) player.SetPosition(new Position(floor.X, floor.Y, floor.Z));
            return false;
        });
    }

    [GlobalCleanup]
    public void End()
    {
        AppContext.Clear();
        _host.Dispose();
        Task.Run(_server.StopAsync).Wait();
    }

    [Benchmark, Limit(0.1)]
    public void Think() => _mind.Tick();

    private static T Get<T>() => AppContext.Resolve<T>();

    /// <summary>The median says nothing of the frames in which it chooses where to go.</summary>
    private void WatchRounds()
    {
        var times = new double[Minutes * 60 * 50];
        for (var frame = 0; frame < times.Length; frame++)
        {
            _host.Frame();
            var start = Stopwatch.GetTimestamp();
            _mind.Tick();
            times[frame] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        Console.WriteLine($"// {Minutes} minutes of rounds: median {times[times.Length / 2]:0.0000} ms, 999 of 1000 below {times[times.Length / 1000 * 999]:0.000} ms, worst {times[^1]:0.000} ms");
    }

    private void Until(Func<bool> done)
    {
        // Loading goes on beside the frames.
        var time = Stopwatch.StartNew();
        while (!_host.RunUntil(done))
            if (time.Elapsed.TotalMinutes > 2)
                throw new InvalidOperationException("The night does not begin");
    }
}
