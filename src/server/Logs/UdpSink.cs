using System.Net;
using System.Net.Sockets;
using System.Text;

namespace GameServer;

/// <summary>Appends each datagram that is valid UTF-8 to a file. Collects nothing if another program uses the port.</summary>
internal sealed class UdpSink : IDisposable
{
    private static readonly UTF8Encoding _strict = new(false, throwOnInvalidBytes: true);

    private readonly UdpClient _socket = new(AddressFamily.InterNetwork);
    private readonly RollingFile _file;
    private readonly Task _listening;

    public UdpSink(int port, string path, ServerLog log)
    {
        _file = new RollingFile(path, 10 << 20);
        try
        {
            _socket.Client.Bind(new IPEndPoint(IPAddress.Loopback, port));
            _listening = Listen();
        }
        catch (SocketException)
        {
            log.Note($"UDP port {port} is taken: nothing is collected there");
            _listening = Task.CompletedTask;
        }
    }

    public int Port => ((IPEndPoint)_socket.Client.LocalEndPoint!).Port;

    public void Dispose()
    {
        _socket.Dispose();
        _listening.Wait();
        _file.Dispose();
    }

    private async Task Listen()
    {
        while (true)
        {
            try
            {
                var datagram = await _socket.ReceiveAsync().ConfigureAwait(false);
                _file.Line(_strict.GetString(datagram.Buffer).TrimEnd('\n'));
            }
            catch (DecoderFallbackException)
            {
                // The game sends only UTF-8, so this came from another program.
            }
            catch (Exception e) when (e is ObjectDisposedException or SocketException { SocketErrorCode: SocketError.OperationAborted })
            {
                return;
            }
            catch (SocketException)
            {
                // The sender of an earlier datagram is gone; other senders may still be there.
            }
        }
    }
}
