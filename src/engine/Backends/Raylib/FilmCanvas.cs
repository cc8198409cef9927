using Raylib_cs;

namespace Engine;

/// <summary>The intermediate pictures from which a camera's finished one is made.</summary>
/// <param name="scale">Pixels of <see cref="Light"/> for each of the finished picture's, along one side.</param>
/// <param name="frugal">Makes <see cref="Film"/> as small as <see cref="Light"/>; only the last pass draws the finished picture's size.</param>
internal sealed class FilmCanvas(int width, int height, float scale = 1, bool frugal = false) : IDisposable
{
    private const int HaloShare = 4;

    public int Width => width;
    public int Height => height;
    public float Scale => scale;

    /// <summary>The frame in which a camera last drew into these pictures.</summary>
    public int LastUse { get; set; }

    public GpuTarget Light { get; } = Large(width, height, scale, PixelFormat.UncompressedR16G16B16A16, true);
    public GpuTarget HaloWide { get; } = Small(width, height, frugal ? scale : 1);
    public GpuTarget Halo { get; } = Small(width, height, frugal ? scale : 1);
    public GpuTarget Film { get; } = Large(width, height, frugal ? scale : 1, PixelFormat.UncompressedR8G8B8A8, false);

    public void Dispose()
    {
        foreach (var target in new[] { Light, HaloWide, Halo, Film }) target.Dispose();
    }

    private static GpuTarget Large(int width, int height, float scale, PixelFormat format, bool depth) =>
        new((int)MathF.Ceiling(width * scale), (int)MathF.Ceiling(height * scale), format, depth);

    private static GpuTarget Small(int width, int height, float scale) => new(
        Math.Max(1, (int)(width * scale) / HaloShare), Math.Max(1, (int)(height * scale) / HaloShare), PixelFormat.UncompressedR16G16B16A16, false);
}
