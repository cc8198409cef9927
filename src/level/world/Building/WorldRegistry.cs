namespace Noxel.Location;

/// <summary>The things of a house, in order and by name. If several have the same name, the name leads to the first of them.</summary>
internal sealed class WorldRegistry
{
    private readonly List<PrefabModel> _things = [];
    private readonly Dictionary<string, PrefabModel> _byName = [];

    public WorldRegistry(IEnumerable<PrefabModel> things)
    {
        foreach (var thing in things) Add(thing);
    }

    public IReadOnlyDictionary<string, PrefabModel> ByName => _byName;

    /// <summary>All things, even destroyed ones that nobody has removed.</summary>
    public List<PrefabModel> All => _things;

    /// <summary>All things that still exist.</summary>
    public IEnumerable<PrefabModel> Things => _things.Where(IsThere);

    public PrefabModel? Find(string name) => _byName.GetValueOrDefault(name) is { } thing && IsThere(thing) ? thing : null;

    public void Add(PrefabModel thing)
    {
        if (!_things.Contains(thing)) _things.Add(thing);
        if (Find(thing.Name) == null) _byName[thing.Name] = thing;
    }

    public void Remove(string name)
    {
        if (_byName.TryGetValue(name, out var thing)) Remove(thing);
    }

    public void Remove(PrefabModel thing)
    {
        _things.Remove(thing);
        var name = thing.Name;
        if (_byName.GetValueOrDefault(name) != thing) return;
        _byName.Remove(name);
        if (_things.Find(other => IsThere(other) && other.Name == name) is { } heir) _byName.Add(name, heir);
    }

    private static bool IsThere(PrefabModel thing) => thing.Alive;
}
