namespace Engine;

/// <summary>All that is drawn in one frame. Its lists are refilled each time.</summary>
public sealed class FrameView
{
    /// <summary>What the current frame will draw. Null when the game runs without a window.</summary>
    internal static FrameView? Next { get; set; }

    public int Width { get; internal set; }
    public int Height { get; internal set; }

    /// <summary>Pixels of the scene for each of the window's, along one side.</summary>
    internal float Fineness { get; set; } = 1;

    /// <summary>Real seconds, for grain and flicker.</summary>
    public float Time { get; internal set; }

    /// <summary>Cameras that draw into pictures come first, the window's camera last.</summary>
    public List<CameraView> Cameras { get; } = [];

    /// <summary>Renderers that have become active since the last frame, or soon will, in sight or not. The drawing backend loads what they need.</summary>
    internal List<Renderer> Arrived { get; } = [];

    /// <summary>Whether the drawing backend has all that it needs for what has arrived so far.</summary>
    internal bool Ready { get; set; } = true;

    internal bool Loaded => Ready && Arrived.Count == 0;

    /// <summary>Whether the scene has been drawn since all of it was loaded.</summary>
    internal bool Shown { get; set; }

    /// <summary>Canvases as ready triangles, in drawing order.</summary>
    public List<UiBatch> Ui { get; } = [];
}
