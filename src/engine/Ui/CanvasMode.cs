namespace Engine;

public enum CanvasMode
{
    /// <summary>Fills the window.</summary>
    Screen,

    /// <summary>The same as <see cref="Screen"/>; the camera is stored only.</summary>
    ScreenCamera,

    /// <summary>Stands on objects in the scene, 1 unit = 1 mm, and takes no hits.</summary>
    World,
}
