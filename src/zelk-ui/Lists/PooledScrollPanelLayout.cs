namespace ZelkUI.PooledScroll.Model;

/// <summary>The rows of a list in their order, and the place of each.</summary>
public sealed class PooledScrollPanelLayout(PooledScrollViewModel pooledScrollViewModel, PooledScrollCacheManager pooledScrollCacheManager)
{
    public const float MIN_PANEL_SIZE = 10;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<PooledScrollPanelLayout>();

    private readonly List<PooledScrollPanelLayoutItem> _items = [];

    /// <summary>Rows have changed since the last layout.</summary>
    public bool Dirty { get; private set; }

    public PooledScrollPanelLayoutItem? FirstItem => _items.FirstOrDefault();
    public PooledScrollPanelLayoutItem? LastItem => _items.LastOrDefault();

    public PooledScrollPanelLayoutItem? FindItem<TVm>(TVm item) where TVm : class, IPooledScrollItemViewModel => FindItemByViewModel(item);

    /// <summary>Finds the row of this very object. Objects with equal values don't count.</summary>
    public PooledScrollPanelLayoutItem? FindItemByViewModel(IPooledScrollItemViewModel item) =>
        _items.Find(placed => ReferenceEquals(placed.ItemViewModel, item));

    public void AddItem<TVm>(TVm item) where TVm : class, IPooledScrollItemViewModel
    {
        _items.Add(new PooledScrollPanelLayoutItem(item, GetPanelInitialSize(item)));
        Dirty = true;
    }

    public void RemoveItem<TVm>(TVm item) where TVm : class, IPooledScrollItemViewModel
    {
        if (FindItem(item) is { } placed)
        {
            _items.Remove(placed);
            Dirty = true;
        }
        else
        {
            _logger.Warn("No item with model found to remove. itemId=" + item.ItemId);
        }
    }

    public void ReplaceItem<TVm>(int index, TVm item) where TVm : class, IPooledScrollItemViewModel
    {
        if (index >= _items.Count)
        {
            _logger.Warn($"Try to replace item out of range. index={index} size={_items.Count} itemId={item.ItemId}");
            return;
        }
        _items[index].UpdateItemViewModel(item, GetPanelInitialSize(item));
        Dirty = true;
    }

    public void UpdateItems<TVm>(IReadOnlyList<TVm> items) where TVm : class, IPooledScrollItemViewModel
    {
        if (_items.Count > items.Count)
        {
            _items.RemoveRange(items.Count, _items.Count - items.Count);
            Dirty = true;
        }
        for (var i = 0; i < items.Count; i++)
        {
            if (i < _items.Count) ReplaceItem(i, items[i]);
            else AddItem(items[i]);
        }
    }

    public void RefreshItem<TVm>(TVm item) where TVm : class, IPooledScrollItemViewModel
    {
        if (FindItem(item) is { } placed)
        {
            placed.Refresh();
            Dirty = true;
        }
        else
        {
            _logger.Warn("No item with model found to refresh. itemId=" + item.ItemId);
        }
    }

    public void RefreshAllItems()
    {
        foreach (var item in _items) item.Refresh();
        Dirty |= _items.Count > 0;
    }

    public void UpdateSizesToInitial()
    {
        foreach (var item in _items) item.Size = GetPanelInitialSize(item.ItemViewModel);
    }

    public void UpdateSize(PooledScrollPanelLayoutItem item, Vector2 size)
    {
        if (Vector2.DistanceSquared(item.Size, size) < 0.001f) return;
        item.Size = size;
        Dirty = true;
    }

    public void RecalculateLayout()
    {
        if (!Dirty || !IsVertical()) return;
        var settings = pooledScrollViewModel;
        var at = new Vector2(settings.LeftPanelPadding, settings.TopPanelPadding);
        for (var i = 0; i < _items.Count; i++)
        {
            var item = _items[i];
            item.Position = at;
            // The last item of a row decides how high the row is.
            if (settings.ColumnCount > 0 && i % settings.ColumnCount + 1 == settings.ColumnCount)
                at = new Vector2(settings.LeftPanelPadding, at.Y + item.Size.Y + settings.VerticalItemPadding);
            else
                at.X += item.Size.X + settings.HorizontalItemPadding;
        }
    }

    public Vector2 GetContentSize() => LastItem is { } last
        ? last.Position + last.Size + new Vector2(pooledScrollViewModel.RightPanelPadding, pooledScrollViewModel.BottomPanelPadding)
        : Vector2.Zero;

    /// <summary>Fills a list with the rows that a viewport shows, including those that only touch it.</summary>
    /// <param name="from">How far the list has been scrolled.</param>
    public void ReceiveVisibleItems(Vector2 from, Vector2 viewport, List<PooledScrollPanelLayoutItem> visible)
    {
        visible.Clear();
        if (!IsVertical()) return;
        foreach (var item in _items)
        {
            if (item.Position.Y <= from.Y + viewport.Y && item.Position.Y + item.Size.Y >= from.Y) visible.Add(item);
        }
    }

    public void ClearDirty()
    {
        if (!Dirty) return;
        Dirty = false;
        foreach (var item in _items) item.ClearDirty();
    }

    /// <summary>How far to scroll to see this row: 1 shows the top of the content, 0 its end.</summary>
    public float GetScrollNormalizedPositionForItem(PooledScrollPanelLayoutItem item, Vector2 viewport)
    {
        if (!IsVertical()) return 0;
        var hidden = GetContentSize().Y - viewport.Y;
        return hidden <= 0 ? 1 : Math.Clamp(1 - (item.Position.Y - pooledScrollViewModel.TopPanelPadding) / hidden, 0, 1);
    }

    public Vector2 GetPanelInitialSize<TVm>(TVm item) where TVm : class, IPooledScrollItemViewModel
    {
        // Until the templates are loaded, nothing is laid out. Then all sizes are set again.
        if (pooledScrollCacheManager.Loading) return Vector2.Zero;
        var size = pooledScrollCacheManager.GetInitialSize(item.GetType());
        return new Vector2(
            Enough(size.X, pooledScrollViewModel.InitialWidth, "width"),
            Enough(size.Y, pooledScrollViewModel.InitialHeight, "height"));
    }

    private static float Enough(float size, float otherwise, string name)
    {
        if (size >= MIN_PANEL_SIZE) return size;
        if (otherwise >= MIN_PANEL_SIZE) return otherwise;
        _logger.Warn($"Panel has too low {name}={size} and no {name} in PooledScrollViewModel");
        return MIN_PANEL_SIZE;
    }

    private bool IsVertical()
    {
        if (!pooledScrollViewModel.Vertical) _logger.Warn("Need to implement when it need");
        return pooledScrollViewModel.Vertical;
    }
}
