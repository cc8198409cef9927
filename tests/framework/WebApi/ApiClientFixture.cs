/*
 * Prepares an ApiClient for tests and collects what it reports: errors, retry events and the
 * number of tokens it asked for. A test calls Serve to start a server and point the client at it;
 * the fixture itself is the client's token resolver, and its sign-in goes to that same server.
 */
namespace Framework.Tests.Api;

/// <summary>A client with a valid token, and a server whose answers come from the test.</summary>
public abstract class ApiClientFixture : HostFixture, IApiTokenResolver
{
    private readonly List<TestServer> _servers = [];

    protected ApiClientFixture()
    {
        Client = Root.Add<ApiClient>();
        Client.SetToken(new Token("first", 3600));
        Client.AddOnError(evt => Errors.Add(evt.Error));
        Client.AddOnRetry(evt => Retries.Add(evt.Retry));
    }

    protected ApiClient Client { get; }
    protected List<Exception> Errors { get; } = [];
    protected List<bool> Retries { get; } = [];
    protected int TokensResolved { get; private set; }

    /// <summary>Tokens come from the server's "auth/login", as in the game.</summary>
    public IPromise<Token> Resolve()
    {
        TokensResolved++;
        // IgnoreAuth is needed because this call fetches the token and would otherwise wait for
        // itself. Without retries a failed sign-in shows at once.
        var call = ApiRequest.Create("auth/login").AddParam("password", "hush").IgnoreAuth().MaxRetryCount(0).Build();
        return Client.Request<string>(call).Then(payload => new Token(payload, 3600));
    }

    protected TestServer Serve(Func<TestServer.Request, TestServer.Answer> answer)
    {
        var server = new TestServer(answer);
        _servers.Add(server);
        // Calling Serve again moves the same client, with its present token, to the new server.
        // Earlier servers run on until Dispose.
        Client.Init(server.Url, this);
        return server;
    }

    public override void Dispose()
    {
        foreach (var server in _servers) server.Dispose();
        base.Dispose();
        GC.SuppressFinalize(this);
    }
}
