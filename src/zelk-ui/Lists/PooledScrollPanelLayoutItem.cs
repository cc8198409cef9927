namespace ZelkUI.PooledScroll.Model;

public interface IPooledScrollPanelLayoutItem
{
    IPooledScrollItemViewModel ItemViewModel { get; }
    bool NeedChangePanelType { get; }
    bool NeedReinitialize { get; }
    bool NeedRefresh { get; }
    Vector2 Position { get; }
}

/// <summary>The place of one row, and what its panel must still update.</summary>
public sealed class PooledScrollPanelLayoutItem(IPooledScrollItemViewModel itemViewModel, Vector2 initialSize) : IPooledScrollPanelLayoutItem
{
    public IPooledScrollItemViewModel ItemViewModel { get; private set; } = itemViewModel;
    public bool NeedChangePanelType { get; private set; } = true;
    public bool NeedReinitialize { get; private set; } = true;
    public bool NeedRefresh { get; private set; } = true;
    public Vector2 Size { get; set; } = initialSize;

    /// <summary>Measured from the content's upper left corner; y points down. Far outside until the first layout.</summary>
    public Vector2 Position { get; set; } = new(-1000);

    public void Refresh() => NeedRefresh = true;

    public void ClearDirty() => (NeedChangePanelType, NeedReinitialize, NeedRefresh) = (false, false, false);

    public void UpdateItemViewModel<TVm>(TVm item, Vector2 initialSize) where TVm : class, IPooledScrollItemViewModel
    {
        NeedChangePanelType |= !ReferenceEquals(item, ItemViewModel);
        (ItemViewModel, NeedReinitialize, NeedRefresh, Size) = (item, true, true, initialSize);
    }
}
