/*
 * Counts references per pack and leaves a pack loaded when its count falls to zero. The inherited
 * Load adds a reference, TryUnload takes one away, and giving back the last one starts a soft
 * cleaning.
 */
namespace ZelkCommons.Resources.ResourcePacks;

/// <summary>Keeps unused packs until all packs together exceed a size; then unloads those first that have been unused longest.</summary>
public sealed class CachedResourcePackService : BaseResourcePackService
{
    private readonly Dictionary<ResourcePack, BundleData> _requestedPacks = [];
    private long _memorySizeForBundles = 100 * SystemUtils.BYTES_IN_MEGABYTES;

    /// <summary>In bytes.</summary>
    public void Init(long cacheSize) => _memorySizeForBundles = cacheSize;

    public override void Unload(ResourcePack pack)
    {
        // The entry goes together with its count, so a TryUnload that comes later finds the pack
        // unknown and only logs it.
        if (!_requestedPacks.ContainsKey(pack)) return;
        pack.UnloadPack();
        _requestedPacks.Remove(pack);
    }

    public override void TryUnload(ResourcePack pack)
    {
        if (!_requestedPacks.TryGetValue(pack, out var data))
        {
            LogUnknown(pack);
            return;
        }
        data.RemoveReference();
        if (data.ReferenceCount == 0) Clean(true);
    }

    public override void Clean(bool soft)
    {
        var size = _requestedPacks.Values.Sum(data => data.Size);
        // Packaged packs report a size of -1 and so are not picked.
        var unused = _requestedPacks.Values.Where(data => data is { ReferenceCount: 0, Size: > 0 }).OrderBy(data => data.LastAccess);
        // Copied first, because Unload removes entries from the dictionary that the query reads.
        foreach (var data in unused.ToArray())
        {
            // With a limit of 100, a used pack of 50 and unused ones of 60 and 30, the older 60
            // goes; 80 remain and the 30 stays.
            if (soft && size < _memorySizeForBundles) return;
            Unload(data.Pack);
            size -= data.Size;
        }
    }

    protected override void AddReference(ResourcePack pack)
    {
        if (!_requestedPacks.TryGetValue(pack, out var data)) _requestedPacks.Add(pack, data = new BundleData(pack));
        data.AddReference();
    }

    private sealed class BundleData(ResourcePack pack)
    {
        public ResourcePack Pack { get; } = pack;
        public long Size { get; } = pack.GetPackSize();
        public float LastAccess { get; private set; }
        public int ReferenceCount { get; private set; }

        public void AddReference() => Change(1);

        public void RemoveReference() => Change(-1);

        private void Change(int references)
        {
            ReferenceCount += references;
            // Set on giving back too, so the unused time starts at the last release.
            LastAccess = Clock.RealTime;
        }
    }
}
