namespace Engine;

public enum TouchPhase { Unknown, Began, Moved, Resting, Ended }

/// <summary>A finger on the screen, in window pixels. The pressed left button of the mouse counts as a finger.</summary>
public struct Touch
{
    public int Id { get; set; }
    public Vector2 Position { get; set; }
    public Vector2 Previous { get; set; }
    public TouchPhase Phase { get; set; }
}
