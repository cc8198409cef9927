using Engine;
using Framework.Tests;
using GameServer;
using Noxel.Auth;
using Noxel.Filter;
using WebApi;
using ZelkCommons.Configurations;
using ZelkCommons.Util;

namespace Noxel.Tests.Accounts;

/// <summary>The game's services on a device of its own, with a real game server beside them.</summary>
public abstract class ServerFixture : HostFixture
{
    private readonly string _serverFolder = Directory.CreateTempSubdirectory("game-server-").FullName;
    private bool _stopped;

    protected ServerFixture(bool devAccounts = false)
    {
        Server = Task.Run(() => LocalGameServer.StartAsync(new ServerOptions { DataFolder = _serverFolder, Port = 0, DevAccounts = devAccounts })).Result;
        LocalConfigBootstrap.Complete = text => Server.Secrets.Fill(text, Server.Address);
        new LocalConfigBootstrap().StartLoading(() => { }, () => Assert.Fail("No local configuration"));
        Config.Init(LoadRemote());
        Log = new LogCapture();
        IoCFilter.Configure(Container);
        Api.Init(Config.ApiUrl, Get<NoxelTokenResolver>());
        Auth.Configure(Config.AuthConfiguration);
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
        Directory.Delete(_serverFolder, recursive: true);
        GC.SuppressFinalize(this);
    }

    private Configuration LoadRemote()
    {
        using var http = new HttpClient();
        var configuration = new Configuration();
        configuration.LoadXml(XmlUtils.Parse(Remote(http.GetStringAsync(Config.BaseUrl).Result)));
        return configuration;
    }
}
