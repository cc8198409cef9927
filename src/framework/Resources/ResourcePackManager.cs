namespace ZelkCommons.Resources;

/// <summary>Knows the packs by name and which others each needs; the load policy does the loading.</summary>
public sealed class ResourcePackManager : SceneComponent
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<ResourcePackManager>();
    private static readonly HashSet<string> _notUnloadablePacks = [];

    [Inject] private IResourcePackService _resourcePackService = null!;
    private readonly OrderedDictionary<string, ResourcePack> _resourcePacks = [];
    private readonly Dictionary<string, List<string>> _dependencies = [];
    private int _loadPackCount;
    private bool _cleanAfterPacksLoaded;
    private bool _cleanAfterPacksLoadedSoft = true;
    private bool _destroying;
    private Action? _onCleanCompleteAction;

    public void AddResourcePack(string packName, ResourcePack bundlePack)
    {
        if (!_resourcePacks.TryAdd(packName, bundlePack))
        {
            _logger.Warn($"Try to add already added pack '{packName}'");
            return;
        }
        if (!_notUnloadablePacks.Contains(packName)) return;
        _logger.Warn("incorrect state pack should be loaded");
        _resourcePackService.Load(bundlePack).Done();
    }

    /// <summary>The needed packs may be added later.</summary>
    public void AddDependencies(string packName, List<string> dependencies) => _dependencies[packName] = dependencies;

    /// <summary>Loads the pack and never unloads it.</summary>
    public IPromise RegisterNotUnloadablePackName(string packName)
    {
        _notUnloadablePacks.Add(packName);
        return _resourcePacks.TryGetValue(packName, out var pack)
            ? _resourcePackService.Load(pack).Then(_ => { })
            : Promise.Rejected(new Exception("load resources before exist on disk"));
    }

    /// <summary>Whether a pack of this name was added.</summary>
    public bool IsPackLoaded(string packName) => _resourcePacks.ContainsKey(packName);

    /// <summary>With a callback, the cleaning always waits for the end of a pack load, even if none is running at the moment.</summary>
    public void FreeMemory(bool soft, Action? onCleanComplete = null)
    {
        _onCleanCompleteAction = onCleanComplete;
        if (onCleanComplete != null || _loadPackCount > 0)
        {
            _cleanAfterPacksLoaded = true;
            _cleanAfterPacksLoadedSoft = soft;
        }
        else
        {
            _resourcePackService.Clean(soft);
        }
    }

    /// <summary>Loads the pack and all it needs, and takes a reference on each. A failed load gives them back.</summary>
    public IPromise<ResourcePack> LoadPack(string packName)
    {
        Dictionary<string, ResourcePack> required;
        try
        {
            required = GetRequiredPacks(packName);
        }
        catch (Exception error)
        {
            return Promise<ResourcePack>.Rejected(error);
        }

        var result = new Promise<ResourcePack>();
        var loads = required.Values.Select(pack => (IPromise)_resourcePackService.Load(pack)).ToArray();
        _loadPackCount++;
        Promise.All(loads).Done(
            () =>
            {
                if (_destroying) result.Reject(new PromiseCancelled("Resource loaded while ResourcePackManager is destroying"));
                else result.Resolve(_resourcePacks[packName]);
                OnLoadEnded();
            },
            error =>
            {
                foreach (var pack in required.Values) _resourcePackService.TryUnload(pack);
                result.Reject(error);
                OnLoadEnded();
            });
        return result;
    }

    public void FreePack(string packName)
    {
        foreach (var pack in GetRequiredPacks(packName).Values) _resourcePackService.TryUnload(pack);
    }

    /// <summary>The pack itself, then those it needs as far as they were added.</summary>
    public Dictionary<string, ResourcePack> GetRequiredPacks(string packName)
    {
        if (!_resourcePacks.TryGetValue(packName, out var pack))
        {
            var message = "Unknown bundle (not loaded and registered). BundleId=" + packName;
            _logger.Error(message);
            throw new Exception(message);
        }
        var required = new Dictionary<string, ResourcePack> { [packName] = pack };
        foreach (var name in _dependencies.GetValueOrDefault(packName, []))
        {
            if (_resourcePacks.TryGetValue(name, out var dependency)) required[name] = dependency;
            else _logger.Warn($"Dependent pack not loaded yet, but required. Dependent='{name}' loadedPack='{packName}'");
        }
        return required;
    }

    public bool IsUnloadablePack(string requiredPack) => !_notUnloadablePacks.Contains(requiredPack)
        && !_notUnloadablePacks.Any(kept => _dependencies.GetValueOrDefault(kept, []).Contains(requiredPack));

    protected override void OnDestroyed()
    {
        _destroying = true;
        // Null when the container failed to build this manager.
        _resourcePackService?.Clean(true);
        foreach (var pack in _resourcePacks.Values) pack.UnloadPack();
        _resourcePacks.Clear();
        _notUnloadablePacks.Clear();
        _dependencies.Clear();
    }

    private void OnLoadEnded()
    {
        if (--_loadPackCount > 0 || !_cleanAfterPacksLoaded) return;
        _cleanAfterPacksLoaded = false;
        _resourcePackService.Clean(_cleanAfterPacksLoadedSoft);
        var onComplete = _onCleanCompleteAction;
        _onCleanCompleteAction = null;
        onComplete?.Invoke();
    }
}
