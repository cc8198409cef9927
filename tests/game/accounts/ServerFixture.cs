using Framework.Tests;
using GameServer;

namespace Noxel.Tests.Game.Accounts;

/// <summary>The game's services on a device of its own, with a real game server beside them.</summary>
public abstract class ServerFixture : HostFixture
{
    protected string ServerFolder { get; } = Directory.CreateTempSubdirectory("game-server-").FullName;
    private bool _stopped;

    /// <param name="startTime">From then on, device and server go by the frames of the test.</param>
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

    /// <summary>Changes what the server says of its configuration.</summary>
    protected virtual string Remote(string text) => text;

    protected static T Get<T>() => AppContext.Resolve<T>();

    /// <summary>The failure, or none.</summary>
    protected Exception? Outcome(IPromise promise) => Wait(promise.Then(() => true)).Error;

    /// <summary>The game ends in this very moment, and is started again on the same device.</summary>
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
