namespace Vantor.Qor.Client;

/// <summary>Tells when an attempt to connect takes too long. Disposing it ends the limit.</summary>
internal sealed class ConnectTimer(long timeout, bool reconnect) : IDisposable
{
    private long _begin = Environment.TickCount64;

    public bool Reconnect { get; } = reconnect;

    public bool IsTimeout() => Interlocked.Read(ref _begin) is var begin and not 0 && Environment.TickCount64 - begin >= timeout;

    public void Dispose() => Interlocked.Exchange(ref _begin, 0);
}
