namespace Noxel.Boost;

/// <summary>Buffs: what changes the player and the monster in this level, and for how long.</summary>
public sealed class ModificationService : GameEventDispatcher, IWorldServiceInitiable
{
    private readonly List<Modifier> _modifiers = [];
    private readonly Dictionary<(ModifierTarget, string), float> _cachedValues = [];

    public void Init()
    {
    }

    public void Add(Modifier modifier)
    {
        _modifiers.Add(modifier);
        _cachedValues.Remove((modifier.Target, modifier.Source));
        Dispatch(new ModificationEvent(ModificationEvent.ADD, modifier));
    }

    public void Remove(Modifier modifier)
    {
        _modifiers.Remove(modifier);
        _cachedValues.Remove((modifier.Target, modifier.Source));
        Dispatch(new ModificationEvent(ModificationEvent.REMOVE, modifier));
    }

    /// <summary>Adds and then multiplies by all modifiers. The result is kept until a modifier comes or goes, so all callers must pass the same unmodified value.</summary>
    public float Modify(ModifierTarget target, string source, float value)
    {
        if (_cachedValues.TryGetValue((target, source), out var known)) return known;
        var matching = _modifiers.FindAll(modifier => modifier.Target == target && modifier.Source == source);
        foreach (var modifier in matching.Where(modifier => modifier.ModifierType == ModifierType.SUM)) value += modifier.Value;
        foreach (var modifier in matching.Where(modifier => modifier.ModifierType == ModifierType.MULTIPLY)) value *= modifier.Value;
        return _cachedValues[(target, source)] = value;
    }

    protected override void OnUpdate()
    {
        // Listeners that hear of the removal may add or remove other modifiers.
        for (var i = _modifiers.Count - 1; i >= 0; i--)
        {
            if (i >= _modifiers.Count) continue;
            var modifier = _modifiers[i];
            modifier.Duration -= Clock.Delta;
            if (modifier.Duration <= 0) Remove(modifier);
        }
    }
}
