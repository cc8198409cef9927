namespace ZelkUI.PooledScroll;

/// <summary>A long list that has panels only for its visible rows. The game doesn't use it.</summary>
[UIController("PooledScroll")]
public sealed class PooledScroll : SceneComponent
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<PooledScroll>();

    [UIComponentBinding] private PooledScrollViewModel _pooledScrollViewModel = null!;
    [UIComponentBinding] private ScrollView _scrollRect = null!;
    [Inject] private UIService _uiService = null!;
    private PooledScrollPanel _pooledScrollPanel = null!;
    private PooledScrollCacheManager _pooledScrollCacheManager = null!;
    private PooledScrollPanelLayout _pooledScrollLayout = null!;

    /// <summary>Rows whose data is a <typeparamref name="TVm"/> are shown by a <typeparamref name="TP"/>, which is created with these parameters.</summary>
    public void Register<TVm, TP>(params object?[]? initParams) where TVm : class, IPooledScrollItemViewModel where TP : PooledScrollItemPanel =>
        _pooledScrollCacheManager.Register(typeof(TVm), typeof(TP), initParams);

    public void UpdateItems<TVm>(IReadOnlyList<TVm> items) where TVm : class, IPooledScrollItemViewModel => _pooledScrollLayout.UpdateItems(items);

    public void AddItem<TVm>(TVm item) where TVm : class, IPooledScrollItemViewModel => _pooledScrollLayout.AddItem(item);

    public void RemoveItem<TVm>(TVm item) where TVm : class, IPooledScrollItemViewModel => _pooledScrollLayout.RemoveItem(item);

    public void ReplaceItem<TVm>(int index, TVm item) where TVm : class, IPooledScrollItemViewModel => _pooledScrollLayout.ReplaceItem(index, item);

    public void RefreshItem<TVm>(TVm item) where TVm : class, IPooledScrollItemViewModel => _pooledScrollLayout.RefreshItem(item);

    public void RefreshAllItems() => _pooledScrollLayout.RefreshAllItems();

    public void ScrollTop() => ScrollTo(_pooledScrollLayout.FirstItem);

    public void ScrollBottom() => ScrollTo(_pooledScrollLayout.LastItem);

    public void ScrollToItem<TVm>(TVm item) where TVm : class, IPooledScrollItemViewModel
    {
        if (_pooledScrollLayout.FindItem(item) is { } placed) ScrollTo(placed);
        else _logger.Warn("No item with model found to scroll. ItemId=" + item.ItemId);
    }

    [UICreated]
    private void OnInit()
    {
        var content = _scrollRect.Content!.Object;
        _pooledScrollCacheManager = _uiService.AttachController<PooledScrollCacheManager>(content);
        _pooledScrollLayout = new PooledScrollPanelLayout(_pooledScrollViewModel, _pooledScrollCacheManager);
        _pooledScrollPanel = _uiService.AttachController<PooledScrollPanel>(content, _pooledScrollLayout, _pooledScrollCacheManager, _pooledScrollViewModel, _scrollRect);
        _pooledScrollCacheManager.onLoadComplete += () =>
        {
            if (!this.IsDestroyed()) _pooledScrollLayout.UpdateSizesToInitial();
        };
    }

    private void ScrollTo(PooledScrollPanelLayoutItem? item)
    {
        if (item != null) _pooledScrollPanel.ScrollTo(item);
    }
}
