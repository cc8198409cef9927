using System.Text;
using Raylib_cs;

namespace Engine;

/// <summary>Mouse and keyboard of the window.</summary>
public sealed unsafe class RaylibInput : IInputBackend
{
    private static readonly (Key Key, KeyboardKey Code)[] KeyCodes =
    [
        .. Enum.GetValues<Key>().Select(key => (key, Code(key))).Where(pair => pair.Item2 != KeyboardKey.Null),
        .. Enumerable.Range(0, 10).Select(digit => (Key.Digit0 + digit, KeyboardKey.Kp0 + digit)),
        (Key.Enter, KeyboardKey.KpEnter),
    ];
    private static readonly (Key Key, MouseButton Code)[] Buttons =
        [(Key.MouseLeft, MouseButton.Left), (Key.MouseRight, MouseButton.Right), (Key.MouseMiddle, MouseButton.Middle)];

    // The library's number for "a button of the mouse went down" among the events that it can play back.
    private const int ButtonDownEvent = 6;

    private readonly InputState _state = new();
    private readonly HashSet<Key> _heldButtons = [];
    private readonly StringBuilder _typed = new();
    private Vector2 _pointer;
    private bool _captured, _enterTaken, _skipMovement = true;

    public InputState Read()
    {
        // Without a drawing nobody else takes in the window's messages, and nothing slows the loop down.
        if (!RaylibWindow.Polled)
        {
            Raylib.PollInputEvents();
            Thread.Sleep(10);
        }
        RaylibWindow.Polled = false;
        ReadWindow();
        ReadKeys();
        ReadPointer();
        WatchFullScreenKeys();
        return _state;
    }

    public void Capture(bool on)
    {
        _captured = on;
        _skipMovement = true;
        if (on) Raylib.DisableCursor();
        else Raylib.EnableCursor();
    }

    /// <summary>Alt and Enter fill the screen or give it back. The game hears nothing of that Enter.</summary>
    private void WatchFullScreenKeys()
    {
        if (_state.Pressed.Contains(Key.Enter) && (IsHeld(Key.LeftAlt) || IsHeld(Key.RightAlt)))
        {
            RaylibWindow.ToggleFullScreen();
            _skipMovement = _enterTaken = true;
        }
        if (!_enterTaken) return;
        _enterTaken = _state.Held.Remove(Key.Enter);
        _state.Pressed.Remove(Key.Enter);
        _state.Repeated.Remove(Key.Enter);

        // Both may be up again already.
        bool IsHeld(Key key) => _state.Held.Contains(key) || _state.Pressed.Contains(key);
    }

