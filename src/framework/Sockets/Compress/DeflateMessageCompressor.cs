/*
 * Compresses payloads as raw deflate data and inflates received ones, each time into a new buffer.
 * Both directions work in memory, and a limit applies to inflating alone.
 */
using System.IO.Compression;
using Vantor.Qor.Client.Util;

namespace Vantor.Qor.Client.Io.Compress;

public sealed class DeflateMessageCompressor : IMessageCompressor
{
    // A few compressed bytes can stand for gigabytes, so the result is limited.
    private const int MostInflated = 16 << 20;

    public ByteBuffer Compress(ByteBuffer buffer)
    {
        using var result = new MemoryStream();
        // The deflate stream has to be disposed before ToArray, because that writes its last
        // block; leaveOpen keeps the result stream usable afterwards.
        using (var deflate = new DeflateStream(result, CompressionLevel.Optimal, leaveOpen: true)) buffer.GetStream().CopyTo(deflate);
        return new ByteBuffer(result.ToArray());
    }

    public ByteBuffer Decompress(ByteBuffer buffer)
    {
        using var inflate = new DeflateStream(buffer.GetStream(), CompressionMode.Decompress);
        using var result = new MemoryStream();
        var piece = new byte[8192];
        for (int read; (read = inflate.Read(piece)) > 0;)
        {
            // Tested before the write, so the result can't grow past the limit; exactly 16,777,216
            // bytes still pass.
            if (result.Length + read > MostInflated) throw new InvalidDataException($"payload inflates to more than {MostInflated} bytes");
            result.Write(piece, 0, read);
        }
        return new ByteBuffer(result.ToArray());
    }
}
