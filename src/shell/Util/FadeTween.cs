namespace Noxel.Util;

/// <summary>Tweens that run together and are stopped together.</summary>
public abstract class FadeTween(Action? onComplete)
{
    private readonly List<Tween> _tweens = [];

    /// <summary>Stops without completing.</summary>
    public void Kill()
    {
        foreach (var tween in _tweens) tween.Kill();
        _tweens.Clear();
    }

    private protected void Start(Tween tween) => _tweens.Add(tween.Real());

    /// <summary>Completes the fade after its time, or before the call returns when the time is 0.</summary>
    private protected void Finish(EngineObject target, float fadeTime, Action? last = null)
    {
        if (fadeTime <= 0) Complete();
        else Start(Tween.Delay(target, fadeTime).Then(Complete));

        void Complete()
        {
            last?.Invoke();
            onComplete?.Invoke();
        }
    }
}
