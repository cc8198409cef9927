namespace ZelkUI.PooledScroll;

/// <summary>How a list is laid out.</summary>
public sealed class PooledScrollViewModel : SceneComponent
{
    private int _columnCount = 1;
    private bool _vertical = true;
    private bool _dynamicItemSize = true;
    private float _topPanelPadding, _bottomPanelPadding, _leftPanelPadding, _rightPanelPadding;
    private float _horizontalItemPadding = 4, _verticalItemPadding = 4;
    private float _initialWidth, _initialHeight;

    public int ColumnCount => _columnCount;

    /// <summary>Must be true: there are no horizontal lists.</summary>
    public bool Vertical => _vertical;

    /// <summary>Rows may change their size while they are visible.</summary>
    public bool DynamicItemSize => _dynamicItemSize;

    public float TopPanelPadding => _topPanelPadding;
    public float BottomPanelPadding => _bottomPanelPadding;
    public float LeftPanelPadding => _leftPanelPadding;
    public float RightPanelPadding => _rightPanelPadding;
    public float HorizontalItemPadding => _horizontalItemPadding;
    public float VerticalItemPadding => _verticalItemPadding;

    /// <summary>Used for panels whose templates have no size of their own.</summary>
    public float InitialWidth => _initialWidth;
    public float InitialHeight => _initialHeight;
}
