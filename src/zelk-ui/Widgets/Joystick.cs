/*
 * Turns the pointer's place over the background into a direction and moves the handle to match. A
 * press is treated as a drag; both write _input, which OnPhysicsStep reads and reports. Releasing
 * or enabling puts input and handle back in the middle. Drags are ignored until OnStarted has
 * found a canvas.
 */
namespace ZelkUI.Element.Widgets;

/// <summary>A joystick on the screen. While it is pushed, it reports its direction at each physics step.</summary>
public sealed class Joystick : SceneComponent, IPointerDown, IDrag, IPointerUp
{
    /// <summary>How far the handle can move, as a share of half the background's size.</summary>
    public const float HANDLE_RANGE = 1;
    public const float DEAD_ZONE = 0.01f;

    private static readonly Vector2 _middle = new(0.5f);

    private RectTransform _background = null!, _handle = null!;
    private Canvas? _canvas;
    private Vector2 _input;

    public UiEvent<Vector3> OnJoystick { get; } = new();

    /// <summary>Its length is 1 at most.</summary>
    public Vector3 Direction => new(_input, 0);

    public void OnPointerDown(PointerEvent e) => OnDrag(e);

    public void OnDrag(PointerEvent e)
    {
        if (_canvas == null) return;
        var centre = UiInput.ToScreen(_canvas.Mode == CanvasMode.ScreenCamera ? _canvas.Camera : null, _background.Position);
        var radius = _background.SizeDelta / 2;
        // Dividing by the radius in screen pixels makes the edge 1: with a size of 200 and a scale
        // of 1, 50 pixels to the right give 0.5.
        var input = (e.Position - centre) / (radius * _canvas.ScaleFactor);
        // Tiny pushes count as none. Beyond the edge only the direction is kept, so (3, 4) becomes
        // (0.6, 0.8).
        _input = input.Length() < DEAD_ZONE ? Vector2.Zero : input.Length() > 1 ? Vector2.Normalize(input) : input;
        _handle.AnchoredPosition = radius * _input * HANDLE_RANGE;
    }

    public void OnPointerUp(PointerEvent e) => Centre();

    protected override void OnEnabled() => Centre();

    protected override void OnStarted()
    {
        _canvas = Object.InParents<Canvas>();
        if (_canvas == null) Log.Error("The Joystick is not placed inside a canvas");
        _background.Pivot = _middle;
        (_handle.AnchorMin, _handle.AnchorMax, _handle.Pivot) = (_middle, _middle, _middle);
        _handle.AnchoredPosition = Vector2.Zero;
        _background.Object.Active = true;
    }

    protected override void OnPhysicsStep()
    {
        if (_input.Length() >= DEAD_ZONE) OnJoystick.Raise(Direction);
    }

    private void Centre() => (_input, _handle.AnchoredPosition) = (Vector2.Zero, Vector2.Zero);
}
