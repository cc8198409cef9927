/*
 * Turns PNG and JPEG files into pixels of four bytes, and such pixels back into a PNG, through
 * Raylib's functions for images in memory. Read returns a managed array of the picture alone,
 * while ReadLevels keeps file and result in native memory and adds the mipmaps. Both pick the
 * decoder by the signature that PngSize checks, not by a file name. The library's buffers are
 * released here once their content has been copied.
 */
using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using DecodedImage = Raylib_cs.Image;

namespace Engine;

/// <summary>Reads and writes picture files. Works without a window.</summary>
internal static unsafe class Pictures
{
    // Otherwise the library logs each picture that it reads.
    static Pictures() => Raylib.SetTraceLogLevel(TraceLogLevel.Warning);

    public static (int Width, int Height)? PngSize(ReadOnlySpan<byte> head)
    {
        ReadOnlySpan<byte> mark = [0x89, (byte)'P', (byte)'N', (byte)'G', 0x0D, 0x0A, 0x1A, 0x0A];
        // The signature takes 8 bytes, the first chunk's length and type 8 more, so width starts
        // at byte 16 and height at 20: the first 24 bytes suffice.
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
        // Unloading got a copy of the struct, so width and height can still be read here.
        return (image.Width, image.Height, pixels);
    }

    /// <summary>Reads a picture with its mipmaps, for the graphics card. Null when the file is no picture.</summary>
    public static PictureLevels? ReadLevels(string path)
    {
        using var file = File.OpenRead(path);
        var length = (int)file.Length;
        var bytes = (byte*)NativeMemory.Alloc((nuint)length);
        DecodedImage image = default;
        try
        {
            file.ReadExactly(new Span<byte>(bytes, length));
            // Whatever lacks the PNG signature is tried as JPEG; a failed decoding shows as null
            // data below.
            fixed (byte* kind = PngSize(new ReadOnlySpan<byte>(bytes, length)) != null ? ".png\0"u8 : ".jpg\0"u8)
                image = Raylib.LoadImageFromMemory((sbyte*)kind, bytes, length);
            if (image.Data == null) return null;
            // Pixels of three bytes stay as they are, because Widen expands them while copying.
            if (image.Format != PixelFormat.UncompressedR8G8B8) Raylib.ImageFormat(ref image, PixelFormat.UncompressedR8G8B8A8);
            var levels = new PictureLevels(image.Width, image.Height);
            var count = image.Width * image.Height;
            // Only the first count pixels are the picture itself; Shrink derives the rest from
            // them and so must run afterwards.
            if (image.Format == PixelFormat.UncompressedR8G8B8) Widen((byte*)image.Data, levels.Pixels[..count]);
            else new ReadOnlySpan<uint>(image.Data, count).CopyTo(levels.Pixels);
            levels.Shrink();
            return levels;
        }
        finally
        {
            if (image.Data != null) Raylib.UnloadImage(image);
            NativeMemory.Free(bytes);
        }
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
            // The encoded file lies in the library's memory, so it is copied before MemFree.
            var bytes = new ReadOnlySpan<byte>(file, size).ToArray();
            Raylib.MemFree(file);
            return bytes;
        }
    }

    /// <summary>Adds full opacity to pixels of three bytes. The library's own conversion takes ten times as long.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Widen(byte* colors, Span<uint> pixels)
    {
        // Red ends up in the lowest byte: 1, 2, 3 becomes 0xFF030201.
        for (var i = 0; i < pixels.Length; i++, colors += 3) pixels[i] = colors[0] | (uint)colors[1] << 8 | (uint)colors[2] << 16 | 0xFF000000;
    }
}
