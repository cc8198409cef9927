/*
 * Gives the pack policies a shared way to load, while subclasses count the references and choose
 * when a pack goes.
 */
namespace ZelkCommons.Resources.ResourcePacks;

public abstract class BaseResourcePackService : SceneComponent, IResourcePackService
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<BaseResourcePackService>();

    public IPromise<ResourcePack> Load(ResourcePack pack) => new Promise<ResourcePack>((resolve, reject) =>
    {
        // Counted before loading starts, so that a cleaning in the meantime finds the pack in use
        // and a failed load has a reference to give back.
        AddReference(pack);
        if (pack.IsPackLoaded()) resolve(pack);
        else pack.LoadPack().Done(() => resolve(pack), reject);
    });

    public abstract void Unload(ResourcePack pack);
    public abstract void TryUnload(ResourcePack pack);
    public abstract void Clean(bool soft);

    protected abstract void AddReference(ResourcePack pack);

    protected static void LogUnknown(ResourcePack pack) =>
        _logger.Error($"Release pack '{(pack as BundlePack)?.PackName ?? pack.GetType().Name}', that not requested");
}
