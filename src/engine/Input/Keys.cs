namespace Engine;

/// <summary>The keyboard and the buttons of the mouse. Answers stay the same during a whole frame.</summary>
public static class Keys
{
    private static HashSet<Key> _held = [], _heldBefore = [];
    private static readonly HashSet<Key> _pressed = [], _repeated = [];
    private static bool _typing, _taken;

    /// <summary>
    /// True while a text field or console has the keyboard: for all other code no key is pressed. That lasts until the end of
    /// the frame, so that the key that ends the typing does nothing else.
    /// </summary>
    public static bool Typing
    {
        get => _typing;
        set
        {
            _typing = value;
            _taken |= value;
        }
    }

    /// <summary>A text field or console has the keyboard, or had it earlier in this frame.</summary>
    public static bool Taken => _taken;

    /// <summary>Letters typed in this frame.</summary>
    public static string Typed { get; private set; } = "";

    public static bool WentDown(Key key) => Open(key) && _pressed.Contains(key);

    public static bool IsDown(Key key) => Open(key) && _held.Contains(key);

    public static bool WentUp(Key key) => Open(key) && (_heldBefore.Contains(key) || _pressed.Contains(key)) && !_held.Contains(key);

    /// <summary>Whether a key was just pressed, for the text field or console that has the keyboard. A held key is reported again and again.</summary>
    public static bool Struck(Key key) => _pressed.Contains(key) || _repeated.Contains(key);

    /// <summary>Whether a key is held, for the text field or console that has the keyboard.</summary>
    public static bool HeldWhileTyping(Key key) => _held.Contains(key);

    /// <summary>"Horizontal" and "Vertical": -1, 0 or 1, from the letters WASD and the arrows.</summary>
    public static float Axis(string name) => name switch
    {
        "Horizontal" => Axis(Key.A, Key.Left, Key.D, Key.Right),
        "Vertical" => Axis(Key.S, Key.Down, Key.W, Key.Up),
        _ => 0,
    };

    internal static void Take(InputState state)
    {
        _taken = _typing;
        (_held, _heldBefore) = (_heldBefore, _held);
        _held.Clear();
        _pressed.Clear();
        _repeated.Clear();
        Typed = "";
        if (!state.Focused) return;
        _held.UnionWith(state.Held);
        _pressed.UnionWith(state.Pressed);
        _repeated.UnionWith(state.Repeated);
        Typed = state.Typed;
    }

    internal static void Reset()
    {
        _typing = false;
        Take(new InputState { Focused = false });
        _heldBefore.Clear();
    }

    private static float Axis(Key less, Key less2, Key more, Key more2) =>
        (IsDown(more) || IsDown(more2) ? 1 : 0) - (IsDown(less) || IsDown(less2) ? 1 : 0);

    private static bool Open(Key key) => !_taken || key is Key.MouseLeft or Key.MouseRight or Key.MouseMiddle;
}
