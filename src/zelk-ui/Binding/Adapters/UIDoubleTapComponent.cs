namespace ZelkUI.Binding.Component;

/// <summary>Reports double taps on its object. It starts as soon as the scene has a camera.</summary>
public sealed class UIDoubleTapComponent : GestureComponent
{
    private bool _inited;

    public UiEvent OnDoubleTap { get; } = new();

    protected override void OnUpdate()
    {
        if (_inited || Camera.Current == null) return;
        _inited = true;
        _gestureService.AddDoubleTapHandler(OnTap, false);
    }

    protected override void OnDestroyed()
    {
        if (_inited) _gestureService.RemoveDoubleTapHandler(OnTap);
    }

    private void OnTap(Tap tap)
    {
        if (tap.IsUITapped(Object) && tap.IsFirstTapped(Object)) OnDoubleTap.Raise();
    }
}