    private void ReadWindow()
    {
        _skipMovement |= RaylibWindow.Follow();
        _state.CloseAsked = Raylib.WindowShouldClose();
        _state.Focused = Raylib.IsWindowFocused();
        var (hidden, full) = (Raylib.IsWindowMinimized(), Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode));
        (_state.Minimised, _state.SwitchedAway) = (hidden && !full, hidden && full);
        _state.Width = Raylib.GetRenderWidth();
        _state.Height = Raylib.GetRenderHeight();
        _state.Dpi = (int)MathF.Round(96 * MathF.Max(1, Raylib.GetWindowScaleDPI().X));
    }

    private void ReadKeys()
    {
        _state.Held.Clear();
        _state.Pressed.Clear();
        _state.Repeated.Clear();
        foreach (var (key, code) in KeyCodes)
        {
            if (Raylib.IsKeyDown(code)) _state.Held.Add(key);
            if (Raylib.IsKeyPressedRepeat(code)) _state.Repeated.Add(key);
        }
        // The queue also knows keys that are up again already.
        for (var code = Raylib.GetKeyPressed(); code != 0; code = Raylib.GetKeyPressed())
        {
            foreach (var (key, known) in KeyCodes)
            {
                if ((int)known == code) _state.Pressed.Add(key);
            }
        }
        ReadButtons();
        _typed.Clear();
        for (var letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
        {
            if (Rune.IsValid(letter)) _typed.Append(new Rune(letter).ToString());
        }
        _state.Typed = _typed.Length == 0 ? "" : _typed.ToString();
    }

    /// <summary>
    /// The library only compares how a button stands at two pictures, and would miss a click between them. It does so
    /// twice, for the mouse and for touches, and the mouse writes into both. So a button that is up is noted as down in
    /// the mouse's place: a click then shows as a release there, and a press as one of a touch.
    /// </summary>
    private void ReadButtons()
    {
        foreach (var (key, code) in Buttons)
        {
            var clicked = Raylib.IsMouseButtonReleased(code) && !_heldButtons.Contains(key);
            if (clicked || Raylib.IsMouseButtonPressed(code)) _state.Pressed.Add(key);
            if (!Raylib.IsMouseButtonUp(code))
            {
                _heldButtons.Add(key);
                continue;
            }
            _heldButtons.Remove(key);
            var down = new AutomationEvent { Type = ButtonDownEvent };
            down.Params[0] = (int)code;
            Raylib.PlayAutomationEvent(down);
        }
        _state.Held.UnionWith(_heldButtons);
    }

    private void ReadPointer()
    {
        // The library counts in points, which on some screens are more than one pixel.
        var scale = Raylib.GetRenderWidth() / (float)Math.Max(1, Raylib.GetScreenWidth());
        var pointer = Raylib.GetMousePosition() * scale;
        var movement = pointer - _pointer;
        _pointer = pointer;
        // Capturing, moving and resizing throw the pointer somewhere else, though the system may tell only when the mouse moves next.
        _state.Movement = _skipMovement ? Vector2.Zero : movement with { Y = -movement.Y };
        if (movement != Vector2.Zero) _skipMovement = false;
        _state.Wheel = Raylib.GetMouseWheelMove();
        if (!_captured) _state.Pointer = new Vector2(pointer.X, _state.Height - pointer.Y);
    }

    private static KeyboardKey Code(Key key) => key switch
    {
        >= Key.A and <= Key.Z => KeyboardKey.A + (key - Key.A),
        >= Key.Digit0 and <= Key.Digit9 => KeyboardKey.Zero + (key - Key.Digit0),
        >= Key.F1 and <= Key.F12 => KeyboardKey.F1 + (key - Key.F1),
        Key.Escape => KeyboardKey.Escape,
        Key.Enter => KeyboardKey.Enter,
        Key.Tab => KeyboardKey.Tab,
        Key.Backspace => KeyboardKey.Backspace,
        Key.Delete => KeyboardKey.Delete,
        Key.Insert => KeyboardKey.Insert,
        Key.Space => KeyboardKey.Space,
        Key.Home => KeyboardKey.Home,
        Key.End => KeyboardKey.End,
        Key.PageUp => KeyboardKey.PageUp,
        Key.PageDown => KeyboardKey.PageDown,
        Key.Left => KeyboardKey.Left,
        Key.Right => KeyboardKey.Right,
        Key.Up => KeyboardKey.Up,
        Key.Down => KeyboardKey.Down,
        Key.LeftShift => KeyboardKey.LeftShift,
        Key.RightShift => KeyboardKey.RightShift,
        Key.LeftControl => KeyboardKey.LeftControl,
        Key.RightControl => KeyboardKey.RightControl,
        Key.LeftAlt => KeyboardKey.LeftAlt,
        Key.RightAlt => KeyboardKey.RightAlt,
        Key.Backquote => KeyboardKey.Grave,
        Key.Minus => KeyboardKey.Minus,
        Key.Equals => KeyboardKey.Equal,
        Key.Comma => KeyboardKey.Comma,
        Key.Period => KeyboardKey.Period,
        Key.Slash => KeyboardKey.Slash,
        Key.Semicolon => KeyboardKey.Semicolon,
        Key.Quote => KeyboardKey.Apostrophe,
        Key.LeftBracket => KeyboardKey.LeftBracket,
        Key.RightBracket => KeyboardKey.RightBracket,
        Key.Backslash => KeyboardKey.Backslash,
        _ => KeyboardKey.Null,
    };
}
