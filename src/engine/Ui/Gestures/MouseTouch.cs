namespace Engine;

/// <summary>
/// Turns the mouse into a finger. While the pointer is free, the left button touches the screen. While it is captured, each
/// movement without a pause is a touch that starts in the middle of the screen.
/// </summary>
internal static class MouseTouch
{
    private const float RestSeconds = 0.1f;

    private static Vector2 _position;
    private static bool _down, _looking;
    private static float _rest;

    /// <summary>Returns true when the touch comes from looking around with the captured mouse.</summary>
    public static bool Read(out Touch touch)
    {
        touch = default;
        if (_down && _looking != Pointer.Captured)
        {
            touch = End();
            return _looking;
        }
        _looking = Pointer.Captured;
        touch = _looking ? Look() : Press();
        return _looking;
    }

    public static void Reset() => (_down, _looking) = (false, false);

    private static Touch Press()
    {
        var before = _position;
        _position = Pointer.Position;
        if (!_down)
        {
            _down = Keys.WentDown(Key.MouseLeft);
            return _down ? At(_position, TouchPhase.Began) : default;
        }
        _down = Keys.IsDown(Key.MouseLeft);
        return At(before, !_down ? TouchPhase.Ended : before == _position ? TouchPhase.Resting : TouchPhase.Moved);
    }

    private static Touch Look()
    {
        var moved = Pointer.Delta;
        if (moved == Vector2.Zero)
        {
            if (!_down) return default;
            _rest += Clock.RealDelta;
            return _rest < RestSeconds ? At(_position, TouchPhase.Resting) : End();
        }
        var phase = _down ? TouchPhase.Moved : TouchPhase.Began;
        if (!_down) _position = new Vector2(Display.Width, Display.Height) / 2;
        (_down, _rest) = (true, 0);
        var before = _position;
        _position += moved;
        return At(before, phase);
    }

    private static Touch End()
    {
        _down = false;
        return At(_position, TouchPhase.Ended);
    }

    private static Touch At(Vector2 before, TouchPhase phase) => new() { Position = _position, Previous = before, Phase = phase };
}
