namespace Noxel.Player.Effects;

/// <summary>An effect made of one picture that fades in or out.</summary>
public abstract class ImageScreenEffect : SceneComponent, INoxelScreenEffect
{
    private Image? _image;

    private Image Image => _image ??= Object.InChildren<Image>() ?? throw new NullReferenceException($"{Name} has no picture");

    public virtual IPromise PrepareEffect() => Promise.Resolved();

    public abstract IPromise StartEffect();

    public virtual IPromise StopEffect()
    {
        DestroyEffect();
        return Promise.Resolved();
    }

    /// <summary>Fades the picture's opacity, in game time.</summary>
    protected IPromise Fade(float from, float to, float seconds)
    {
        var done = new Promise();
        Image.RendererAlpha = from;
        Image.CrossFade(to, seconds);
        Tween.Delay(this, seconds).Then(done.Resolve);
        return done;
    }

    protected void DestroyEffect()
    {
        if (Alive) Destroy(Object);
    }
}

[UIController("UI/ScreenEffect/pfDeathScreenEffect@embeded")]
public sealed class GameOverScreenEffect : ImageScreenEffect
{
    private const float EffectTime = 2;

    /// <summary>Seconds for which a dying player still hears the monster while his view fades.</summary>
    private const float TimeToHear = 0.8f;

    [Inject] private AudioService _audioService = null!;

    public override IPromise StartEffect()
    {
        Tween.Delay(this, TimeToHear).Then(_audioService.Mute);
        // A dialog may come next, and its sounds must be heard.
        return Fade(0, 1, EffectTime).Then(_audioService.UnMute);
    }
}

public abstract class FlashScreenEffect : ImageScreenEffect
{
    private const float EffectTime = 0.5f;

    public override IPromise StartEffect() => Fade(0, 1, EffectTime);

    public override IPromise StopEffect() => Fade(1, 0, EffectTime).Then(DestroyEffect);
}

/// <summary>The marks of the monster's claws.</summary>
[UIController("UI/ScreenEffect/pfHitScreenEffect@embeded")]
public sealed class HitPlayerScreenEffect : FlashScreenEffect;

/// <summary>The pain of a bite or a fall.</summary>
[UIController("UI/ScreenEffect/pfTrapScreenEffect@embeded")]
public sealed class HurtPlayerScreenEffect : FlashScreenEffect;

/// <summary>The boards before a hidden player's eyes, until he comes out.</summary>
[UIController("UI/ScreenEffect/pfHideScreenEffect@embeded")]
public sealed class PlayerInSafePlaceScreenEffect : ImageScreenEffect
{
    private const float EffectTime = 1;

    private readonly Promise _shown = new();

    public override IPromise StartEffect()
    {
        Fade(0, 1, EffectTime).Done();
        return _shown;
    }

    public override IPromise StopEffect() => Fade(1, 0, EffectTime).Then(() =>
    {
        DestroyEffect();
        _shown.Resolve();
    });
}

public abstract class WakingScreenEffect(float seconds) : ImageScreenEffect
{
    [Inject] private AudioService _audioService = null!;

    public override IPromise StartEffect()
    {
        _audioService.UnMute();
        return Fade(1, 0, seconds);
    }
}

/// <summary>A new day begins: the black fades, and sound comes back.</summary>
[UIController("UI/ScreenEffect/pfDeathScreenEffect@embeded")]
public sealed class StartIterationScreenEffect() : WakingScreenEffect(3);

/// <summary>A new day begins for a player who has skipped the morning: the black fades quickly, and sound comes back.</summary>
[UIController("UI/ScreenEffect/pfDeathScreenEffect@embeded")]
public sealed class BlinkScreenEffect() : WakingScreenEffect(0.8f);

/// <summary>Throbs with the pain until the player is free of the trap.</summary>
[UIController("UI/ScreenEffect/pfTrapScreenEffect@embeded")]
public sealed class TrapCaptureScreenEffect : ImageScreenEffect
{
    private const float EffectCycleTime = 0.1f;

    [Inject] private TimerService _timerService = null!;
    private float _alpha = 1;

    public override IPromise StartEffect()
    {
        Fade(0, 1, EffectCycleTime).Done();
        Pulse();
        return new Promise();
    }

    private void Pulse() => _timerService.Wait(EffectCycleTime).Done(() =>
    {
        if (!Alive) return;
        var from = _alpha;
        if (_alpha <= 0) from = _alpha = 1;
        _alpha -= EffectCycleTime;
        Fade(from, _alpha, EffectCycleTime).Done();
        Pulse();
    });
}

/// <summary>A black screen with the number of the day.</summary>
[UIController("UI/ScreenEffect/pfBlackScreenEffect@embeded")]
public sealed class BlackIterationScreenEffect : SceneComponent, INoxelScreenEffect
{
    private const int BlackScreenTime = 3;

    private readonly PromiseTimer _timer = new();
    [Inject] private UIService _uiService = null!;
    private IterationPanel _iterationPanel = null!;

    public IPromise PrepareEffect() => _uiService.Create<IterationPanel>(UiModel.Create<IterationPanel>().Container(Object))
        .Then(panel => { _iterationPanel = panel; });

    public IPromise StartEffect() => Promise.All([_iterationPanel.ShowPanel(), _timer.WaitFor(BlackScreenTime)]);

    public IPromise StopEffect()
    {
        if (Alive) Destroy(Object);
        return Promise.Resolved();
    }

    protected override void OnUpdate() => _timer.Tick(Clock.Delta);
}
