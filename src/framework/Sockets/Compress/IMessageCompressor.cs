using Vantor.Qor.Client.Util;

namespace Vantor.Qor.Client.Io.Compress;

public interface IMessageCompressor
{
    ByteBuffer Compress(ByteBuffer buffer);
    ByteBuffer Decompress(ByteBuffer buffer);
}
