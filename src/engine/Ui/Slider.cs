namespace Engine;

/// <summary>Sets a value between two limits, by dragging or with the arrow keys.</summary>
public class Slider : Selectable, IInitializePotentialDrag, IDrag
{
    private const int KeySteps = 20;

    private float _min, _max = 1, _wanted;
    private RectTransform? _bar, _handle;

    public float Min
    {
        get => _min;
        set => Change(ref _min, value);
    }

    public float Max
    {
        get => _max;
        set => Change(ref _max, value);
    }

    /// <summary>The value may be set before <see cref="Min"/> and <see cref="Max"/>. It is limited to them only when it is read.</summary>
    public float Value
    {
        get => Math.Max(_min, Math.Min(_max, WholeNumbers ? MathF.Round(_wanted) : _wanted));
        set => Change(ref _wanted, value);
    }

    public bool WholeNumbers { get; set; }

    /// <summary>The filled part, from the left end to the value.</summary>
    public RectTransform? Bar
    {
        get => _bar;
        set
        {
            _bar = value;
            Place();
        }
    }

    /// <summary>The knob that stands at the value.</summary>
    public RectTransform? Handle
    {
        get => _handle;
        set
        {
            _handle = value;
            Place();
        }
    }

    public UiEvent<float> OnChanged { get; } = new();

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        Follow(e);
    }

    public void OnInitializePotentialDrag(PointerEvent e) => e.UseThreshold = false;

    public void OnDrag(PointerEvent e) => Follow(e);

    // Place the parts again: a template sets their rectangles after the value of the slider.
    internal override void OnRunning(bool running)
    {
        base.OnRunning(running);
        if (running) Place();
    }

    internal override bool Step(int x, int y)
    {
        if (x == 0 || !Interactable) return false;
        Value += x * (WholeNumbers ? 1 : (_max - _min) / KeySteps);
        return true;
    }

    // The handle moves inside its parent, which may be narrower than the slider.
    private void Follow(PointerEvent e)
    {
        if (!Answers(e)) return;
        var track = _handle?.Parent as RectTransform ?? _bar?.Parent as RectTransform ?? (RectTransform)Transform;
        var rect = track.Rect;
        if (rect.Width <= 0) return;
        var x = track.ToLocal(new Vector3(e.Position, 0)).X;
        Value = _min + (_max - _min) * Math.Clamp((x - rect.Left) / rect.Width, 0, 1);
    }

    private void Change(ref float field, float to)
    {
        var before = Value;
        field = to;
        var now = Value;
        Place();
        if (now != before) OnChanged.Raise(now);
    }

    private void Place()
    {
        var share = _max > _min ? (Value - _min) / (_max - _min) : 0;
        if (_bar != null) _bar.AnchorMax = _bar.AnchorMax with { X = share };
        if (_handle != null) (_handle.AnchorMin, _handle.AnchorMax) = (_handle.AnchorMin with { X = share }, _handle.AnchorMax with { X = share });
    }
}
