/*
 * Measures creating a snapshot of a running game, serializing it, and resuming from it. Play
 * starts a local server and the game, begins a session and takes one snapshot, which Write and
 * Resume then use again and again, so their input stays the same. Until drives the game by making
 * frames, as nothing else advances it.
 */
using BenchmarkDotNet.Attributes;
using GameServer;

namespace Benchmarks.Snapshot;

/// <summary>Saving and resuming a game in the real house, without a window.</summary>
[MemoryDiagnoser]
public class SavedGameBenchmarks
{
    private LocalGameServer _server = null!;
    private EngineHost _host = null!;
    private GameSnapshot _game = null!;
    /// <summary>
    /// Counts STARTED events. A count rather than a flag lets each Resume wait for its own start
    /// without resetting anything.
    /// </summary>
    private int _days;

    [GlobalSetup]
    public void Play()
    {
        var folder = Directory.CreateTempSubdirectory("saved-game").FullName;
        _server = Task.Run(() => LocalGameServer.StartAsync(new ServerOptions { DataFolder = Path.Combine(folder, "server"), Port = 0 })).Result;
        LocalConfigBootstrap.Complete = text => _server.Secrets.Fill(text, _server.Address);
        _host = new EngineHost(new HostOptions { Level = HouseRules.Level, DataFolder = Path.Combine(folder, "game"), ContentFolder = ContentFolder.Find(), Seed = 1 });
        Scenes.Load(GameApplication.SCENE_NAME);
        // The application object may not exist yet in the first frames, so a missing instance
        // counts as not ready.
        Until(() => GameApplication.Instance.OrNull()?.FiltersInited == true);
        Get<IterationService>().AddListener<IterationEvent>(IterationEvent.STARTED, _ => _days++);
        var free = false;
        Get<IterationService>().AddListener<IterationEvent>(IterationEvent.START_COMPLETED, _ => free = true);
        Get<SessionService>().CreateSession(Get<SessionBuilder>().Build(new GameSettings { LevelDifficulty = LevelDifficulty.NORMAL }));
        // The snapshot is taken only after the start is complete, so it holds a game in progress.
        Until(() => free);
        _game = Create();
        Get<SnapshotRepository>().Set(_game);
        Console.WriteLine($"// {_game.HouseSnapshot.ObjectSnapshots.Count} things, {Write().Length >> 10} KB");
    }

    [GlobalCleanup]
    public void Close()
    {
        _host.Dispose();
        Task.Run(_server.StopAsync).Wait();
    }

    [Benchmark, Limit(5)]
    public GameSnapshot Create() => Get<NoxelSnapshotService>().CreateSnapshot();

    /// <summary>Without a limit, since the game does this on a thread of its own.</summary>
    [Benchmark]
    public byte[] Write() => TransferObjectSerializer.SerializeObject(_game);

    /// <summary>From the click on "Continue" until the loading picture disappears.</summary>
    [Benchmark, Limit(2000)]
    public void Resume()
    {
        // Remembered before the snapshot is applied, so a start that happens during ApplySnapshot
        // also ends the wait.
        var day = _days;
        Get<NoxelSnapshotService>().ApplySnapshot(_game).Done();
        Until(() => _days > day);
    }

    private static T Get<T>() => IoC.AppContext.Resolve<T>();

    private void Until(Func<bool> done)
    {
        // Throws when RunUntil gives up at its limit of 1000, so that a stuck game fails the
        // benchmark and does not yield a false time.
        if (!_host.RunUntil(done, 1000)) throw new TimeoutException("The game does not get there");
    }
}
