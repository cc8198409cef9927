namespace ZelkUI.Binding.Component;

/// <summary>Reports where any touch of the screen begins, or where it ends. It starts as soon as the scene has a camera.</summary>
public sealed class UIAnyTouchComponent : GestureComponent
{
    private Camera? _camera;
    private bool _inited;

    public UiEvent<AnyTouch> OnTouch { get; } = new();

    /// <summary>If false, touches are not reported.</summary>
    public new bool Enabled { private get; set; } = true;

    public bool FireOnUp { get; set; }

    protected override void OnUpdate()
    {
        if (_inited || (_camera = _camera.OrNull() ?? Camera.Current) == null) return;
        _inited = true;
        _gestureService.AddAnyTouchHandler(OnAnyTouch, false);
    }

    protected override void OnDestroyed()
    {
        if (_inited) _gestureService.RemoveAnyTouchHandler(OnAnyTouch);
    }

    private void OnAnyTouch(AnyTouch anyTouch)
    {
        if (Enabled && anyTouch.IsGestureBegin != FireOnUp) OnTouch.Raise(anyTouch);
    }
}
