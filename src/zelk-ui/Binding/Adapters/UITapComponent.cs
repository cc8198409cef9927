/*
 * Passes taps from the gesture service on to OnTouch. The handler is added once, at the first
 * update, and removed at destruction only if it was added. Enabled is checked at each tap, so the
 * handler stays registered while it is false.
 */
namespace ZelkUI.Binding.Component;

/// <summary>Reports every tap of the screen.</summary>
public sealed class UITapComponent : GestureComponent
{
    private bool _inited;

    public UiEvent<Tap> OnTouch { get; } = new();

    /// <summary>If false, taps are not reported.</summary>
    public new bool Enabled { private get; set; } = true;

    protected override void OnUpdate()
    {
        if (_inited) return;
        _inited = true;
        _gestureService.AddTapHandler(OnTap, false);
    }

    protected override void OnDestroyed()
    {
        if (_inited) _gestureService.RemoveTapHandler(OnTap);
    }

    private void OnTap(Tap tap)
    {
        if (Enabled) OnTouch.Raise(tap);
    }
}
