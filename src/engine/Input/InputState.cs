namespace Engine;

/// <summary>The state of mouse, keyboard and window in one frame.</summary>
public sealed class InputState
{
    /// <summary>Keys that are held now.</summary>
    public HashSet<Key> Held { get; } = [];

    /// <summary>Keys that went down since the last frame, even if they are already up again.</summary>
    public HashSet<Key> Pressed { get; } = [];

    /// <summary>Held keys that the keyboard repeats, as text fields want them.</summary>
    public HashSet<Key> Repeated { get; } = [];

    /// <summary>Letters typed since the last frame, in order.</summary>
    public string Typed { get; set; } = "";

    /// <summary>In pixels, origin at the window's bottom left.</summary>
    public Vector2 Pointer { get; set; }

    /// <summary>Movement since the last frame, also reported while the pointer is captured.</summary>
    public Vector2 Movement { get; set; }

    public float Wheel { get; set; }
    public bool Focused { get; set; } = true;

    /// <summary>The player has minimised the window.</summary>
    public bool Minimised { get; set; }

    /// <summary>The game fills the screen, and the player has switched to another program, so that nothing of it can be seen.</summary>
    public bool SwitchedAway { get; set; }

    /// <summary>The player has closed the window.</summary>
    public bool CloseAsked { get; set; }

    /// <summary>The drawable area of the window, in pixels.</summary>
    public int Width { get; set; } = 1280;
    public int Height { get; set; } = 720;
    public int Dpi { get; set; } = 96;
}
