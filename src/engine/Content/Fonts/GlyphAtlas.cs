using Raylib_cs;
using DecodedImage = Raylib_cs.Image;

namespace Engine;

/// <summary>
/// Draws characters at exactly the size in which they are shown, and in versions that are shifted by quarters of a pixel:
/// small text stays sharp and evenly spaced. Sizes are counted in quarters of a pixel too.
/// </summary>
internal static unsafe class GlyphAtlas
{
    public const int Quarters = 4;
    private const int PageSize = 1024;
    private const int MostPages = 8;
    // Larger letters need no shifted versions, which would take up much room.
    private const int LargestFine = 80 * Quarters;

    private static readonly Dictionary<(Font Font, char Value, int Size, int Phase), Glyph> _glyphs = [];
    private static readonly List<Texture> _pages = [];
    private static int _page = -1, _x, _y, _rowHeight;

    /// <summary>A place that is white on every page, so that surfaces without a picture can be drawn together with texts.</summary>
    public static readonly Vector2 White = new(1f / PageSize);

    /// <summary>The page that is being filled.</summary>
    public static Texture Page
    {
        get
        {
            if (_page < 0) TurnPage();
            return _pages[_page];
        }
    }

    /// <summary>Grows when all glyphs are given up and drawn again elsewhere, so that the meshes of texts must be made again.</summary>
    public static int Generation { get; private set; }

    public static Glyph Get(Font font, char value, int size, int phase)
    {
        if (size > LargestFine) phase = 0;
        var key = (font, value, size, phase);
        if (_glyphs.TryGetValue(key, out var glyph)) return glyph;
        glyph = Draw(font, value, size, phase);
        _glyphs[key] = glyph;
        return glyph;
    }

    public static bool Holds(Texture? texture) => texture != null && _pages.Contains(texture);

    private static Glyph Draw(Font font, char value, int size, int phase)
    {
        if (value <= ' ' || !font.Has(value)) return default;
        var data = font.Data;
        var fine = size > LargestFine ? 1 : Quarters;
        var height = data.Ascender - data.Descender;
        var drawnSize = Math.Max(1, (int)MathF.Round((float)size / Quarters * fine * height / data.UnitsPerEm));
        int code = value;
        GlyphInfo* info;
        fixed (byte* file = data.File)
        {
            info = Raylib.LoadFontData(file, data.File.Length, drawnSize, &code, 1, FontType.Default);
        }
        if (info == null) return default;
        // The decoder measures from the top of the line, in whole pixels.
        var baseline = (int)(data.Ascender * ((float)drawnSize / height));
        var glyph = Place(info->Image, info->OffsetX + phase, info->OffsetY - baseline, fine);
        Raylib.UnloadFontData(info, 1);
        return glyph;
    }

    /// <summary>
    /// Scales a character down from the size in which it was drawn, into a free place. Left and top are relative to the pen;
    /// y points down.
    /// </summary>
    private static Glyph Place(DecodedImage image, int left, int top, int fine)
    {
        if (image.Width == 0 || image.Height == 0 || image.Data == null) return default;
        int x0 = Floor(left, fine), y0 = Floor(top, fine);
        int width = -Floor(-(left + image.Width), fine) - x0, height = -Floor(-(top + image.Height), fine) - y0;
        if (width > PageSize - 2 || height > PageSize - 2) return default;
        var page = Reserve(width, height, out var atX, out var atY);
        var pixels = page.Pixels;
        var source = new ReadOnlySpan<byte>(image.Data, image.Width * image.Height);
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
            {
                var sum = 0;
                for (var sy = Math.Max(0, (y0 + y) * fine - top); sy < Math.Min(image.Height, (y0 + y + 1) * fine - top); sy++)
                {
                    for (var sx = Math.Max(0, (x0 + x) * fine - left); sx < Math.Min(image.Width, (x0 + x + 1) * fine - left); sx++)
                        sum += source[sy * image.Width + sx];
                }
                pixels[((atY + y) * PageSize + atX + x) * 4 + 3] = (byte)(sum / (fine * fine));
            }
        }
        page.Change();
        return new Glyph(page, new Vector2(atX, atY + height) / PageSize, new Vector2(atX + width, atY) / PageSize,
            new Vector2(x0, -(y0 + height)), new Vector2(width, height));
    }

    private static Texture Reserve(int width, int height, out int x, out int y)
    {
        if (_x + width + 1 > PageSize)
        {
            _y += _rowHeight;
            (_x, _rowHeight) = (1, 0);
        }
        if (_page < 0 || _y + height + 1 > PageSize) TurnPage();
        (x, y) = (_x, _y);
        _x += width + 1;
        _rowHeight = Math.Max(_rowHeight, height + 1);
        return _pages[_page];
    }

    /// <summary>Begins a new page. When all are full, starts again with the first one, and letters are drawn again when they are needed.</summary>
    private static void TurnPage()
    {
        (_x, _y, _rowHeight) = (3, 3, 0);
        if (++_page == MostPages)
        {
            _page = 0;
            _glyphs.Clear();
            Generation++;
        }
        if (_page == _pages.Count) _pages.Add(new Texture(PageSize, PageSize) { Name = "letters", Mipmaps = false });
        // The page is white all over and only the opacity shapes the letters, so that their edges never mix with black.
        var pixels = _pages[_page].Pixels;
        for (var i = 0; i < pixels.Length; i += 4) (pixels[i], pixels[i + 1], pixels[i + 2], pixels[i + 3]) = (255, 255, 255, 0);
        foreach (var corner in (ReadOnlySpan<int>)[0, 1, PageSize, PageSize + 1]) pixels[corner * 4 + 3] = 255;
    }

    private static int Floor(int value, int by) => (int)MathF.Floor((float)value / by);
}
