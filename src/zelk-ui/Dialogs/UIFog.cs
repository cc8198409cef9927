/*
 * Resets the scale, position and size offset of a fog and plays its animations if the template has
 * an Animator. The object needs its Canvas before this component is added, because OnCreated
 * requires one.
 */
namespace ZelkUI.Dialog.Ui;

/// <summary>Dims the whole screen behind a dialog.</summary>
public sealed class UIFog : SceneComponent
{
    public const string OPEN_ANIMATION = "Open";
    public const string CLOSE_ANIMATION = "Close";
    public const string CLOSE_STATE = "close";

    private AdvancedAnimator? _animator;

    public bool Muted
    {
        set => Object.RequireComponent<Canvas>().Enabled = !value;
    }

    public void PlayOpenAnimation()
    {
        // Nothing waits for the end of this animation, so unlike in UIDialog no state is checked.
        if (_animator?.HasAnimationParam(OPEN_ANIMATION) == true) _animator.SetTrigger(OPEN_ANIMATION);
    }

    public void PlayCloseAnimation(Action callback) => ClosingAnimation.Play(_animator, CLOSE_STATE, callback);

    protected override void OnCreated()
    {
        // Without an Animator, _animator stays null and the opening plays nothing.
        if (Object.Get<Animator>() != null) _animator = Object.GetOrCreateComponent<AdvancedAnimator>();
        Object.GetOrCreateComponent<UiRaycaster>();
        Object.RequireComponent<Canvas>().OverrideSorting = true;
        var rect = (RectTransform)Transform;
        rect.LocalScale = Vector3.One;
        (rect.AnchoredPosition, rect.SizeDelta) = (Vector2.Zero, Vector2.Zero);
    }
}
