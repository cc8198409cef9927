namespace Engine;

/// <summary>The mouse, in window pixels with the origin at the bottom left.</summary>
public static class Pointer
{
    private static bool _wanted, _focused = true;

    public static Vector2 Position { get; private set; }

    /// <summary>Movement in this frame, also reported while the pointer is captured.</summary>
    public static Vector2 Delta { get; private set; }
    public static float Wheel { get; private set; }

    /// <summary>
    /// A captured pointer is hidden and stays in the window, and moving it looks around. While the window has no focus, the
    /// pointer is free.
    /// </summary>
    public static bool Captured
    {
        get => _wanted && _focused;
        set => _wanted = value;
    }

    internal static void Take(InputState state)
    {
        _focused = state.Focused;
        Position = state.Pointer;
        Delta = _focused ? state.Movement : Vector2.Zero;
        Wheel = _focused ? state.Wheel : 0;
    }

    internal static void Reset()
    {
        Take(new InputState());
        _wanted = false;
    }
}
