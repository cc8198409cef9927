namespace ZelkUI.PooledScroll;

/// <summary>A panel that shows a row, and later another one. Its template must be anchored to the upper left corner of its parent.</summary>
public abstract class PooledScrollItemPanel : SceneComponent
{
    public Vector2 PanelSize => ((RectTransform)Transform).SizeDelta;

    public Vector2 Position
    {
        set => ((RectTransform)Transform).AnchoredPosition = value;
    }

    /// <summary>Takes the row's data.</summary>
    public abstract void Configure(object? itemModel);

    /// <summary>Builds the panel for the data it holds.</summary>
    public abstract void Reinitialize();

    /// <summary>Shows what has changed in its data.</summary>
    public abstract void Refresh();
}

public abstract class PooledScrollItemPanel<T> : PooledScrollItemPanel where T : class
{
    public T? ItemModel { get; set; }

    public override void Configure(object? itemModel) => ItemModel = (T?)itemModel;
}
