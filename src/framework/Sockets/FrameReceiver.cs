using System.Net.Sockets;
using Vantor.Qor.Client.Util;

namespace Vantor.Qor.Client;

/// <summary>Cuts the received stream into frames. One buffer serves the whole connection and grows to fit its longest frame.</summary>
internal sealed class FrameReceiver(Action<ByteBuffer> onFrame)
{
    private const int HeaderLength = 4;
    private const int MostFrameLength = 16 << 20;

    private readonly ByteBuffer _buffer = new();

    /// <summary>The room for the next received bytes.</summary>
    public Memory<byte> Free => _buffer.InternalBuffer.AsMemory(_buffer.Length, _buffer.Capacity - _buffer.Length);

    /// <summary>Takes in the bytes that were received into <see cref="Free"/>, and hands out every complete frame.</summary>
    public void Received(int count)
    {
        _buffer.Length += count;
        var pending = 0;
        while (_buffer.AvailableBytes >= HeaderLength)
        {
            var length = _buffer.ReadInt32();
            if (length is < 0 or > MostFrameLength) throw new SocketException((int)SocketError.ConnectionAborted);
            if (_buffer.AvailableBytes < length)
            {
                _buffer.Position -= HeaderLength;
                pending = length;
                break;
            }
            onFrame(new ByteBuffer(_buffer.InternalBuffer, _buffer.Position, length));
            _buffer.SkipBytes(length);
        }
        _buffer.MoveLeftRemaining();
        var needed = HeaderLength + pending;
        if (pending > 0 && _buffer.Capacity < needed) _buffer.Expand(_buffer.Capacity * (needed / _buffer.Capacity + 1));
    }
}
