/*
 * Runs the whole game on an engine host without a window, with a server of its own. Both keep
 * their data in one temporary folder. The constructor starts the server, then the host, then the
 * first scene, and Dispose takes them down before it deletes the folder.
 */
using Engine;
using GameServer;

namespace Noxel.Tests.Shell;

/// <summary>The whole game without a window, against a real server on this machine.</summary>
public sealed class GameRun : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("start-test").FullName;
    private readonly EngineHost _host;

    public GameRun()
    {
        // Port 0 lets the system pick a free port, so the address is known only once the server
        // runs.
        Server = LocalGameServer.StartAsync(new ServerOptions { DataFolder = Path.Combine(_folder, "server"), Port = 0 }).GetAwaiter().GetResult();
        // Must be set before the scene loads, as the start reads the completed configuration.
        LocalConfigBootstrap.Complete = text => Server.Secrets.Fill(text, Server.Address);
        _host = new EngineHost(new HostOptions { DataFolder = Path.Combine(_folder, "game"), ContentFolder = "content", Seed = 1 });
        Scenes.Load(GameApplication.SCENE_NAME);
    }

    public LocalGameServer Server { get; }

    public bool Until(Func<bool> done) => _host.RunUntil(done);

    public void Dispose()
    {
        _host.Dispose();
        AppContext.Clear();
        Server.StopAsync().GetAwaiter().GetResult();
        // The hook is static, so it gets back a function that changes nothing. Otherwise it would
        // hold on to the stopped server.
        LocalConfigBootstrap.Complete = static text => text;
        Directory.Delete(_folder, recursive: true);
    }
}
