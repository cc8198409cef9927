/*
 * Plays the server end of a TCP connection on loopback, so that a client under test talks to a
 * real socket. The constructor listens on a port that the system picks; Accept must then take the
 * client before anything is sent or received. Outgoing frames are built by Frame as a length, a
 * checksum, a compression byte and the payload, while incoming ones carry a counter as well,
 * between checksum and compression byte.
 */
using System.Net.Sockets;
using System.Net;
using Vantor.Qor.Client.Util;

namespace Noxel.Tests.Snapshot;

/// <summary>The server's side of one connection, on which the test can send any bytes.</summary>
internal sealed class SocketPeer : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private TcpClient? _connection;

    public SocketPeer()
    {
        _listener.Start();
        Port = ((IPEndPoint)_listener.LocalEndpoint).Port;
    }

    public int Port { get; }

    public void Accept()
    {
        // A second Accept drops the earlier connection, so one peer can serve a client that
        // connects again.
        _connection?.Dispose();
        _connection = _listener.AcceptTcpClientAsync().WaitAsync(TimeSpan.FromSeconds(60)).Result;
        _connection.ReceiveTimeout = 60_000;
    }

    /// <summary>The next frame that isn't a ping: its counter, whether it was compressed, and its payload.</summary>
    public (int Counter, bool Compressed, ByteBuffer Payload) Receive()
    {
        while (true)
        {
            var length = new ByteBuffer(Take(4)).ReadInt32();
            var frame = new ByteBuffer(Take(length));
            var checksum = frame.ReadUInt32();
            var (counter, compression) = (frame.ReadInt32(), frame.ReadByte());
            // The checksum covers the payload as it was sent, still compressed, but not the
            // counter or the compression byte.
            Assert.Equal(checksum, Checksum(frame.InternalBuffer.AsSpan(frame.Position).ToArray()));
            var payload = MessageCompressorTypeExtension.ValueOf(compression).GetMessageCompressor().Decompress(frame);
            if (payload.InternalBuffer[payload.Offset + payload.Position] != 8) return (counter, compression == 1, payload);
        }
    }

    public void Send(Action<MessageOutput> write, bool compress = false, bool damage = false, int piece = int.MaxValue)
    {
        // With the default piece size the frame is one chunk. Smaller pieces go out 5 ms apart, so
        // that the client has to join a frame from partial reads.
        foreach (var part in Frame(write, compress, damage).Chunk(piece))
        {
            SendRaw(part);
            if (piece < int.MaxValue) Thread.Sleep(5);
        }
    }

    /// <summary>Several frames that arrive in one go.</summary>
    public void SendTogether(params Action<MessageOutput>[] messages) => SendRaw([.. messages.SelectMany(write => Frame(write))]);

    public void SendRaw(params byte[] bytes) => _connection!.GetStream().Write(bytes);

    public void LogIn() => Send(output =>
    {
        output.WriteByte(1);
        output.WriteUtf("u7");
        output.WriteObject("welcome");
        output.WriteUtf("the-reconnect-key");
    });

    public void Hang() => _connection!.Dispose();

    public void Dispose()
    {
        _connection?.Dispose();
        _listener.Dispose();
    }

    private static byte[] Frame(Action<MessageOutput> write, bool compress = false, bool damage = false)
    {
        var payload = new ByteBuffer();
        write(new MessageOutput(payload));
        payload.Position = 0;
        if (compress) payload = new DeflateMessageCompressor().Compress(payload);
        var frame = new ByteBuffer();
        // The length counts what follows it: 4 bytes of checksum, 1 of compression and the
        // payload. A payload of 10 bytes gives 15.
        frame.WriteInt32(payload.Length + 5);
        frame.WriteUInt32(Checksum(payload.ToArray()) + (damage ? 1u : 0));
        frame.WriteByte(compress ? (byte)1 : (byte)0);
        frame.WriteBytes(payload.ToArray());
        return frame.ToArray();
    }

    private static uint Checksum(byte[] bytes) =>
        ~Crc32.CalculateHash(Crc32.InitializeTable(0xEDB88320), 0xFFFFFFFF, bytes, 0, bytes.Length);

    private byte[] Take(int count)
    {
        var bytes = new byte[count];
        // Blocks until the whole count is there, and throws if the client closes first or the
        // receive timeout set in Accept runs out.
        _connection!.GetStream().ReadExactly(bytes);
        return bytes;
    }
}
