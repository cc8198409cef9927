/*
 * Runs a timed modifier for a boost. Using the slot takes the boost out of BoostService's list
 * without a Remove event, so the slot stays on screen while the modifier works. When
 * ModificationService reports that the modifier is gone, the slot tells BoostService, whose event
 * makes the panel drop the slot.
 */
namespace Noxel.Boost.UI;

/// <summary>A boost that works for some time. A ring shows how much of it is left.</summary>
[UIController("UI/Panel/Location/pfBoostSlot@embeded")]
public sealed class ModificationBoostSlot : SessionBoostSlot
{
    [Inject] private ModificationService _modificationService = null!;
    [Inject] private BoostService _boostService = null!;
    [UIComponentBinding("Cooldown")] private Image _cooldown = null!;
    private Modifier? _modifier;
    /// <summary>
    /// The full time, kept apart because the modifier's own Duration runs down.
    /// </summary>
    private float _duration;

    public bool Active => _modifier != null;

    protected override void Use()
    {
        if (Active || Boost is not { } boost) return;
        _boostService.UseBoostWithoutNotify(boost.BoostId);
        _boostService.LockBoostForBuy(boost.BoostId, true);
        var descriptor = Boosts.Require(boost.BoostId);
        _duration = descriptor.ModificatorDuration;
        _modifier = new Modifier
        {
            Target = descriptor.ModifierTarget,
            ModifierType = descriptor.ModifierType,
            Source = descriptor.ModificatorSource,
            Value = descriptor.ModificatorValue,
            Duration = _duration,
        };
        Busy = true;
        _modificationService.Add(_modifier);
    }

    protected override void OnUpdate()
    {
        // With 12 left of 30, the ring is filled to 0.4.
        if (_modifier is { } modifier) _cooldown.FillAmount = modifier.Duration / _duration;
    }

    [UICreated]
    private void Init(BoostModel boost)
    {
        Show(boost);
        Listening.To<ModificationEvent>(_modificationService, ModificationEvent.REMOVE, OnModifierRemoved);
    }

    private void OnModifierRemoved(ModificationEvent evt)
    {
        // Other modifiers end with the same event, so the slot reacts to its own one alone.
        if (evt.Modifier != _modifier || Boost is not { } boost) return;
        _modifier = null;
        _cooldown.FillAmount = 0;
        _boostService.LockBoostForBuy(boost.BoostId, false);
        _boostService.SendUseBoostEvent(boost);
        Boost = null;
    }
}
