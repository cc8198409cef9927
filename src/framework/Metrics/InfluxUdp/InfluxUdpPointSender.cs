/*
 * Formats each point with InfluxSyntax and sends it over one IPv4 UDP socket, kept until Dispose.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Ovrin.Sender.InfluxUdp;

/// <summary>One datagram for each point. A point that can't be sent is lost.</summary>
public sealed class InfluxUdpPointSender(string host, int port) : IPointSender, IDisposable
{
    /// <summary>
    /// Looked up once, on construction, so a failure reaches whoever builds the sender.
    /// </summary>
    private readonly IPEndPoint _endPoint = NetUtils.FindEndPoint(host, port);
    private readonly Socket _socket = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);

    public void Send(Point point)
    {
        try
        {
            // Formatting is inside the try block too, so a failure there is logged and doesn't
            // reach the game code.
            _socket.SendTo(Encoding.UTF8.GetBytes(InfluxSyntax.Format(point)), _endPoint);
        }
        catch (Exception error)
        {
            Log.Error($"A metrics point was not sent: {error.Message}");
        }
    }

    public void Dispose() => _socket.Dispose();
}
