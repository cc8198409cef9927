/*
 * Starts a local game server and the game that uses it, then goes through the main menu into a new
 * session, so that benchmarks can make frames through Host and reach services through Get. The
 * constructor returns only once the night has begun. Dispose clears the services, then ends the
 * host, and stops the server last.
 */
using System.Diagnostics;
using GameServer;

namespace Benchmarks.Level;

/// <summary>The whole game without a window, with the player awake in the shipped house.</summary>
internal sealed class Night : IDisposable
{
    private readonly LocalGameServer _server;

    public Night()
    {
        var folder = Directory.CreateTempSubdirectory("night").FullName;
        _server = Task.Run(() => LocalGameServer.StartAsync(new ServerOptions { DataFolder = Path.Combine(folder, "server"), Port = 0 })).Result;
        // Set before the scene loads, and after the server runs: port 0 lets the system pick a
        // free port, so the address is known only then.
        LocalConfigBootstrap.Complete = text => _server.Secrets.Fill(text, _server.Address);
        Host = new EngineHost(new HostOptions { Level = HouseRules.Level, ContentFolder = ContentFolder.Find(), DataFolder = Path.Combine(folder, "game"), Seed = 1 });
        Scenes.Load(GameApplication.SCENE_NAME);
        Until(() => GameApplication.Instance?.FiltersInited == true && Scenes.FindFirst<MainMenuPanel>() != null);
        var begun = false;
        // Listens before the session is created, so that the event cannot pass unnoticed.
        Get<IterationService>().AddListener<IterationEvent>(IterationEvent.START_COMPLETED, _ => begun = true);
        Get<SessionService>().CreateSession(Get<SessionBuilder>().Build(new GameSettings { LevelDifficulty = LevelDifficulty.NORMAL }));
        Until(() => begun);
    }

    public EngineHost Host { get; }

    public static T Get<T>() => AppContext.Resolve<T>();

    public void Until(Func<bool> done)
    {
        // Loading happens on other threads, so it may need more frames than RunUntil makes.
        var time = Stopwatch.StartNew();
        // The clock is read only after a RunUntil without success, so a condition that is met late
        // still counts.
        while (!Host.RunUntil(done))
            if (time.Elapsed.TotalMinutes > 2)
                throw new InvalidOperationException("The night does not go on");
    }

    public void Dispose()
    {
        AppContext.Clear();
        Host.Dispose();
        Task.Run(_server.StopAsync).Wait();
    }
}
