/*
 * Leaves payloads as they are: both directions return the buffer they were given.
 */
using Vantor.Qor.Client.Util;

namespace Vantor.Qor.Client.Io.Compress;

public sealed class NoneMessageCompressor : IMessageCompressor
{
    public ByteBuffer Compress(ByteBuffer buffer) => buffer;
    public ByteBuffer Decompress(ByteBuffer buffer) => buffer;
}
