using System.Diagnostics;
using Raylib_cs;

namespace Engine;

/// <summary>Draws into the window that <see cref="RaylibWindow"/> has opened.</summary>
public sealed unsafe class RaylibDraw : IDrawBackend, IDisposable
{
    private readonly GpuStore _store = new();
    private readonly SurfacePass _surfaces;
    private readonly UiPass _ui;
    private readonly FilmPass _film = new();
    private readonly List<FilmCanvas> _canvases = [];
    private readonly Fineness? _fineness = GpuTexture.SoftwareCard ? null : new Fineness();
    private long _lastEnd = Stopwatch.GetTimestamp();
    private double _refresh = 1 / 60.0;
    private int _frame;

    public RaylibDraw()
    {
        _surfaces = new SurfacePass(_store);
        _ui = new UiPass(_store);
    }

    /// <summary>How finely the scene is drawn; by itself the window finds out what the card can do.</summary>
    public float? Scale { get; set; }

    /// <summary>Receives the next finished picture of the window, once.</summary>
    public Action<Texture>? NextPicture { get; set; }

    internal GpuStore Store => _store;

    /// <summary>Of the last frame.</summary>
    public int Calls { get; private set; }
    public int Triangles { get; private set; }

    public void Draw(FrameView view)
    {
        _frame++;
        _surfaces.Calls = _surfaces.Triangles = 0;
        foreach (var renderer in view.Arrived) _store.Expect(renderer);
        Raylib.BeginDrawing();
        Rlgl.ClearColor(0, 0, 0, 255);
        var window = false;
        foreach (var camera in view.Cameras)
        {
            Draw(view, camera);
            window |= camera.Target == null;
        }
        if (!window)
        {
            Rlgl.Viewport(0, 0, view.Width, view.Height);
            Rlgl.ClearScreenBuffers();
        }
        _ui.DrawScreen(view);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableShader();
        (Calls, Triangles) = (_surfaces.Calls, _surfaces.Triangles);
        if (NextPicture is { } receive)
        {
            NextPicture = null;
            receive(ReadWindow(view));
        }
        EndPicture();
        _store.LoadExpected();
        _store.Sweep();
        DropUnusedCanvases();
    }

    public void Dispose()
    {
        foreach (var canvas in _canvases) canvas.Dispose();
        _canvases.Clear();
        _surfaces.Dispose();
        _ui.Dispose();
        _film.Dispose();
        _store.Dispose();
    }

    private void EndPicture()
    {
        var work = Stopwatch.GetElapsedTime(_lastEnd).TotalSeconds;
        Raylib.EndDrawing();
        RaylibWindow.Polled = true;
        var rate = _frame % 60 == 1 ? Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor()) : 0;
        if (rate > 0) _refresh = 1.0 / rate;
        _fineness?.Frame(Stopwatch.GetElapsedTime(_lastEnd).TotalSeconds, work, _refresh);
        _lastEnd = Stopwatch.GetTimestamp();
    }

    private void Draw(FrameView frame, CameraView camera)
    {
        var (width, height) = camera.Target is { } target ? (target.Width, target.Height) : (frame.Width, frame.Height);
        var canvas = CanvasOf(width, height, camera.Target != null ? 1 : Scale ?? _fineness?.Scale ?? 1);
        _surfaces.DrawShadow(camera);
        canvas.Light.Use();
        Rlgl.EnableDepthMask();
        Rlgl.ClearScreenBuffers();
        _surfaces.Draw(camera, canvas.Height);
        _ui.DrawScene(frame, camera);
        _surfaces.DrawTransparent(camera);
        _film.Draw(canvas, camera.Post, camera.Target is { } into ? _store.Target(into) : null, frame);
    }

    private FilmCanvas CanvasOf(int width, int height, float scale)
    {
        foreach (var canvas in _canvases)
        {
            if (canvas.Width != width || canvas.Height != height || canvas.Scale != scale) continue;
            canvas.LastUse = _frame;
            return canvas;
        }
        var added = new FilmCanvas(width, height, scale) { LastUse = _frame };
        _canvases.Add(added);
        return added;
    }

    // A window that is being resized asks for another size in each frame.
    private void DropUnusedCanvases()
    {
        for (var i = _canvases.Count - 1; i >= 0; i--)
        {
            if (_frame - _canvases[i].LastUse < 30) continue;
            _canvases[i].Dispose();
            _canvases.RemoveAt(i);
        }
    }

    private static Texture ReadWindow(FrameView view)
    {
        var data = Rlgl.ReadScreenPixels(view.Width, view.Height);
        var pixels = new ReadOnlySpan<byte>(data, view.Width * view.Height * 4).ToArray();
        Raylib.MemFree(data);
        return new Texture(view.Width, view.Height, pixels);
    }
}
