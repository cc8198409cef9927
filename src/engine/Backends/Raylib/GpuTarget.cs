using Raylib_cs;

namespace Engine;

/// <summary>
/// A picture in the graphics card's memory that can be drawn into. The library's own kind has too few bits for light, and a
/// depth that shaders can't read.
/// </summary>
internal sealed unsafe class GpuTarget : IDisposable
{
    private readonly uint _frame;

    public GpuTarget(int width, int height, PixelFormat format, bool depth)
    {
        (Width, Height) = (width, height);
        _frame = Rlgl.LoadFramebuffer();
        Color = Rlgl.LoadTexture(null, width, height, format, 1);
        Clamp(Color, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.EnableFramebuffer(_frame);
        Rlgl.FramebufferAttach(_frame, Color, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        if (depth)
        {
            Depth = Rlgl.LoadTextureDepth(width, height, false);
            Clamp(Depth, Rlgl.TEXTURE_FILTER_NEAREST);
            Rlgl.FramebufferAttach(_frame, Depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        }
        var complete = Rlgl.FramebufferComplete(_frame);
        Rlgl.DisableFramebuffer();
        if (!complete) throw new InvalidOperationException($"The graphics card refuses a picture of {width} x {height}.");
    }

    public int Width { get; }
    public int Height { get; }
    public uint Color { get; }
    public uint Depth { get; }

    public void Use()
    {
        Rlgl.EnableFramebuffer(_frame);
        Rlgl.Viewport(0, 0, Width, Height);
    }

    public void Dispose()
    {
        // This frees the attached depth picture, too.
        Rlgl.UnloadFramebuffer(_frame);
        Rlgl.UnloadTexture(Color);
    }

    private static void Clamp(uint texture, int filter)
    {
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, filter);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, filter);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
    }
}
