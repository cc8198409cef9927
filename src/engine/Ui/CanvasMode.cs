namespace Engine;

public enum CanvasMode
{
    /// <summary>Fills the window.</summary>
    Screen,

    /// <summary>The same as <see cref="Screen"/>. The camera is stored, but has no effect.</summary>
    ScreenCamera,

    /// <summary>Stands in the scene like any other object; 1 unit = 1 mm. It doesn't react to the pointer.</summary>
    World,
}
