/*
 * Turns the UI batches of a frame into an RGBA byte array by filling their triangles pixel by
 * pixel. Draw clears the array and goes over the batches in order; Triangle finds the covered
 * pixels, Sample fetches the texture's colour, and Mix lays it over the old pixel through Read and
 * Write. Batches with a world matrix are measured instead of drawn. Vertices have y pointing up
 * while the rows run from the top down, so row numbers are turned round. At and Save use the last
 * picture drawn with Off and Quiet both false.
 */
using System.Drawing;

namespace Engine.Tests;

/// <summary>Draws the interface without a graphics card, so that its picture can be looked at and checked.</summary>
public sealed class Painter : IDrawBackend
{
    private static readonly Rgba _background = new(0.16f, 0.17f, 0.2f);

    private byte[] _pixels = [];

    public int Width { get; private set; }
    public int Height { get; private set; }
    public int Batches { get; private set; }

    /// <summary>The places in the scene of the corners of texts that stand there.</summary>
    public List<Vector3> InScene { get; } = [];

    /// <summary>The height of the last letter in the scene, in pixels of its texture.</summary>
    public float LetterInScene { get; private set; }
    /// <summary>
    /// While this is true, Draw returns at once, and size, batch count and picture stay as they
    /// were.
    /// </summary>
    public bool Off { get; set; }

    /// <summary>Takes the triangles, but draws none.</summary>
    public bool Quiet { get; set; }

    public void Draw(FrameView view)
    {
        if (Off) return;
        (Width, Height, Batches) = (view.Width, view.Height, view.Ui.Count);
        // Size and count are already taken here, but the old pixels stay and InScene gets nothing
        // new.
        if (Quiet) return;
        _pixels = new byte[Width * Height * 4];
        for (var i = 0; i < _pixels.Length; i += 4) Write(i, _background);
        foreach (var batch in view.Ui)
        {
            if (batch.World is { } world)
            {
                // The last six vertices are the two triangles of one letter. Their span in v times
                // the texture's height gives texels: from 0.25 to 0.5 in a texture 256 high is 64.
                var heights = batch.Vertices[^6..].ConvertAll(vertex => vertex.Uv.Y);
                LetterInScene = (heights.Max() - heights.Min()) * batch.Texture!.Height;
                foreach (var vertex in batch.Vertices) InScene.Add(Vector3.Transform(new Vector3(vertex.Position, 0), world));
                continue;
            }
            var area = new RectangleF(0, 0, Width, Height);
            // If the two do not meet, Intersect gives an empty rectangle and Triangle's loops do
            // not run. Staying within the window also keeps the pixel indices inside the array.
            if (batch.Clip is { } clip) area = RectangleF.Intersect(area, clip);
            for (var i = 0; i < batch.Vertices.Count; i += 3) Triangle(batch, i, area);
        }
    }

    /// <summary>The colour of a window pixel, its origin at the bottom left.</summary>
    public Rgba At(float x, float y) => Read(((Height - 1 - (int)y) * Width + (int)x) * 4);

    public void Save(string path) => File.WriteAllBytes(path, new Texture(Width, Height, _pixels).Png());

    private void Triangle(UiBatch batch, int first, RectangleF area)
    {
        UiVertex a = batch.Vertices[first], b = batch.Vertices[first + 1], c = batch.Vertices[first + 2];
        var size = Cross(b.Position - a.Position, c.Position - a.Position);
        // The size is twice the signed area; near zero there is nothing to fill, and the divisions
        // below need it.
        if (MathF.Abs(size) < 1e-6f) return;
        var min = Vector2.Min(Vector2.Min(a.Position, b.Position), c.Position);
        var max = Vector2.Max(Vector2.Max(a.Position, b.Position), c.Position);
        for (var y = (int)MathF.Max(min.Y, area.Top); y < MathF.Min(max.Y + 1, area.Bottom); y++)
        {
            for (var x = (int)MathF.Max(min.X, area.Left); x < MathF.Min(max.X + 1, area.Right); x++)
            {
                // Slightly off the pixel's middle, so that no pixel on a shared edge is drawn twice.
                var at = new Vector2(x + 0.5001f, y + 0.50003f);
                // Each share is the weight of one corner, and a negative one means outside. With
                // corners (0,0), (10,0), (0,10) the size is 100, and the point (2.5,2.5) gets B
                // 0.25, C 0.25 and A 0.5. Dividing by the signed size makes both windings work.
                var shareB = Cross(at - a.Position, c.Position - a.Position) / size;
                var shareC = Cross(b.Position - a.Position, at - a.Position) / size;
                var shareA = 1 - shareB - shareC;
                if (shareA < 0 || shareB < 0 || shareC < 0) continue;
                var color = a.Color;
                if (batch.Texture is { } texture) color *= Sample(texture, a.Uv * shareA + b.Uv * shareB + c.Uv * shareC);
                Mix(((Height - 1 - y) * Width + x) * 4, color);
            }
        }
    }

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    private static Rgba Sample(Texture texture, Vector2 uv)
    {
        // Texel centres lie at halves, hence the 0.5. In a texture 4 wide, u = 0.5 gives x = 1.5,
        // an even mix of texels 1 and 2. Floor, unlike a cast, takes -0.5 to -1, so the weight
        // stays between 0 and 1.
        var (x, y) = (uv.X * texture.Width - 0.5f, uv.Y * texture.Height - 0.5f);
        var (left, top) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        return Rgba.Lerp(Rgba.Lerp(Texel(left, top), Texel(left + 1, top), x - left), Rgba.Lerp(Texel(left, top + 1), Texel(left + 1, top + 1), x - left), y - top);

        Rgba Texel(int tx, int ty)
        {
            // Clamping repeats the border texels for neighbours beyond the edge.
            var i = (Math.Clamp(ty, 0, texture.Height - 1) * texture.Width + Math.Clamp(tx, 0, texture.Width - 1)) * 4;
            var p = texture.Pixels;
            return new Rgba(p[i] / 255f, p[i + 1] / 255f, p[i + 2] / 255f, p[i + 3] / 255f);
        }
    }

    /// <summary>
    /// The alpha serves only as the weight: 0 keeps the old pixel, 1 replaces it.
    /// </summary>
    private void Mix(int i, Rgba color) => Write(i, Rgba.Lerp(Read(i), color with { A = 1 }, color.A));

    private Rgba Read(int i) => new(_pixels[i] / 255f, _pixels[i + 1] / 255f, _pixels[i + 2] / 255f);

    private void Write(int i, Rgba color)
    {
        (_pixels[i], _pixels[i + 1], _pixels[i + 2], _pixels[i + 3]) = (Byte(color.R), Byte(color.G), Byte(color.B), 255);

        // Clamped before the cast, so that colours beyond 0 to 1 cannot wrap around; 0.2 becomes
        // 51.
        static byte Byte(float f) => (byte)MathF.Round(Math.Clamp(f, 0, 1) * 255);
    }
}
