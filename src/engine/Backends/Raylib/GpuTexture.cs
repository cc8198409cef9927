using Raylib_cs;

namespace Engine;

/// <summary>A picture in the graphics card's memory.</summary>
internal sealed unsafe class GpuTexture : IDisposable
{
    // Anisotropic filtering keeps floors sharp in the distance. A processor that stands in for the graphics card is far too slow for it.
    private static readonly int _sharpness = DeviceFacts.SoftwareGraphics ? 1 : 8;

    private readonly bool _frugal;
    private int _version, _width, _height;
    private bool _repeats;

    /// <param name="frugal">Takes the nearest mipmap in place of a mixture of two, which costs a processor much and is hardly seen.</param>
    public GpuTexture(Texture texture, bool frugal)
    {
        _frugal = frugal;
        Upload(texture);
    }

    public uint Id { get; private set; }

    public void Use(Texture texture, bool repeat)
    {
        if (_version != texture.Version) Refresh(texture);
        // Setting parameters takes the texture out of its slot, so this comes first.
        if (_repeats != repeat) SetRepeat(repeat);
        Rlgl.EnableTexture(Id);
    }

    public void Dispose() => Rlgl.UnloadTexture(Id);

    private void Upload(Texture texture)
    {
        using var levels = texture.TakeLevels();
        (_width, _height) = levels != null ? (levels.Width, levels.Height) : (texture.Width, texture.Height);
        if (levels != null)
            fixed (uint* pixels = levels.Pixels) Id = Rlgl.LoadTexture(pixels, _width, _height, PixelFormat.UncompressedR8G8B8A8, texture.Mipmaps ? levels.Count : 1);
        else
            fixed (byte* pixels = texture.Pixels) Id = Rlgl.LoadTexture(pixels, _width, _height, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MIN_FILTER, !texture.Mipmaps ? Rlgl.TEXTURE_FILTER_LINEAR : _frugal ? Rlgl.TEXTURE_FILTER_LINEAR_MIP_NEAREST : Rlgl.TEXTURE_FILTER_MIP_LINEAR);
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        if (texture.Mipmaps && _sharpness > 1) Rlgl.TextureParameters(Id, Rlgl.TEXTURE_FILTER_ANISOTROPIC, _sharpness);
        SetRepeat(false);
        Finish(texture, complete: levels != null);
    }

    private void Refresh(Texture texture)
    {
        if ((_width, _height) != (texture.Width, texture.Height))
        {
            Rlgl.UnloadTexture(Id);
            Upload(texture);
            return;
        }
        fixed (byte* pixels = texture.Pixels) Rlgl.UpdateTexture(Id, 0, 0, _width, _height, PixelFormat.UncompressedR8G8B8A8, pixels);
        Finish(texture, complete: false);
    }

    private void Finish(Texture texture, bool complete)
    {
        _version = texture.Version;
        texture.DropPixels();
        if (!texture.Mipmaps || complete) return;
        var levels = 1;
        Rlgl.GenTextureMipmaps(Id, _width, _height, PixelFormat.UncompressedR8G8B8A8, &levels);
    }

    private void SetRepeat(bool repeat)
    {
        _repeats = repeat;
        var wrap = repeat ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_WRAP_S, wrap);
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_WRAP_T, wrap);
    }
}
