/*
 * Links the compression byte of a frame header to the code that handles it: ValueOf turns a
 * received byte into a type, GetMessageCompressor gives the compressor for a type, and GetValue
 * gives the byte to send.
 */
using Vantor.Qor.Client.Util;

namespace Vantor.Qor.Client.Io.Compress;

public interface IMessageCompressor
{
    ByteBuffer Compress(ByteBuffer buffer);
    ByteBuffer Decompress(ByteBuffer buffer);
}

public enum MessageCompressorType : byte
{
    NONE = 0,
    DEFLATE = 1,
}

public static class MessageCompressorTypeExtension
{
    public static byte GetValue(this MessageCompressorType type) => (byte)type;

    /// <summary>
    /// The bound has to grow with the enum: 0 and 1 pass, while 2 is refused here, before a
    /// compressor is chosen.
    /// </summary>
    public static MessageCompressorType ValueOf(byte value) =>
        value <= 1 ? (MessageCompressorType)value : throw new ArgumentException($"Unsupported compressor type: {value}");

    public static IMessageCompressor GetMessageCompressor(this MessageCompressorType type) =>
        type == MessageCompressorType.DEFLATE ? new DeflateMessageCompressor() : new NoneMessageCompressor();
}

public sealed class NoneMessageCompressor : IMessageCompressor
{
    public ByteBuffer Compress(ByteBuffer buffer) => buffer;
    public ByteBuffer Decompress(ByteBuffer buffer) => buffer;
}
