using System.Reflection;

namespace ZelkUI.PooledScroll;

/// <summary>Loads the templates of a list's panels, and keeps the panels that no row needs at the moment, to use them again.</summary>
[UIController("PooledScrollCacheManager")]
public sealed class PooledScrollCacheManager : SceneComponent
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<PooledScrollCacheManager>();

    [Inject] private ResourceService _resourceService = null!;
    [Inject] private UIService _uiService = null!;

    private readonly Dictionary<Type, Type> _panelTypes = [];
    private readonly Dictionary<Type, Template?> _panelPrefabs = [];
    private readonly Dictionary<Type, object?[]?> _initParams = [];
    private readonly Dictionary<Type, Stack<PooledScrollItemPanel>> _cachedItems = [];

    /// <summary>Raised when no template is being loaded any more.</summary>
    public event Action? onLoadComplete;

    public bool Loading { get; set; }

    /// <summary>Rows with data of the first type are shown by panels of the second type.</summary>
    public void Register(Type viewModelType, Type panelType, params object?[]? initParams)
    {
        if (_panelTypes.ContainsKey(viewModelType))
        {
            _logger.Warn("Pooled viewModelType already registered, class=" + viewModelType.Name);
        }
        else if (_panelTypes.ContainsValue(panelType))
        {
            _logger.Warn("Pooled panelType already registered, class=" + panelType.Name);
        }
        else
        {
            _panelTypes[viewModelType] = panelType;
            _initParams[panelType] = initParams;
            _cachedItems[panelType] = [];
            TaskUtils.Action<Type>(LoadPrefabAsync)(panelType);
        }
    }

    /// <summary>The panel that was freed last, or a new one; null while its template is missing.</summary>
    public PooledScrollItemPanel? GetOrCreateItem(Type viewModelType)
    {
        if (Loading) _logger.Warn("Try to create items while panel loaded");
        if (FindPrefab(viewModelType) is not { } prefab) return null;
        var panelType = _panelTypes[viewModelType];
        if (_cachedItems[panelType].TryPop(out var free))
        {
            free.Object.Active = true;
            return free;
        }
        return (PooledScrollItemPanel?)_uiService.AttachController(panelType, prefab.Create(Transform), _initParams[panelType]);
    }

    public void FreeItem(PooledScrollItemPanel panel)
    {
        panel.Object.Active = false;
        _cachedItems[panel.GetType()].Push(panel);
    }

    public Vector2 GetInitialSize(Type viewModelType) =>
        FindPrefab(viewModelType)?.Master.Transform is RectTransform rect ? rect.SizeDelta : Vector2.Zero;

    public bool HasLoadingPanels() => _panelPrefabs.ContainsValue(null);

    private Template? FindPrefab(Type viewModelType)
    {
        if (!_panelTypes.TryGetValue(viewModelType, out var panelType)) _logger.Warn($"Unsupported viewModelType. Type={viewModelType}");
        else if (_panelPrefabs.GetValueOrDefault(panelType) is { } prefab) return prefab;
        else _logger.Warn($"No panel prefab for viewModelType. Type={viewModelType}");
        return null;
    }

    private async Task LoadPrefabAsync(Type panelType)
    {
        if (panelType.GetCustomAttribute<UIControllerAttribute>() is not { } controller)
        {
            _logger.Warn("Incorrect panel type. MustBe UIController, class=" + panelType.Name);
            return;
        }
        Loading = true;
        _panelPrefabs[panelType] = null;
        try
        {
            _panelPrefabs[panelType] = await _resourceService.LoadPrefab(controller.Prefab).AsTask();
        }
        catch
        {
            _panelPrefabs.Remove(panelType);
            throw;
        }
        finally
        {
            // After a failure too, because the rows of the other types wait for their sizes.
            Loading = HasLoadingPanels();
            if (!Loading) onLoadComplete?.Invoke();
        }
    }
}
