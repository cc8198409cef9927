using System.Net;

namespace Engine;

/// <summary>The connection for all web requests. Tests replace its handler.</summary>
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

    /// <summary>Shared by all requests, so it must not be disposed. Each call has its own time-out.</summary>
    public static HttpClient Client => _client ??= new HttpClient(_handler ?? new SocketsHttpHandler { Proxy = new SystemProxy() }, disposeHandler: false)
    {
        Timeout = System.Threading.Timeout.InfiniteTimeSpan,
    };

    /// <summary>The system's proxy, except for the game's own server: it runs on this machine, where a proxy can't reach it.</summary>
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
