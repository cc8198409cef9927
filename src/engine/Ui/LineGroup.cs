/*
 * Lines up children along MainAxis, which a subclass picks, and fits them to the room on the other
 * axis. Preferred adds up what the children need, so that LayoutSize.Wanted can report it to an
 * outer layout. Arrange places them, one axis per call. Both refill the shared Items list first.
 */
namespace Engine;

/// <summary>Places its children one after the other.</summary>
public abstract class LineGroup : LayoutGroup
{
    private readonly List<float> _sizes = [];
    private float _gap;
    private Axes _control = Axes.Both, _expand;

    public float Gap
    {
        get => _gap;
        set => Change(ref _gap, value);
    }

    /// <summary>On these axes the children get the size that they want. On the others they keep their size.</summary>
    public Axes Control
    {
        get => _control;
        set => Change(ref _control, value);
    }

    /// <summary>On these axes the children share the room that is left over.</summary>
    public Axes Expand
    {
        get => _expand;
        set => Change(ref _expand, value);
    }

    private protected abstract int MainAxis { get; }

    internal override float Preferred(int axis)
    {
        CollectItems();
        float sum = 0, most = 0;
        foreach (var item in Items)
        {
            var size = SizeOf(item, axis);
            sum += size;
            most = Math.Max(most, size);
        }
        // Gaps lie only between children: three children have two gaps, and without children just
        // the padding remains.
        return PadBoth(axis) + (axis == MainAxis ? sum + _gap * Math.Max(0, Items.Count - 1) : most);
    }

    private protected override void Arrange(int axis)
    {
        CollectItems();
        var room = Rectangle.Size[axis] - PadBoth(axis);
        if (axis == MainAxis) PlaceInLine(axis, room);
        else PlaceAcross(axis, room);
    }

    private float SizeOf(RectTransform item, int axis) => _control.Has(axis) ? LayoutSize.Wanted(item, axis) : item.Size[axis];

    private void PlaceInLine(int axis, float room)
    {
        _sizes.Clear();
        var rest = room - _gap * Math.Max(0, Items.Count - 1);
        var weights = 0f;
        foreach (var item in Items)
        {
            var size = SizeOf(item, axis);
            _sizes.Add(size);
            rest -= size;
            weights += Weight(item, axis);
        }
        // Weighted children use up the rest, so the line as a whole is aligned only when nothing
        // has a weight.
        var at = PadStart(axis) + (weights > 0 ? 0 : rest * Align(axis));
        for (var i = 0; i < Items.Count; i++)
        {
            // A negative rest shrinks weighted children, but not below zero. With room 300, gap
            // 10, sizes 100 and 50 and weights 1 and 3, the rest is 140 and the slots are 135 and
            // 155.
            var slot = weights > 0 ? Math.Max(0, _sizes[i] + rest * Weight(Items[i], axis) / weights) : _sizes[i];
            // An uncontrolled child keeps its size and is aligned inside its slot.
            var size = _control.Has(axis) ? slot : _sizes[i];
            Items[i].Inset(axis, at + (slot - size) * Align(axis), size);
            at += slot + _gap;
        }
    }

    private void PlaceAcross(int axis, float room)
    {
        foreach (var item in Items)
        {
            var size = SizeOf(item, axis);
            if (_control.Has(axis)) size = _expand.Has(axis) ? room : Math.Min(size, room);
            item.Inset(axis, PadStart(axis) + (room - size) * Align(axis), size);
        }
    }

    /// <summary>
    /// An enabled element's Grow above zero replaces the weight of 1 that Expand gives.
    /// </summary>
    private float Weight(RectTransform item, int axis) =>
        item.Object.Get<LayoutElement>() is { Enabled: true, Grow: > 0 } element ? element.Grow : _expand.Has(axis) ? 1 : 0;
}
