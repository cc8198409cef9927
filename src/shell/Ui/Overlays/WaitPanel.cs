namespace Noxel.Core.UI.Overlay.Panel;

/// <summary>A message that comes and goes with an animation.</summary>
public abstract class WaitPanel : SceneComponent
{
    /// <summary>The state and the trigger of the closing animation.</summary>
    private const string HideAnimation = "Hide";

    private static readonly int _hideTriggerName = Animator.Hash(HideAnimation);

    [UITextBinding("Description")] private TextBinding _text = null!;
    [InjectComponent] private Animator _animator = null!;
    private bool _hidden = true;
    private bool _leaving;
    private Action? _hideCallback;

    public string Text
    {
        set => _text.Text = value;
    }

    public void Show(string message)
    {
        Text = message;
        _hidden = false;
        // Switching off a panel that is still closing makes it start again with its opening animation.
        if (_leaving) Object.Active = false;
        _leaving = false;
        Object.Active = true;
    }

    /// <summary>A hidden panel calls back at once.</summary>
    public void Hide(Action hideCallback)
    {
        _hideCallback = hideCallback;
        if (_hidden)
        {
            hideCallback();
            return;
        }
        // A second trigger for the closing animation would stay set, and close the panel as soon as it is shown again.
        if (!_leaving) _animator.SetTrigger(_hideTriggerName);
        _leaving = true;
    }

    protected override void OnUpdate()
    {
        if (!_leaving || _animator.InTransition || !_animator.Current.Is(HideAnimation) || _animator.Current.Time < 1) return;
        (_hidden, _leaving) = (true, false);
        Object.Active = false;
        _hideCallback?.Invoke();
    }

    [UICreated]
    private void Init()
    {
        this.InjectComponents();
        Object.Active = false;
    }
}

[UIController("LockPanel")]
public sealed class LockPanel : WaitPanel;

[UIController("ThrobberPanel")]
public sealed class ThrobberPanel : WaitPanel;
