/*
 * Plays the opening and closing of a dialog's view and tells whether the opening has ended. Init
 * has to run first, on an object that already has a Canvas, because it finds the animator and
 * registers the handler that sets _opened. DialogController asks IsDialogOpened before it closes
 * the view.
 */
namespace ZelkUI.Dialog.Ui;

/// <summary>Turns a view into a dialog, which is sorted separately and has animations for opening and closing if the template has them.</summary>
public sealed class UIDialog : SceneComponent
{
    public const string OPEN_ANIMATION = "Open";
    public const string CLOSE_ANIMATION = "Close";
    public const string OPEN_STATE = "open";
    public const string CLOSE_STATE = "close";

    private AdvancedAnimator? _animator;
    private string _openStateName = OPEN_STATE;
    private string _closeStateName = CLOSE_STATE;
    private bool _opened;

    public bool Muted
    {
        set => Object.RequireComponent<Canvas>().Enabled = !value;
    }

    public void Init(string? openStateName, string? closeStateName)
    {
        _openStateName = openStateName ?? OPEN_STATE;
        _closeStateName = closeStateName ?? CLOSE_STATE;
        Object.GetOrCreateComponent<UiRaycaster>();
        _animator = Object.Get<AdvancedAnimator>();
        _animator?.RegisterStateCompleteHandler(_openStateName, () => _opened = true);
        Object.RequireComponent<Canvas>().OverrideSorting = true;
        Transform.LocalScale = Vector3.One;
    }

    public void PlayOpenAnimation()
    {
        Object.InChildren<DialogSound>()?.Play(opening: true);
        // If the state were missing, its complete handler would not set _opened, and closing would
        // wait for the full time limit.
        if (_animator?.HasAnimationParam(OPEN_ANIMATION) == true && Object.Get<Animator>()!.Controller!.HasState(_openStateName))
            _animator.SetTrigger(OPEN_ANIMATION);
        else
            _opened = true;
    }

    /// <summary>
    /// Without an animator, or on an inactive object, there is no opening to wait for.
    /// </summary>
    public bool IsDialogOpened() => _animator == null || !Object.ActiveInScene || _opened;

    public void PlayCloseAnimation(Action callback)
    {
        _opened = false;
        Object.InChildren<DialogSound>()?.Play(opening: false);
        ClosingAnimation.Play(_animator, _closeStateName, callback);
    }
}
