using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// A picture followed by its mipmaps, four bytes a pixel. It lies outside the garbage collector's memory, since it is only
/// needed until the graphics card has it.
/// </summary>
internal sealed unsafe class PictureLevels : IDisposable
{
    private const uint EvenBytes = 0x00FF00FF;

    private readonly int _length;
    private uint* _pixels;

    public PictureLevels(int width, int height)
    {
        (Width, Height, Count) = (width, height, 1);
        _length = width * height;
        for (var (w, h) = (width, height); w > 1 || h > 1; Count++)
        {
            (w, h) = (Half(w), Half(h));
            _length += w * h;
        }
        _pixels = (uint*)NativeMemory.Alloc((nuint)_length, sizeof(uint));
    }

    // When the player leaves a level that is still loading, nobody takes its last pictures and disposes of them.
    ~PictureLevels() => Dispose();

    public int Width { get; }
    public int Height { get; }

    /// <summary>Number of sizes, that of the picture itself included.</summary>
    public int Count { get; }
    public Span<uint> Pixels => new(_pixels, _length);

    /// <summary>Makes each mipmap from the next larger one.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Shrink()
    {
        var from = _pixels;
        var (width, height) = (Width, Height);
        for (var level = 1; level < Count; level++)
        {
            var to = from + width * height;
            var (w, h) = (Half(width), Half(height));
            for (var y = 0; y < h; y++)
            {
                var upper = from + y * 2 * width;
                var lower = from + Math.Min(y * 2 + 1, height - 1) * width;
                for (var x = 0; x < w; x++)
                {
                    var (left, right) = (x * 2, Math.Min(x * 2 + 1, width - 1));
                    to[y * w + x] = Mix(upper[left], upper[right], lower[left], lower[right]);
                }
            }
            from = to;
            (width, height) = (w, h);
        }
    }

    public void Dispose()
    {
        NativeMemory.Free(_pixels);
        _pixels = null;
        GC.SuppressFinalize(this);
    }

    private static int Half(int size) => Math.Max(1, size / 2);

    /// <summary>The mean of four pixels. Two of their four bytes are added at a time; each has a free byte above it for the carry.</summary>
    private static uint Mix(uint a, uint b, uint c, uint d)
    {
        var even = (a & EvenBytes) + (b & EvenBytes) + (c & EvenBytes) + (d & EvenBytes) + 0x00020002;
        var odd = (a >> 8 & EvenBytes) + (b >> 8 & EvenBytes) + (c >> 8 & EvenBytes) + (d >> 8 & EvenBytes) + 0x00020002;
        return even >> 2 & EvenBytes | (odd >> 2 & EvenBytes) << 8;
    }
}
