/*
 * Collects host and port through chained setters, then creates the sender.
 */
namespace Ovrin.Sender.InfluxUdp;

public sealed class InfluxUdpSenderConfig : ISenderConfig
{
    private string? _host;
    private int _port;

    /// <summary>An IPv4 address or a host name.</summary>
    public InfluxUdpSenderConfig SetHost(string host)
    {
        _host = host;
        return this;
    }

    public InfluxUdpSenderConfig SetPort(int port)
    {
        _port = port;
        return this;
    }

    /// <summary>
    /// A missing host throws here, but a port that was never set is passed on as 0. Each call opens
    /// a new socket.
    /// </summary>
    public IPointSender Build() =>
        new InfluxUdpPointSender(_host ?? throw new InvalidOperationException("The metrics collector has no host"), _port);
}
