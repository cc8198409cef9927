using System.Net;

namespace Engine;

/// <summary>How requests leave the program; tests put a handler of their own here.</summary>
public static class Web
{
    private static HttpClient? _client;
    private static HttpMessageHandler? _handler;

    public static HttpMessageHandler? Handler
    {
        get => _handler;
        set
        {
            _handler = value;
            _client = null;
        }
    }

    /// <summary>Shared by all requests, so nobody disposes it. Each call has a time-out of its own.</summary>
    public static HttpClient Client => _client ??= new HttpClient(_handler ?? new SocketsHttpHandler { Proxy = new SystemProxy() }, disposeHandler: false)
    {
        Timeout = System.Threading.Timeout.InfiniteTimeSpan,
    };

    /// <summary>The proxy that the system names. It can't reach the game's own server, which runs on this machine.</summary>
    private sealed class SystemProxy : IWebProxy
    {
        public ICredentials? Credentials
        {
            get => HttpClient.DefaultProxy.Credentials;
            set => HttpClient.DefaultProxy.Credentials = value;
        }

        public Uri? GetProxy(Uri destination) => IsBypassed(destination) ? null : HttpClient.DefaultProxy.GetProxy(destination);

        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }
}
