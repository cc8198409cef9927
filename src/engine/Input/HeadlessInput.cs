namespace Engine;

/// <summary>Mouse and keyboard for tests. What a test does with them takes effect in the next frame.</summary>
public sealed class HeadlessInput : IInputBackend
{
    private readonly InputState _state = new() { Pointer = new Vector2(640, 360) };
    private readonly Queue<Action> _later = [];
    private readonly HashSet<Key> _pressed = [];
    private Vector2 _before = new(640, 360), _look;
    private string _typed = "";
    private float _wheel;

    public bool Captured { get; private set; }

    /// <summary>The state of the window. A test can change its size and focus, or close it.</summary>
    public InputState Window => _state;

    public void Press(Key key)
    {
        _pressed.Add(key);
        _state.Held.Add(key);
    }

    public void Release(Key key) => _state.Held.Remove(key);

    public void MoveTo(Vector2 pixel) => _state.Pointer = pixel;

    /// <summary>Moves to the middle of a graphic and clicks: down in the next frame, up in the one after.</summary>
    public void Click(SceneObject o)
    {
        var place = o.Transform is RectTransform rect ? rect.Center : o.Transform.Position;
        ClickAt(new Vector2(place.X, place.Y));
    }

    public void ClickAt(Vector2 pixel)
    {
        MoveTo(pixel);
        Press(Key.MouseLeft);
        _later.Enqueue(() => Release(Key.MouseLeft));
    }

    /// <summary>Moves the captured mouse to the right and up.</summary>
    public void Look(Vector2 pixels) => _look += pixels;

    public void Turn(float wheel) => _wheel += wheel;

    public void Type(string text) => _typed += text;

    public InputState Read()
    {
        _state.Pressed.Clear();
        if (_pressed.Count == 0)
        {
            while (_later.TryDequeue(out var action)) action();
        }
        _state.Pressed.UnionWith(_pressed);
        _pressed.Clear();
        _state.Movement = _look + _state.Pointer - _before;
        _state.Typed = _typed;
        _state.Wheel = _wheel;
        (_before, _look, _typed, _wheel) = (_state.Pointer, default, "", 0);
        return _state;
    }

    public void Capture(bool on) => Captured = on;
}
