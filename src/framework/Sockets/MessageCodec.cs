/*
 * Encode writes a message, compresses it if it is long enough, sums the bytes and puts length and
 * header in front. Decode gets a frame without its length, checks the sum, inflates the payload
 * and has the message named by its first byte read the rest. Outgoing messages carry a running
 * number, which ResetCounter starts again for a new connection. Failures in either direction come
 * out as an ArgumentException with the cause inside.
 */
using Vantor.Qor.Client.Util;

namespace Vantor.Qor.Client.Io;

/// <summary>Turns a client message into a frame, and the body of a received frame into a server message.</summary>
public sealed class MessageCodec(long minSizeToCompress)
{
    private const uint Seed = 0xFFFFFFFF;
    private static readonly uint[] _crcTable = Crc32.InitializeTable(0xEDB88320);

    private readonly long _minSizeToCompress = minSizeToCompress;
    private int _counter;

    /// <summary>While the answer to a login is awaited, no error text may quote a frame: it could hold the reconnect key.</summary>
    internal volatile bool LoginPending;

    /// <summary>
    /// The number is raised before use, so the next ordered message gets 1.
    /// </summary>
    public void ResetCounter() => Interlocked.Exchange(ref _counter, 0);

    public ByteBuffer Encode(ClientMessage message)
    {
        try
        {
            var payload = new ByteBuffer();
            message.WriteOutput(new MessageOutput(payload));
            var header = new OutcomeMessageHeader();
            // Messages outside the order keep the header's default of 0 and use up no number.
            if (message is not INotOrderedMessage) header.Counter = Interlocked.Increment(ref _counter);
            payload.Position = 0;
            var compression = payload.Length >= _minSizeToCompress ? MessageCompressorType.DEFLATE : MessageCompressorType.NONE;
            payload = compression.GetMessageCompressor().Compress(payload);
            header.Compression = compression.GetValue();
            // The sum covers the bytes as they travel, after compression, so a receiver can check
            // them before inflating.
            header.Checksum = Checksum(payload.InternalBuffer, 0, payload.Length);

            var frame = new ByteBuffer();
            // The length leaves out its own four bytes: a payload of 20 bytes gives 29 here and a
            // frame of 33.
            frame.WriteUInt32((uint)(payload.Length + OutcomeMessageHeader.Size));
            header.Write(frame);
            frame.WriteBytes(payload.InternalBuffer, 0, payload.Length);
            return frame;
        }
        catch (Exception error)
        {
            throw new ArgumentException($"failed message Encode: {message.GetType().FullName}", error);
        }
    }

    public ServerMessage Decode(ByteBuffer body)
    {
        var code = -1;
        try
        {
            var header = new IncomeMessageHeader();
            header.Read(body);
            // Peeks at the message code without moving the cursor, so the catch block can
            // recognize a login answer even when the checksum is wrong. In a compressed payload
            // the code can't be read yet.
            if (header.Compression == 0 && body.AvailableBytes > 0) code = body.InternalBuffer[body.Offset + body.Position];
            // The frame is a window into the receive buffer, so its Offset has to be added to
            // reach the right bytes.
            var checksum = Checksum(body.InternalBuffer, body.Offset + body.Position, body.AvailableBytes);
            if (checksum != header.Checksum) throw new ArgumentException($"invalid crc32, calculated: {checksum}, received: {header.Checksum}");
            var payload = MessageCompressorTypeExtension.ValueOf(header.Compression).GetMessageCompressor().Decompress(body);
            code = payload.ReadByte();
            return ReadMessage(code, payload);
        }
        catch (Exception error)
        {
            // The code covers a login answer that arrives while no login is pending; it stays -1
            // as long as the message type is unknown.
            var secret = LoginPending || code == ServerMessageType.LOGIN_SUCCESS;
            throw new ArgumentException($"failed to Decode: {(secret ? "***" : Quote(body))}", error);
        }
    }

    private static ServerMessage ReadMessage(int code, ByteBuffer payload)
    {
        var message = ServerMessageType.Create(code);
        try
        {
            message.ReadInput(new MessageInput(payload));
            // Reading past the end would take bytes of other frames, which lie behind this one in the receive buffer.
            if (payload.AvailableBytes < 0) throw new ArgumentException("the message is longer than its frame");
            return message;
        }
        catch (Exception error)
        {
            throw new ArgumentException($"failed message Decode: {message.GetType().FullName}", error);
        }
    }

    /// <summary>
    /// Starts from all ones and inverts at the end, as common CRC-32 does; Crc32 leaves both to its
    /// caller.
    /// </summary>
    private static uint Checksum(byte[] bytes, int start, int count) => ~Crc32.CalculateHash(_crcTable, Seed, bytes, start, count);

    private static string Quote(ByteBuffer body)
    {
        var hex = body.ToString();
        // Longer text is cut to its first and last 20 characters, 43 with the dots.
        return hex.Length > 100 ? $"{hex[..20]}...{hex[^20..]}" : hex;
    }
}
