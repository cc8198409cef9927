namespace Noxel.Util;

/// <summary>Fades all that a container shows, in real time. Its buttons work only while it is visible.</summary>
public sealed class ContainerFadeTween : FadeTween
{
    private readonly SceneObject _target;

    private ContainerFadeTween(SceneObject target, Action? onComplete) : base(onComplete) => _target = target;

    public static ContainerFadeTween Create(SceneObject target, Action? onComplete = null) => new(target, onComplete);

    /// <summary>Shows the container.</summary>
    public void FadeOut(float fadeTime, float targetAlpha)
    {
        Kill();
        _target.Active = true;
        Fade(fadeTime, targetAlpha, buttons: true);
        Finish(_target, fadeTime);
    }

    /// <summary>Hides the container, and switches it off when nothing of it is left to see.</summary>
    public void FadeIn(float fadeTime, float targetAlpha)
    {
        Kill();
        Fade(fadeTime, targetAlpha, buttons: false);
        Finish(_target, fadeTime, () => _target.Active = targetAlpha >= 0.001f);
    }

    private void Fade(float fadeTime, float targetAlpha, bool buttons)
    {
        foreach (var graphic in _target.AllInChildren<Graphic>())
        {
            if (fadeTime <= 0) graphic.Color = graphic.Color.WithAlpha(targetAlpha);
            else Start(Tween.Fade(graphic, targetAlpha, fadeTime));
        }
        foreach (var button in _target.AllInChildren<Button>()) button.Enabled = buttons;
    }
}
