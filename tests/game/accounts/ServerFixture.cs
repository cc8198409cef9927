using Framework.Tests;
using GameServer;

namespace Noxel.Tests.Game.Accounts;

/// <summary>The game's services, connected to a real game server. Each test has a device and a server of its own.</summary>
public abstract class ServerFixture : HostFixture
{
    protected string ServerFolder { get; } = Directory.CreateTempSubdirectory("game-server-").FullName;
    private bool _stopped;

    /// <param name="startTime">Where the clocks of device and server begin. They then move only with the test's frames.</param>
    protected ServerFixture(bool devAccounts = false, StoreMode store = StoreMode.Off, AdvertMode adverts = AdvertMode.Off, DateTime? startTime = null) : base(startTime)
    {
        Server = Task.Run(() => LocalGameServer.StartAsync(new ServerOptions { DataFolder = ServerFolder, Port = 0, DevAccounts = devAccounts, Store = store, Adverts = adverts, Clock = startTime == null ? TimeProvider.System : new FrameTime() })).Result;
        LocalConfigBootstrap.Complete = text => Server.Secrets.Fill(text, Server.Address);
        new LocalConfigBootstrap().StartLoading(() => { }, () => Assert.Fail("No local configuration"));
        Config.Init(LoadRemote());
        Log = new LogCapture();
        Configure(Container);
    }

    protected override string ContentFolder => "content";
    protected LocalGameServer Server { get; }

    /// <summary>What was logged since the configuration was read.</summary>
    protected LogCapture Log { get; }
    protected ApiClient Api => Get<ApiClient>();
    protected NoxelAuthService Auth => Get<NoxelAuthService>();

    /// <summary>Lets a test change the configuration that the server sends.</summary>
    protected virtual string Remote(string text) => text;

    protected static T Get<T>() => AppContext.Resolve<T>();

    /// <summary>Waits for the promise. Returns its error, or null when it was resolved.</summary>
    protected Exception? Outcome(IPromise promise) => Wait(promise.Then(() => true)).Error;

    /// <summary>Ends the game at once, as if it were killed, and starts it again on the same device.</summary>
    protected void BeginAnew()
    {
        var old = AppContext.Container!.Object;
        AppContext.Clear();
        EngineObject.DestroyNow(old);
        AppContext.Container = new SceneObject("_app_").Add<IoCContainer>();
        Configure(AppContext.Container);
    }

    protected void SignIn() => Assert.Null(Outcome(Auth.Login()));

    protected void StopServer()
    {
        if (!_stopped) Task.Run(Server.StopAsync).Wait();
        _stopped = true;
    }

    public override void Dispose()
    {
        StopServer();
        Log.Dispose();
        LocalConfigBootstrap.Complete = text => text;
        base.Dispose();
        Directory.Delete(ServerFolder, recursive: true);
        GC.SuppressFinalize(this);
    }

    private static void Configure(IoCContainer container)
    {
        IoCFilter.Configure(container);
        Get<ApiClient>().Init(Config.ApiUrl, Get<NoxelTokenResolver>());
        Get<NoxelAuthService>().Configure(Config.AuthConfiguration);
    }

    private sealed class FrameTime : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => Clock.UtcNow;
    }

    private Configuration LoadRemote()
    {
        using var http = new HttpClient();
        var configuration = new Configuration();
        configuration.LoadXml(XmlUtils.Parse(Remote(http.GetStringAsync(Config.BaseUrl).Result)));
        return configuration;
    }
}
