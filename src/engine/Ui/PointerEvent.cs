namespace Engine;

public enum PointerButton { Left, Right, Middle }

/// <summary>Describes what one button of the mouse is doing. Positions are window pixels with the origin at the bottom left.</summary>
public class PointerEvent
{
    public PointerButton Button { get; set; }
    public Vector2 Position { get; set; }
    public Vector2 PressPosition { get; set; }

    /// <summary>Movement in this frame.</summary>
    public Vector2 Delta { get; set; }
    public Vector2 Scroll { get; set; }
    public bool Dragging { get; set; }

    /// <summary>The press becomes a click if the button is released over the same object.</summary>
    public bool MayClick { get; set; }

    /// <summary>Whether a drag begins only after <see cref="UiInput.DragThreshold"/> pixels.</summary>
    public bool UseThreshold { get; set; } = true;

    /// <summary>The object that took the press.</summary>
    public SceneObject? Pressed { get; set; }

    /// <summary>The object that will take, or takes, the drag.</summary>
    public SceneObject? DragTarget { get; set; }

    internal SceneObject? ClickTarget { get; set; }
    internal bool Down { get; set; }
}
