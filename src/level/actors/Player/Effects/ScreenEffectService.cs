/*
 * Creates full-screen effects by kind, plays them and stops them, and keeps a black fog ready to
 * cover the screen between them. PlayEffect loads the effect's UI, prepares it, lifts the fog,
 * starts it and stops it when its promise resolves. StopEffect can end it earlier. Both sides
 * share the list of current effects, and whichever removes an entry is the one that stops it. Init
 * has to run first, since it injects the services; ScreenEffectComponent offers the same calls by
 * name.
 */
namespace Noxel.Player.Effects;

/// <summary>
/// The numbers index the stop counters, which are as many as the entries of the effect table. A new
/// kind needs the next number and an entry there.
/// </summary>
public enum NoxelScreenEffect
{
    DIE = 0,
    SAFE_PLACE = 1,
    HIT = 2,
    TRAP_CAPTURE = 3,
    START_ITERATION = 4,
    BLACK_ITERATION_SCREEN = 5,
    HURT = 6,
    BLINK = 7,
}

public static class NoxelScreenEffectExtensions
{
    /// <summary>
    /// SAFE_PLACE gives "safe_place", which ValueOf reads back since it ignores case. A number
    /// without a name gives an empty string.
    /// </summary>
    public static string GetName(this NoxelScreenEffect effect) => Enum.GetName(effect)?.ToLowerInvariant() ?? "";

    /// <summary>
    /// Throws on a name that is no member.
    /// </summary>
    public static NoxelScreenEffect ValueOf(string name) => Enum.Parse<NoxelScreenEffect>(name, ignoreCase: true);
}

/// <summary>A picture over the whole screen. The effect ends by itself or when it is stopped.</summary>
public interface INoxelScreenEffect
{
    IPromise StopEffect();
    IPromise PrepareEffect();
    IPromise StartEffect();
}

/// <summary>Shows what happens to the player's eyes: blows, death, hiding, the night between two days.</summary>
public sealed class ScreenEffectService : SceneComponent
{
    private const string FogPrefab = "UI/ScreenEffect/pfScreenEffectFog@embeded";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<ScreenEffectService>();

    private static readonly Dictionary<NoxelScreenEffect, Type> _effects = new()
    {
        [NoxelScreenEffect.DIE] = typeof(GameOverScreenEffect),
        [NoxelScreenEffect.SAFE_PLACE] = typeof(PlayerInSafePlaceScreenEffect),
        [NoxelScreenEffect.HIT] = typeof(HitPlayerScreenEffect),
        [NoxelScreenEffect.HURT] = typeof(HurtPlayerScreenEffect),
        [NoxelScreenEffect.TRAP_CAPTURE] = typeof(TrapCaptureScreenEffect),
        [NoxelScreenEffect.START_ITERATION] = typeof(StartIterationScreenEffect),
        [NoxelScreenEffect.BLINK] = typeof(BlinkScreenEffect),
        [NoxelScreenEffect.BLACK_ITERATION_SCREEN] = typeof(BlackIterationScreenEffect),
    };

    private readonly List<(NoxelScreenEffect Kind, INoxelScreenEffect Effect)> _currentEffects = [];

    /// <summary>How often each kind of effect was stopped. An effect that was stopped while it loaded must not begin.</summary>
    private readonly int[] _stops = new int[_effects.Count];
    [Inject] private UIService _uiService = null!;
    [Inject] private ResourceService _resourceService = null!;
    private SceneObject? _screenEffectFog;
    /// <summary>
    /// Remembers the last request while the fog prefab still loads, so that Init can apply it to
    /// the new object.
    /// </summary>
    private bool _fogWanted;

    public bool EffectsEnabled { get; set; } = true;

    public void Init()
    {
        AppContext.Inject(this);
        _resourceService.LoadPrefab(FogPrefab).Done(template =>
        {
            // This component may have been destroyed during the load; the fog would then have no
            // parent to live in.
            if (!Alive) return;
            _screenEffectFog = template.Create(Transform);
            _screenEffectFog.Active = _fogWanted;
        });
    }

    /// <summary>Resolves when the effect has played. For an effect without an end of its own, that is when it is stopped.</summary>
    public IPromise PlayEffect(NoxelScreenEffect effect)
    {
        if (!EffectsEnabled) return Promise.Resolved();
        // Taken before the load. If the count is 2 now and StopEffect makes it 3 meanwhile, the
        // loaded effect is destroyed unseen and the promise still resolves.
        var stops = _stops[(int)effect];
        return _uiService.Create(UiModel.Create(Require(effect)).Container(Object)).Then(controller =>
        {
            if (_stops[(int)effect] != stops)
            {
                Destroy(controller.Object);
                return Promise.Resolved();
            }
            var playing = (INoxelScreenEffect)controller;
            _currentEffects.Add((effect, playing));
            return playing.PrepareEffect()
                .Then(() =>
                {
                    // The fog goes only once the effect is prepared, so the scene doesn't show
                    // through while it loads.
                    HideScreenEffectFog();
                    return playing.StartEffect();
                })
                .Then(() =>
                {
                    // Ends only this effect, since others of its kind may go on.
                    if (_currentEffects.Remove((effect, playing))) playing.StopEffect().Done();
                });
        });
    }

    /// <summary>
    /// The switch is checked before the name is read, so an unknown name doesn't throw while
    /// effects are off.
    /// </summary>
    public IPromise PlayEffect(string name) => EffectsEnabled ? PlayEffect(NoxelScreenEffectExtensions.ValueOf(name)) : Promise.Resolved();

    public IPromise StopEffect(NoxelScreenEffect effect)
    {
        // Throws for a kind without an entry before its number is used as an index.
        Require(effect);
        _stops[(int)effect]++;
        return Stop(_currentEffects.FindAll(playing => playing.Kind == effect));
    }

    public IPromise StopEffect(string name) => EffectsEnabled ? StopEffect(NoxelScreenEffectExtensions.ValueOf(name)) : Promise.Resolved();

    public IPromise StopAllEffects()
    {
        _logger.Trace($"{_currentEffects.Count} screen effects end");
        // Passes a copy, because Stop empties the list before it goes through the ending effects.
        return Stop([.. _currentEffects]);
    }

    /// <summary>Keeps the screen black until the next effect begins.</summary>
    public void ShowScreenEffectFog() => SetFog(true);

    public void HideScreenEffectFog() => SetFog(false);

    private static Type Require(NoxelScreenEffect effect) =>
        _effects.GetValueOrDefault(effect) ?? throw new InvalidOperationException($"EFFECTS DONT CONTAINS KEY {effect}");

    private IPromise Stop(List<(NoxelScreenEffect Kind, INoxelScreenEffect Effect)> ending)
    {
        // Must come before the effects are stopped. Stopping the hiding-place effect resolves its
        // start promise, and the continuation in PlayEffect would stop it a second time if it
        // still found the entry.
        _currentEffects.RemoveAll(ending.Contains);
        return Promise.All(ending.ConvertAll(playing => playing.Effect.StopEffect()));
    }

    private void SetFog(bool on)
    {
        _fogWanted = on;
        if (_screenEffectFog is { } fog) fog.Active = on;
    }
}

/// <summary>Lets templates and their animations start effects.</summary>
public sealed class ScreenEffectComponent : SceneComponent
{
    [Inject] private ScreenEffectService _screenEffectService = null!;

    public void PlayEffect(string name) => _screenEffectService.PlayEffect(name).Done();

    public void StopEffect(string name) => _screenEffectService.StopEffect(name).Done();

    protected override void OnCreated() => AppContext.Inject(this);
}
