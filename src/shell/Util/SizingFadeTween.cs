/*
 * Animates the preferred height of a layout element between 0 and a given height. Both directions
 * go through Resize, which replaces any resize still running.
 */
namespace Noxel.Util;

/// <summary>Opens and closes an element by changing its height. The game doesn't use this class.</summary>
public sealed class SizingFadeTween : FadeTween
{
    private readonly LayoutElement _target;
    private readonly float _height;

    private SizingFadeTween(LayoutElement target, float height, Action? onComplete) : base(onComplete) => (_target, _height) = (target, height);

    public static SizingFadeTween Create(LayoutElement target, float height, Action? onComplete = null) => new(target, height, onComplete);

    /// <summary>
    /// Opens the element, whereas FadeIn of ContainerFadeTween hides its container.
    /// </summary>
    public void FadeIn(float fadeTime) => Resize(_height, fadeTime);

    public void FadeOut(float fadeTime) => Resize(0, fadeTime);

    private void Resize(float height, float fadeTime)
    {
        // Also stops the delay that Finish started, so an interrupted resize doesn't report
        // completion.
        Kill();
        // Without a fade time the height is set directly, and Finish then completes before this
        // call returns.
        if (fadeTime <= 0) _target.PreferredHeight = height;
        else Start(Tween.Preferred(_target, new Vector2(_target.PreferredWidth, height), fadeTime));
        Finish(_target, fadeTime);
    }
}
