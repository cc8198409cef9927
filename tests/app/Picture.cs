namespace Noxel.Program.Tests;

/// <summary>What the window showed; places in pixels from the bottom left.</summary>
public sealed class Picture(Texture texture)
{
    public int Width => texture.Width;
    public int Height => texture.Height;

    public (int R, int G, int B) At(int x, int y)
    {
        var place = ((texture.Height - 1 - y) * texture.Width + x) * 4;
        return (texture.Pixels[place], texture.Pixels[place + 1], texture.Pixels[place + 2]);
    }

    /// <summary>Mean brightness of a part, from 0 to 255.</summary>
    public double Brightness(int x, int y, int width, int height) =>
        Each(x, y, width, height).Average(pixel => (pixel.R + pixel.G + pixel.B) / 3.0);

    /// <summary>Share of nearly white pixels in a part.</summary>
    public double White(int x, int y, int width, int height) =>
        Each(x, y, width, height).Average(pixel => Math.Min(pixel.R, Math.Min(pixel.G, pixel.B)) > 230 ? 1.0 : 0);

    private IEnumerable<(int R, int G, int B)> Each(int x, int y, int width, int height)
    {
        for (var i = 0; i < width * height; i++) yield return At(x + i % width, y + i / width);
    }
}
