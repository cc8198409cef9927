using System.Diagnostics;
using Raylib_cs;

namespace Engine;

/// <summary>Draws into the window that <see cref="RaylibWindow"/> has opened.</summary>
public sealed unsafe class RaylibDraw : IDrawBackend, IDisposable
{
    private const double FrugalRefresh = 1 / 40.0;
    private const long WorthCollecting = 64 << 20;

    private readonly GpuStore _store;
    private readonly bool _frugal;
    private readonly SurfacePass _surfaces;
    private readonly UiPass _ui;
    private readonly FilmPass _film;
    private readonly Rehearsal _rehearsal = new();
    private readonly List<FilmCanvas> _canvases = [];
    private readonly Fineness _fineness;
    private long _lastEnd = Stopwatch.GetTimestamp();
    private double _refresh = 1 / 60.0, _due;
    private int _frame;

    /// <param name="frugal">
    /// Simpler light, and only as many pixels of the scene as keep the game fluent. Null chooses this where a processor stands
    /// in for the graphics card.
    /// </param>
    public RaylibDraw(bool? frugal = null)
    {
        _frugal = frugal ?? DeviceFacts.SoftwareGraphics;
        _store = new GpuStore(_frugal);
        _fineness = _frugal ? new Fineness([0.5f, 0.6f, 0.7f, 0.85f, 1], 0.7f) : new Fineness();
        _surfaces = new SurfacePass(_store, _frugal);
        _ui = new UiPass(_store);
        _film = new FilmPass(_frugal);
    }

    /// <summary>Pixels of the scene for each of the window's, along one side. Null finds out how many the graphics card can draw.</summary>
    public float? Scale { get; set; }

    /// <summary>Receives the window's next finished picture, and is then set to null.</summary>
    public Action<Texture>? NextPicture { get; set; }

    internal GpuStore Store => _store;

    /// <summary>Draw calls of the last frame, and below the triangles that they drew.</summary>
    public int Calls { get; private set; }
    public int Triangles { get; private set; }

    public void Draw(FrameView view)
    {
        if (_frame++ == 0) TakeMemory(PictureMemory.OfLevel);
        _surfaces.Calls = _surfaces.Triangles = 0;
        view.Fineness = Scale ?? _fineness.Scale;
        foreach (var renderer in view.Arrived)
        {
            _store.Expect(renderer);
            _rehearsal.Expect(renderer);
        }
        Raylib.BeginDrawing();
        Rlgl.ClearColor(0, 0, 0, 255);
        if (_store.Settled && _rehearsal.Next() is { } unseen) Draw(view, unseen);
        var window = false;
        foreach (var camera in view.Cameras)
        {
            Draw(view, camera);
            window |= camera.Target == null;
        }
        if (!window)
        {
            Rlgl.DisableFramebuffer();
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
        EndPicture(window);
        // While no camera shows the scene, a longer frame disturbs nobody.
        _store.LoadExpected(window ? 4 : 30);
        _store.Sweep();
        DropUnusedCanvases();
        var before = view.Ready;
        view.Ready = _store.Settled && _rehearsal.Done;
        if (view.Ready && !before && Camera.Covered) TakeMemory(PictureMemory.OfPlay);
        if (view.Ready && _store.Discarded > WorthCollecting) CollectDiscarded();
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

    private void TakeMemory(int pieces)
    {
        if (_frugal && EngineHost.Current is { Live: true }) PictureMemory.TakeAhead(pieces);
    }

    /// <summary>
    /// Hundreds of megabytes of decoded pictures are garbage after a level was loaded. The runtime wouldn't collect them for a
    /// long time, since the game hardly allocates anything while it is played. A full collection halts the picture for a fifth of
    /// a second, so while somebody watches, it runs beside the game.
    /// </summary>
    private void CollectDiscarded()
    {
        _store.Discarded = 0;
        if (Camera.Covered) GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        else GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }

    private void EndPicture(bool scene)
    {
        var work = Stopwatch.GetElapsedTime(_lastEnd).TotalSeconds;
        Raylib.EndDrawing();
        RaylibWindow.Polled = true;
        KeepPace();
        var rate = _frame % 60 == 1 ? Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor()) : 0;
        if (rate > 0) _refresh = 1.0 / rate;
        var whole = Stopwatch.GetElapsedTime(_lastEnd).TotalSeconds;
        // Where the processor draws, drawing is part of the game's own time, so all time counts. A picture may take a thirtieth of a second.
        if (scene && _frugal) _fineness.Frame(whole, 0, FrugalRefresh);
        else if (scene) _fineness.Frame(whole, work, _refresh);
        _lastEnd = Stopwatch.GetTimestamp();
    }

    /// <summary>
    /// Limits the frame rate, since some drivers don't wait for the screen and the game would use all of the machine. The limit
    /// is a little higher than the screen's rate: otherwise the game would wait twice where the driver does wait.
    /// </summary>
    private void KeepPace()
    {
        // Behind a loading picture each frame loads a part of the level, so don't slow them down.
        if (Camera.Covered || EngineHost.Current is not { Live: true }) return;
        var now = Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;
        if (now < _due) Raylib.WaitTime(_due - now);
        // After a late frame the next one may come sooner.
        _due = Math.Max(_due, now - _refresh) + _refresh * 0.97;
    }

    private void Draw(FrameView frame, CameraView camera)
    {
        var (width, height) = camera.Target is { } target ? (target.Width, target.Height) : (frame.Width, frame.Height);
        var canvas = CanvasOf(width, height, camera.Target != null ? 1 : frame.Fineness);
        _surfaces.DrawShadow(camera);
        GpuStore.Hurry(camera);
        canvas.Light.Use();
        Rlgl.EnableDepthMask();
        Rlgl.ClearScreenBuffers();
        if (_frugal) _surfaces.DrawDepth(camera);
        _surfaces.Draw(camera, canvas.Height);
        _ui.DrawScene(camera, _surfaces);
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
        var added = new FilmCanvas(width, height, scale, _frugal) { LastUse = _frame };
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
