/*
 * Derives the preferred size and the cell positions, one axis at a time, from a column count that
 * is either set or fitted to the current width.
 */
namespace Engine;

/// <summary>Places its children in rows from the top left and gives all of them the same size.</summary>
public sealed class Grid : LayoutGroup
{
    private Vector2 _cellSize = new(100), _gap;
    private int _columns;

    public Vector2 CellSize
    {
        get => _cellSize;
        set => Change(ref _cellSize, value);
    }

    public Vector2 Gap
    {
        get => _gap;
        set => Change(ref _gap, value);
    }

    /// <summary>Zero: as many as fit.</summary>
    public int Columns
    {
        get => _columns;
        set => Change(ref _columns, value);
    }

    internal override float Preferred(int axis)
    {
        CollectItems();
        var columns = CountColumns();
        // Rows are rounded up so that a partly filled one counts: 7 items in 3 columns need (7 +
        // 2) / 3 = 3.
        return PadBoth(axis) + Extent(axis, axis == 0 ? Math.Min(columns, Items.Count) : (Items.Count + columns - 1) / columns);
    }

    private protected override void Arrange(int axis)
    {
        CollectItems();
        var columns = CountColumns();
        var lines = axis == 0 ? Math.Min(columns, Items.Count) : (Items.Count + columns - 1) / columns;
        // Space left over shifts the whole block by the alignment's share.
        var start = PadStart(axis) + (Rectangle.Size[axis] - PadBoth(axis) - Extent(axis, lines)) * Align(axis);
        for (var i = 0; i < Items.Count; i++)
        {
            var at = axis == 0 ? i % columns : i / columns;
            Items[i].Inset(axis, start + at * (_cellSize[axis] + _gap[axis]), _cellSize[axis]);
        }
    }

    private int CountColumns() => _columns > 0
        ? _columns
        : Math.Max(1, (int)((Rectangle.Size.X - PadBoth(0) + _gap.X + 0.01f) / MathF.Max(1e-3f, _cellSize.X + _gap.X)));

    private float Extent(int axis, int lines) => lines * _cellSize[axis] + Math.Max(0, lines - 1) * _gap[axis];
}
