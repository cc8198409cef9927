namespace Engine;

/// <summary>Rays through the level's solid shapes, and the hold of all steps.</summary>
public static class Physics
{
    /// <summary>Stops all physics steps; they are not caught up. Give it back in a "finally": without steps nobody walks.</summary>
    public static bool Held { get; set; }
}
