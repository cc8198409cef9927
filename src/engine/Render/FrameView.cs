namespace Engine;

/// <summary>All that one picture consists of. Its lists are refilled in each frame.</summary>
public sealed class FrameView
{
    /// <summary>The picture that the current frame fills. None when nothing is drawn.</summary>
    internal static FrameView? Next { get; set; }

    public int Width { get; internal set; }
    public int Height { get; internal set; }

    /// <summary>Pixels of the scene for each of the window's, along one side.</summary>
    internal float Fineness { get; set; } = 1;

    /// <summary>Real seconds, for grain and flicker.</summary>
    public float Time { get; internal set; }

    /// <summary>Those that draw into pictures come first, the window's camera last.</summary>
    public List<CameraView> Cameras { get; } = [];

    /// <summary>Renderers that have become active since the last picture, in sight or not, or soon will: time to load what they need.</summary>
    internal List<Renderer> Arrived { get; } = [];

    /// <summary>Whether the drawing backend has all that it needs for what has arrived so far.</summary>
    internal bool Ready { get; set; } = true;

    internal bool Loaded => Ready && Arrived.Count == 0;

    /// <summary>Whether the scene has been drawn since all of it was loaded.</summary>
    internal bool Shown { get; set; }

    /// <summary>Canvases as ready triangles, in drawing order.</summary>
    public List<UiBatch> Ui { get; } = [];
}
