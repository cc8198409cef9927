namespace ZelkUI.PooledScroll;

/// <summary>Sits on a list's content and gives panels to the rows that are visible.</summary>
[UIController("PooledScrollPanel")]
public sealed class PooledScrollPanel : SceneComponent
{
    private readonly Dictionary<PooledScrollPanelLayoutItem, PooledScrollItemPanel> _panels = [];
    private readonly List<PooledScrollPanelLayoutItem> _visible = [], _gone = [];
    private readonly HashSet<PooledScrollPanelLayoutItem> _shown = [];
    private PooledScrollCacheManager _pooledScrollCacheManager = null!;
    private PooledScrollViewModel _pooledScrollViewModel = null!;
    private PooledScrollPanelLayout _layout = null!;
    private ScrollView _scrollRect = null!;
    private RectTransform _panelTransform = null!;
    private RectTransform? _viewPort;
    private Vector2 _prevPositions, _prevViewportSize;
    private float _prevScrollPosition;
    private PooledScrollPanelLayoutItem? _scrollTarget;

    /// <summary>1 = scrolled to the top.</summary>
    public float ScrollPosition
    {
        get => _pooledScrollViewModel.Vertical ? _scrollRect.Vertical : _scrollRect.Horizontal;
        set
        {
            if (_pooledScrollViewModel.Vertical) _scrollRect.Vertical = value;
            else _scrollRect.Horizontal = value;
        }
    }

    public Vector2 ViewPortSize => (_viewPort = _viewPort.OrNull() ?? (RectTransform)_panelTransform.Parent!).Size;

    public Vector2 ContentSize
    {
        set => _panelTransform.SizeDelta = _pooledScrollViewModel.Vertical
            ? _panelTransform.SizeDelta with { Y = value.Y }
            : _panelTransform.SizeDelta with { X = value.X };
    }

    /// <summary>Scrolls to a row. Until the player scrolls, the row stays in place even if rows above it change their size.</summary>
    public void ScrollTo(PooledScrollPanelLayoutItem item)
    {
        UpdatePanelSizes();
        _scrollTarget = item;
        _prevScrollPosition = ScrollPosition = _layout.GetScrollNormalizedPositionForItem(item, ViewPortSize);
    }

    protected override void OnLateUpdate()
    {
        if (_pooledScrollCacheManager.Loading) return;
        var scroll = ScrollPosition;
        if (!MathUtils.IsFloatEquals(scroll, _prevScrollPosition)) _scrollTarget = null;
        UpdatePanelSizes();
        var (position, viewport) = (_panelTransform.AnchoredPosition, ViewPortSize);
        if (position.FuzzyEquals(_prevPositions) && viewport.FuzzyEquals(_prevViewportSize) && !_layout.Dirty) return;
        _layout.ReceiveVisibleItems(position, viewport, _visible);
        FreeOldPanels();
        UpdateCurrentPanels();
        AddNewPanels();
        if (_scrollTarget != null) ScrollPosition = scroll = _layout.GetScrollNormalizedPositionForItem(_scrollTarget, viewport);
        (_prevPositions, _prevViewportSize, _prevScrollPosition) = (position, viewport, scroll);
        _layout.ClearDirty();
    }

    [UICreated]
    private void OnInit(PooledScrollPanelLayout layout, PooledScrollCacheManager cacheManager, PooledScrollViewModel viewModel, ScrollView scrollRect)
    {
        (_layout, _pooledScrollCacheManager, _pooledScrollViewModel, _scrollRect) = (layout, cacheManager, viewModel, scrollRect);
        _panelTransform = (RectTransform)Transform;
    }

    private void UpdatePanelSizes()
    {
        if (_pooledScrollViewModel.DynamicItemSize)
        {
            foreach (var (item, panel) in _panels) _layout.UpdateSize(item, panel.PanelSize);
        }
        _layout.RecalculateLayout();
        ContentSize = _layout.GetContentSize();
    }

    private void FreeOldPanels()
    {
        _shown.Clear();
        foreach (var item in _visible) _shown.Add(item);
        _gone.Clear();
        foreach (var (item, panel) in _panels)
        {
            if (_shown.Contains(item) && !item.NeedChangePanelType) continue;
            _pooledScrollCacheManager.FreeItem(panel);
            _gone.Add(item);
        }
        foreach (var item in _gone) _panels.Remove(item);
    }

    private void UpdateCurrentPanels()
    {
        foreach (var (item, panel) in _panels)
        {
            if (item.NeedReinitialize)
            {
                panel.Configure(item.ItemViewModel);
                panel.Reinitialize();
            }
            if (item.NeedRefresh) panel.Refresh();
            Place(panel, item);
        }
    }

    private void AddNewPanels()
    {
        foreach (var item in _visible)
        {
            if (_panels.ContainsKey(item) || _pooledScrollCacheManager.GetOrCreateItem(item.ItemViewModel.GetType()) is not { } panel) continue;
            _panels.Add(item, panel);
            panel.Configure(item.ItemViewModel);
            panel.Reinitialize();
            panel.Refresh();
            Place(panel, item);
        }
    }

    private static void Place(PooledScrollItemPanel panel, PooledScrollPanelLayoutItem item) =>
        panel.Position = item.Position with { Y = -item.Position.Y };
}
