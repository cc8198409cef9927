/*
 * Start creates the first server through Restart, which stops a running one and starts another on
 * the same folder and Clock, so stored data and passed time carry over. A client takes the address
 * and device secret of the server running at that moment, so tests ask for a new client after a
 * restart.
 */
namespace GameServer.Tests;

/// <summary>A server of its own for one test, with a clock that the test moves.</summary>
internal sealed class TestServer : IAsyncDisposable
{
    private readonly TestFolder _folder = new();
    private readonly List<GameClient> _clients = [];
    private LocalGameServer? _running;

    public Clock Clock { get; } = new();

    public string Folder => _folder.Path;

    public LocalGameServer Running => _running!;

    public static async Task<TestServer> Start(Func<ServerOptions, ServerOptions>? change = null)
    {
        var server = new TestServer();
        await server.Restart(change);
        return server;
    }

    public async Task Restart(Func<ServerOptions, ServerOptions>? change = null)
    {
        // A test may have stopped this server already to touch its files, so stopping twice must
        // work.
        if (_running != null)
            await _running.StopAsync();
        var options = new ServerOptions { DataFolder = Folder, Port = 0, Clock = Clock };
        _running = await LocalGameServer.StartAsync(change?.Invoke(options) ?? options);
    }

    public GameClient Client(string device = "device-1")
    {
        var client = new GameClient(Running.Address, Running.Secrets.DeviceSecret, device);
        _clients.Add(client);
        return client;
    }

    public Task<GameClient> Player(string device = "device-1") => Client(device).Register();

    public async ValueTask DisposeAsync()
    {
        _clients.ForEach(client => client.Dispose());
        // The server stops first, since it still uses the folder.
        await Running.StopAsync();
        _folder.Dispose();
    }
}
