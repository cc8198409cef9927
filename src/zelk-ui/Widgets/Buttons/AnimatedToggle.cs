/*
 * Plays animator triggers to match a toggle's state. Init finds the animator and the label,
 * subscribes to OnChanged and shows the starting state. From then on a change goes through
 * OnToggleClick to the IsOn setter, which plays Enable or Disable, while OnEnabled plays Enabled
 * for a switch that is already on.
 */
namespace ZelkUI.Element.Buttons;

/// <summary>A switch whose state is shown by the animator on its object. Clicks count only after <see cref="Init"/>.</summary>
public sealed class AnimatedToggle : Toggle
{
    public static readonly int ENABLE_ANIMATION_NAME = Animator.Hash("Enable");
    public static readonly int DISABLE_ANIMATION_NAME = Animator.Hash("Disable");
    public static readonly int ENABLED_ANIMATION_NAME = Animator.Hash("Enabled");

    private UILabel? _label;
    private Animator? _animator;
    private bool _ignoreClick = true;

    public bool IgnoreClicks => _ignoreClick;

    public bool IsOn
    {
        get => On;
        set
        {
            SetQuietly(value);
            Play(value ? ENABLE_ANIMATION_NAME : DISABLE_ANIMATION_NAME);
        }
    }

    public string Label
    {
        // Needs Init first, which finds the label.
        set => _label!.Text = value;
    }

    public void Init(bool on)
    {
        _animator = Object.Get<Animator>();
        _label = Object.InChildren<UILabel>();
        OnChanged.Add(OnToggleClick);
        // Clicks are still ignored here, so OnToggleClick plays nothing if this assignment raises
        // OnChanged.
        On = on;
        if (on) Play(ENABLED_ANIMATION_NAME);
        _ignoreClick = false;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (On) Play(ENABLED_ANIMATION_NAME);
    }

    private void OnToggleClick(bool state)
    {
        if (!_ignoreClick) IsOn = state;
    }

    private void Play(int trigger)
    {
        // OnEnabled may play before Init has run, so the animator is looked up here if needed.
        _animator ??= Object.Get<Animator>() ?? throw new NullReferenceException($"No animator on {Object.Name}");
        _animator.SetTrigger(trigger);
    }
}
