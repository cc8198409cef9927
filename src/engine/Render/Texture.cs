namespace Engine;

/// <summary>A picture of 8-bit colours and opacity. It is decoded when its pixels are first needed.</summary>
public class Texture
{
    private const int SlowPixels = 400_000;

    private readonly string? _path;
    private byte[]? _pixels;
    private Texture? _shown;
    private Task<PictureLevels?>? _reading;

    /// <summary>A picture made by code: four bytes a pixel, the top row first.</summary>
    public Texture(int width, int height, byte[]? pixels = null)
    {
        if (pixels != null && pixels.Length != width * height * 4)
            throw new ArgumentException($"A picture of {width} x {height} needs {width * height * 4} bytes, not {pixels.Length}.");
        (Width, Height, _pixels) = (width, height, pixels);
    }

    private Texture(string path, int width, int height) => (_path, Width, Height) = (path, width, height);

    public string Name { get; set; } = "";
    public int Width { get; protected set; }
    public int Height { get; protected set; }

    /// <summary>Off for pictures that are always drawn at their own size.</summary>
    public bool Mipmaps { get; set; } = true;

    /// <summary>Four bytes a pixel, the top row first. Call <see cref="Change"/> after writing into them.</summary>
    public byte[] Pixels
    {
        get
        {
            if (_pixels != null) return _pixels;
            var picture = _path == null ? null : Pictures.Read(File.ReadAllBytes(_path));
            if (_path != null && picture == null) ReportBroken();
            return _pixels = picture?.Pixels ?? new byte[Width * Height * 4];
        }
    }

    /// <summary>False while another thread still decodes the file.</summary>
    internal bool Ready => _reading is not { IsCompleted: false };

    /// <summary>Whether the file must still be decoded and that takes longer than a frame.</summary>
    internal bool Slow => _path != null && _pixels == null && Width * Height > SlowPixels;

    /// <summary>A camera's picture that is shown in place of this one, as on a monitor in the scene.</summary>
    internal RenderTexture? Live { get; set; }

    /// <summary>Grows with each change of the pixels.</summary>
    internal int Version { get; private set; }

    /// <summary>What the drawing backend keeps for this picture.</summary>
    internal object? Uploaded { get; set; }

    /// <summary>Null when the bytes are no PNG or JPEG picture.</summary>
    public static Texture? Decode(byte[] file) =>
        Pictures.Read(file) is { } picture ? new Texture(picture.Width, picture.Height, picture.Pixels) : null;

    /// <summary>Reads only the size now, so that a game without a window never decodes its pictures.</summary>
    public static Texture? FromFile(string path)
    {
        using var stream = File.OpenRead(path);
        var head = new byte[32];
        var read = stream.ReadAtLeast(head, head.Length, throwOnEndOfStream: false);
        var name = Path.GetFileNameWithoutExtension(path);
        if (Pictures.PngSize(head.AsSpan(0, read)) is { } size)
            return new Texture(path, size.Width, size.Height) { Name = name };
        if (Decode(File.ReadAllBytes(path)) is not { } texture) return null;
        texture.Name = name;
        return texture;
    }

    public byte[] Png() => Pictures.Png(Width, Height, Pixels);

    /// <summary>Call this after writing into <see cref="Pixels"/>, or the graphics card keeps the old ones.</summary>
    public void Change() => Version++;

    /// <summary>Begins to decode the file on another thread, since the graphics card will want the picture soon.</summary>
    internal void Expect()
    {
        if (_pixels == null && _path != null) _reading ??= Task.Run(ReadLevels);
    }

    /// <summary>Waits until the picture is decoded. Not for the main thread.</summary>
    internal void Await() => (_reading as IAsyncResult)?.AsyncWaitHandle.WaitOne();

    /// <summary>The picture as the graphics card takes it, for the caller to dispose of. Null when <see cref="Pixels"/> are in memory, or there is no file.</summary>
    internal PictureLevels? TakeLevels()
    {
        if (_pixels != null || _path == null) return null;
        var reading = _reading;
        _reading = null;
        return reading != null ? reading.Result : ReadLevels();
    }

    /// <summary>Shows what another texture shows, or nothing.</summary>
    internal void Show(Texture? other)
    {
        if (ReferenceEquals(_shown, other)) return;
        _shown = other;
        (Width, Height, _pixels) = other == null ? (1, 1, null) : (other.Width, other.Height, other.Pixels);
        Change();
    }

    /// <summary>Bytes that <see cref="DropPixels"/> would leave to the garbage collector.</summary>
    internal long Droppable => _path != null && _pixels != null ? _pixels.Length : 0;

    /// <summary>Frees the memory of the pixels once the graphics card has them, if they can be read from the file again.</summary>
    internal void DropPixels()
    {
        if (_path != null) _pixels = null;
    }

    private PictureLevels? ReadLevels()
    {
        var levels = Pictures.ReadLevels(_path!);
        if (levels == null) ReportBroken();
        return levels;
    }

    private void ReportBroken() => Log.Error($"The picture {Name} can't be read.");
}
