namespace Engine;

/// <summary>The state of mouse, keyboard and window in one frame.</summary>
public sealed class InputState
{
    /// <summary>Keys that are held now.</summary>
    public HashSet<Key> Held { get; } = [];

    /// <summary>Keys that went down since the last frame, also if they are up again.</summary>
    public HashSet<Key> Pressed { get; } = [];

    /// <summary>Held keys that the keyboard repeats, as text fields want them.</summary>
    public HashSet<Key> Repeated { get; } = [];

    /// <summary>Letters typed since the last frame, in order.</summary>
    public string Typed { get; set; } = "";

    /// <summary>In pixels, origin at the window's bottom left.</summary>
    public Vector2 Pointer { get; set; }

    /// <summary>Movement since the last frame; goes on while the pointer is captured.</summary>
    public Vector2 Movement { get; set; }

    public float Wheel { get; set; }
    public bool Focused { get; set; } = true;

    /// <summary>The player has put the window away.</summary>
    public bool Minimised { get; set; }

    /// <summary>Nothing can be seen of the window, since it fills the screen and the player has switched to another one.</summary>
    public bool SwitchedAway { get; set; }

    /// <summary>The player has closed the window.</summary>
    public bool CloseAsked { get; set; }

    /// <summary>The window's inside, in pixels.</summary>
    public int Width { get; set; } = 1280;
    public int Height { get; set; } = 720;
    public int Dpi { get; set; } = 96;
}
