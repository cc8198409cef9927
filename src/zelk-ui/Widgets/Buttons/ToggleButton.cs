namespace ZelkUI.Element.Buttons;

/// <summary>A switch that fades between two pictures.</summary>
public sealed class ToggleButton : Selectable, IPointerClick
{
    private Image? _onImage, _offImage;
    private float _slideTime = 0.25f;
    private Rgba _disabledColor = new(0.78f, 0.78f, 0.78f);
    private bool _isOn;
    private Image? _image;
    private Rgba _enabledColor;

    // The colour of the switch's picture already shows that it is disabled.
    public ToggleButton() => DisabledTint = Rgba.White;

    /// <summary>Raised only by clicks, not when <see cref="IsOn"/> is set.</summary>
    public UiEvent OnClick { get; set; } = new();

    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (_isOn == value) return;
            _isOn = value;
            PlaySwitchAnimation(true);
        }
    }

    public new bool Interactable
    {
        get => base.Interactable;
        set
        {
            base.Interactable = value;
            FindImage();
            if (_image != null) _image.Color = value ? _enabledColor : _disabledColor;
        }
    }

    public void OnPointerClick(PointerEvent? e)
    {
        if (!Interactable || e is { Button: not PointerButton.Left }) return;
        _isOn = !_isOn;
        PlaySwitchAnimation(false);
        OnClick.Raise();
    }

    public void PlaySwitchAnimation(bool immediately)
    {
        Fade(_onImage, _isOn ? 1 : 0, immediately);
        Fade(_offImage, _isOn ? 0 : 1, immediately);
    }

    protected override void OnCreated() => FindImage();

    private void FindImage()
    {
        if (_image != null || Object.Get<Image>() is not { } image) return;
        (_image, _enabledColor) = (image, image.Color);
    }

    private void Fade(Image? image, float alpha, bool immediately)
    {
        if (image == null) return;
        Tween.KillAll(image);
        // In real time, because settings are changed while the game is paused.
        if (!immediately && !MathUtils.IsFloatEquals(_slideTime, 0)) Tween.Fade(image, alpha, _slideTime).Real();
        else image.Color = image.Color.WithAlpha(alpha);
    }
}
