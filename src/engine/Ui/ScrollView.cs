namespace Engine;

/// <summary>Shows a part of a larger content and moves it by dragging and with the wheel.</summary>
public class ScrollView : SceneComponent, IInitializePotentialDrag, IBeginDrag, IDrag, IEndDrag, IScroll
{
    private const float WheelStep = 90;
    private const float Friction = 5;
    private const float SlowestGlide = 10;

    private RectTransform? _viewport;
    private Vector2 _speed;
    private bool _dragged;

    /// <summary>The content is drawn and clickable only inside this rectangle. If it is not set, inside the scroll view's own.</summary>
    public RectTransform Viewport
    {
        get => _viewport ?? (RectTransform)Transform;
        set
        {
            _viewport = value;
            if (Object is not null && Running) Clip();
        }
    }

    public RectTransform? Content { get; set; }

    /// <summary>
    /// The moving part of a scroll bar. Its place inside its parent shows which part of the content is visible. Hidden while
    /// the whole height is visible.
    /// </summary>
    public RectTransform? Bar { get; set; }

    /// <summary>1 = scrolled to the top, also when the whole content fits.</summary>
    public float Vertical
    {
        get => Hidden.Y <= 0 ? 1 : Math.Clamp(1 - Above.Y / Hidden.Y, 0, 1);
        set => Move(new Vector2(0, Hidden.Y * (1 - Math.Clamp(value, 0, 1)) - Above.Y));
    }

    /// <summary>1 = scrolled to the right end, also when the whole content fits.</summary>
    public float Horizontal
    {
        get => Hidden.X <= 0 ? 1 : Math.Clamp(Above.X / Hidden.X, 0, 1);
        set => Move(new Vector2(Above.X - Hidden.X * Math.Clamp(value, 0, 1), 0));
    }

    // How much larger the content is than the viewport.
    private Vector2 Hidden => Content is { Alive: true } content
        ? new Vector2(content.Size.X * content.LocalScale.X, content.Size.Y * content.LocalScale.Y) - Viewport.Size
        : Vector2.Zero;

    // How far the content extends beyond the viewport's left and upper edges.
    private Vector2 Above
    {
        get
        {
            if (Content is not { Alive: true } content) return Vector2.Zero;
            var (inner, outer) = (content.Rect, Viewport.Rect);
            var corner = Viewport.ToLocal(content.ToWorld(new Vector3(inner.Left, inner.Bottom, 0)));
            return new Vector2(outer.Left - corner.X, corner.Y - outer.Bottom);
        }
    }

    public void OnInitializePotentialDrag(PointerEvent e) => _speed = Vector2.Zero;

    public void OnBeginDrag(PointerEvent e)
    {
        _dragged = true;
        _speed = Vector2.Zero;
    }

    public void OnDrag(PointerEvent e)
    {
        if (!_dragged) return;
        var scale = Viewport.Scale;
        var way = new Vector2(scale.X == 0 ? 0 : e.Delta.X / scale.X, scale.Y == 0 ? 0 : e.Delta.Y / scale.Y);
        Move(way);
        if (Clock.RealDelta > 0) _speed = Vector2.Lerp(_speed, way / Clock.RealDelta, 0.5f);
    }

    public void OnEndDrag(PointerEvent e) => _dragged = false;

    public void OnScroll(PointerEvent e)
    {
        _speed = Vector2.Zero;
        Move(Hidden.Y > 0 ? new Vector2(0, -e.Scroll.Y * WheelStep) : new Vector2(e.Scroll.Y * WheelStep, 0));
    }

    internal override void OnRunning(bool running)
    {
        if (running) UiSystem.ScrollViews.Add(this);
        else UiSystem.ScrollViews.Remove(this);
        (_speed, _dragged) = (Vector2.Zero, false);
        if (running) Clip();
    }

    /// <summary>Lets the content glide on after a drag, and keeps it at the viewport's edges when sizes have changed.</summary>
    internal void Advance()
    {
        if (Content is not { Alive: true }) return;
        var way = Vector2.Zero;
        if (_dragged)
        {
            // If the pointer rests before the button is released, the content must not glide on.
            if (Pointer.Delta == Vector2.Zero) _speed *= MathF.Exp(-20 * Clock.RealDelta);
        }
        else if (_speed != Vector2.Zero)
        {
            way = _speed * Clock.RealDelta;
            _speed *= MathF.Exp(-Friction * Clock.RealDelta);
            if (_speed.Length() < SlowestGlide) _speed = Vector2.Zero;
        }
        Move(way);
        PlaceBar();
    }

    /// <summary>Scrolls just far enough to show the whole of this part.</summary>
    internal void Reveal(RectTransform part)
    {
        _speed = Vector2.Zero;
        var (inner, outer) = (part.Rect, Viewport.Rect);
        var low = Viewport.ToLocal(part.ToWorld(new Vector3(inner.Left, inner.Top, 0)));
        var high = Viewport.ToLocal(part.ToWorld(new Vector3(inner.Right, inner.Bottom, 0)));
        Move(new Vector2(Way(low.X, high.X, outer.Left, outer.Right), Way(low.Y, high.Y, outer.Top, outer.Bottom)));

        static float Way(float low, float high, float from, float to) => low < from ? from - low : high > to ? to - high : 0;
    }

    private void Clip()
    {
        if (Viewport.Object.Get<ClipArea>() == null) Viewport.Object.Add<ClipArea>();
    }

    private void PlaceBar()
    {
        if (Bar is not { Alive: true } bar) return;
        var hidden = Hidden.Y;
        bar.Object.Active = hidden > 0.5f;
        if (hidden <= 0.5f) return;
        var share = Viewport.Size.Y / (Viewport.Size.Y + hidden);
        var bottom = Vertical * (1 - share);
        (bar.AnchorMin, bar.AnchorMax) = (bar.AnchorMin with { Y = bottom }, bar.AnchorMax with { Y = bottom + share });
    }

    private void Move(Vector2 way)
    {
        if (Content is not { Alive: true } content) return;
        var (hidden, above) = (Vector2.Max(Hidden, Vector2.Zero), Above);
        // Content that fits stays at the top, and at the side where its anchors put it.
        var to = new Vector2(hidden.X > 0 ? Math.Clamp(above.X - way.X, 0, hidden.X) : above.X, Math.Clamp(above.Y + way.Y, 0, hidden.Y));
        var move = new Vector2(above.X - to.X, to.Y - above.Y);
        if (MathF.Abs(move.X) > 1e-3f || MathF.Abs(move.Y) > 1e-3f) content.AnchoredPosition += move;
    }
}
