using System.Text;
using Raylib_cs;

namespace Engine;

/// <summary>Mouse and keyboard of the window.</summary>
public sealed unsafe class RaylibInput : IInputBackend
{
    private static readonly (Key Key, KeyboardKey Code)[] _keyCodes =
    [
        .. Enum.GetValues<Key>().Select(key => (key, Code(key))).Where(pair => pair.Item2 != KeyboardKey.Null),
        .. Enumerable.Range(0, 10).Select(digit => (Key.Digit0 + digit, KeyboardKey.Kp0 + digit)),
        (Key.Enter, KeyboardKey.KpEnter),
    ];
    private static readonly (Key Key, MouseButton Code)[] _buttons =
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
        // Drawing normally takes in the window's messages and slows the loop down. While nothing is drawn, both must happen here.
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

    /// <summary>Alt + Enter switches between window and full screen. The game isn't told of that Enter.</summary>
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

        // A key that was pressed and released within this frame isn't held any more.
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
        foreach (var (key, code) in _keyCodes)
        {
            if (Raylib.IsKeyDown(code)) _state.Held.Add(key);
            if (Raylib.IsKeyPressedRepeat(code)) _state.Repeated.Add(key);
        }
        // The queue also has keys that were pressed and released since the last frame.
        for (var code = Raylib.GetKeyPressed(); code != 0; code = Raylib.GetKeyPressed())
        {
            foreach (var (key, known) in _keyCodes)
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
    /// The library only compares a button's state in this frame with that in the last one, and misses a click that begins and
    /// ends in between. But it keeps two states, one for the mouse and one for touches, and the mouse's buttons change both. So
    /// while a button is up, this method marks it as down in the mouse's state. A quick click then shows there as a release, and
    /// a longer press still shows in the touch state.
    /// </summary>
    private void ReadButtons()
    {
        foreach (var (key, code) in _buttons)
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
        // The pointer jumps when it is captured and when the window is moved or resized. The system may report the jump only with
        // the mouse's next movement, so leave that one out.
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
