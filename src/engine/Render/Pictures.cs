using System.Buffers.Binary;
using System.Runtime.InteropServices;
using Raylib_cs;
using DecodedImage = Raylib_cs.Image;

namespace Engine;

/// <summary>Reads and writes picture files. Works without a window.</summary>
internal static unsafe class Pictures
{
    // The library tells of each file that it reads.
    static Pictures() => Raylib.SetTraceLogLevel(TraceLogLevel.Warning);

    public static (int Width, int Height)? PngSize(ReadOnlySpan<byte> head)
    {
        ReadOnlySpan<byte> mark = [0x89, (byte)'P', (byte)'N', (byte)'G', 0x0D, 0x0A, 0x1A, 0x0A];
        if (head.Length < 24 || !head.StartsWith(mark)) return null;
        return (BinaryPrimitives.ReadInt32BigEndian(head[16..]), BinaryPrimitives.ReadInt32BigEndian(head[20..]));
    }

    public static (int Width, int Height, byte[] Pixels)? Read(byte[] file)
    {
        var kind = PngSize(file) != null ? ".png" : file is [0xFF, 0xD8, ..] ? ".jpg" : null;
        if (kind == null) return null;
        var image = Raylib.LoadImageFromMemory(kind, file);
        if (image.Data == null) return null;
        Raylib.ImageFormat(ref image, PixelFormat.UncompressedR8G8B8A8);
        var pixels = new ReadOnlySpan<byte>(image.Data, image.Width * image.Height * 4).ToArray();
        Raylib.UnloadImage(image);
        return (image.Width, image.Height, pixels);
    }

    public static byte[] Png(int width, int height, byte[] pixels)
    {
        fixed (byte* data = pixels)
        {
            var image = new DecodedImage { Data = data, Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };
            var kind = Marshal.StringToCoTaskMemUTF8(".png");
            var size = 0;
            var file = Raylib.ExportImageToMemory(image, (sbyte*)kind, &size);
            Marshal.FreeCoTaskMem(kind);
            if (file == null) throw new InvalidOperationException("The picture could not be written.");
            var bytes = new ReadOnlySpan<byte>(file, size).ToArray();
            Raylib.MemFree(file);
            return bytes;
        }
    }
}
