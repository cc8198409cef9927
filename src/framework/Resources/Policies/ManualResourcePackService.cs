namespace ZelkCommons.Resources.ResourcePacks;

/// <summary>Keeps every pack until it is told to unload it. The game doesn't use this class.</summary>
public sealed class ManualResourcePackService : BaseResourcePackService
{
    private readonly HashSet<ResourcePack> _requestedPacks = [];

    public override void Unload(ResourcePack pack)
    {
        if (_requestedPacks.Remove(pack)) pack.UnloadPack();
    }

    public override void TryUnload(ResourcePack pack)
    {
    }

    public override void Clean(bool soft)
    {
        if (soft) return;
        foreach (var pack in _requestedPacks.ToArray()) Unload(pack);
    }

    protected override void AddReference(ResourcePack pack) => _requestedPacks.Add(pack);
}
