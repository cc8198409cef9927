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

    // Each call has a time-out of its own.
    internal static HttpClient Client => _client ??= new HttpClient(_handler ?? new SocketsHttpHandler(), disposeHandler: false)
    {
        Timeout = System.Threading.Timeout.InfiniteTimeSpan,
    };
}
