/*
 * Gives layouts their padding, their alignment and the children that take part, by axis (0 is x, 1
 * is y). Vertical starts count from the top, as RectTransform.Inset expects. A changed setting
 * queues a new layout through Change.
 */
namespace Engine;

/// <summary>Places its active children.</summary>
public abstract class LayoutGroup : LayoutControl
{
    private TextAnchor _childAlign;
    private Vector4 _padding;

    public TextAnchor ChildAlign
    {
        get => _childAlign;
        set => Change(ref _childAlign, value);
    }

    /// <summary>Left, bottom, right and top.</summary>
    public Vector4 Padding
    {
        get => _padding;
        set => Change(ref _padding, value);
    }

    internal abstract float Preferred(int axis);

    private protected List<RectTransform> Items { get; } = [];

    private protected float Align(int axis) => axis == 0 ? _childAlign.X() : _childAlign.FromTop();

    private protected float PadStart(int axis) => axis == 0 ? _padding.X : _padding.W;

    private protected float PadBoth(int axis) => axis == 0 ? _padding.X + _padding.Z : _padding.Y + _padding.W;

    private protected void CollectItems()
    {
        Items.Clear();
        foreach (var child in Object.ChildList)
        {
            // Ignore counts only while its element is enabled, so disabling the element brings the
            // child back into the layout.
            if (child.Active && child.Transform is RectTransform rect && child.Get<LayoutElement>() is not { Ignore: true, Enabled: true }) Items.Add(rect);
        }
    }
}
