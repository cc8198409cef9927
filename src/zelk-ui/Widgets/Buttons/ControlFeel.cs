namespace ZelkUI.Element.Buttons;

/// <summary>
/// Makes a control a little smaller while it is pressed, shows a ring around it when it is selected with the keys, and dims
/// its captions while it is disabled.
/// </summary>
public sealed class ControlFeel : SceneComponent, IPointerDown, IPointerUp
{
    private const float PressedScale = 0.96f;
    private const float Seconds = 0.08f;

    private static readonly Rgba _pale = Rgba.White.WithAlpha(0.4f);

    private Graphic? _ring;
    private Selectable? _control;
    private Tween? _motion;
    private bool _dimmed;

    public void OnPointerDown(PointerEvent e)
    {
        if (_control is { Interactable: true }) MoveTo(PressedScale);
    }

    public void OnPointerUp(PointerEvent e) => MoveTo(1);

    protected override void OnCreated() => _control = Object.Get<Selectable>();

    protected override void OnEnabled()
    {
        Resize(1);
        Look();
    }

    protected override void OnUpdate() => Look();

    private void Look()
    {
        if (_control == null) return;
        if (_ring != null) _ring.Enabled = UiInput.KeysInUse && UiInput.Selected == Object;
        if (_dimmed != _control.Interactable) return;
        _dimmed = !_dimmed;
        foreach (var caption in Object.AllInChildren<Graphic>(inactive: true))
        {
            // The control itself dims its own picture.
            if (caption.Object != Object) caption.Tint = _dimmed ? _pale : Rgba.White;
        }
    }

    private void MoveTo(float scale)
    {
        _motion?.Kill();
        _motion = Tween.Value(this, Transform.LocalScale.X, scale, Seconds, Resize).Real();
    }

    private void Resize(float scale)
    {
        Transform.LocalScale = new Vector3(scale, scale, 1);
        if (Object.Get<Graphic>() is { } area) area.HitScale = 1 / scale;
    }
}
