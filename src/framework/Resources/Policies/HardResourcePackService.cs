/*
 * Keeps a reference count per pack and unloads the pack within the call that gives back the last
 * one. A soft cleaning does nothing, while a hard one unloads packs that are still in use.
 */
namespace ZelkCommons.Resources.ResourcePacks;

/// <summary>Unloads a pack as soon as nobody uses it. The game doesn't use this class.</summary>
public sealed class HardResourcePackService : BaseResourcePackService
{
    private readonly OrderedDictionary<ResourcePack, int> _requestedPacks = [];

    public override void Unload(ResourcePack pack)
    {
        if (!_requestedPacks.ContainsKey(pack)) return;
        pack.UnloadPack();
        _requestedPacks.Remove(pack);
    }

    public override void TryUnload(ResourcePack pack)
    {
        // A count of 2 becomes 1, and the next call unloads the pack and drops its entry, so a
        // stored count is at least 1.
        if (!_requestedPacks.TryGetValue(pack, out var references)) LogUnknown(pack);
        else if (references == 1) Unload(pack);
        else _requestedPacks[pack] = references - 1;
    }

    public override void Clean(bool soft)
    {
        if (soft) return;
        foreach (var pack in _requestedPacks.Keys.ToArray()) Unload(pack);
    }

    protected override void AddReference(ResourcePack pack) => _requestedPacks[pack] = _requestedPacks.GetValueOrDefault(pack) + 1;
}
