using System.Drawing;

namespace Engine;

/// <summary>
/// A transform with a rectangle that is placed inside its parent's. A parent without a rectangle counts as a point. Places
/// are worked out whenever they are read, so they are right even while a screen is still being built.
/// </summary>
public class RectTransform : Transform
{
    private static readonly Vector2 _middle = new(0.5f);

    private Vector2 _anchorMin = _middle, _anchorMax = _middle, _pivot = _middle;
    private Vector2 _anchoredPosition, _sizeDelta = new(100);
    private float _depth;
    private Vector3 _ownScale = Vector3.One;
    private Vector2 _size;
    private int _sizeRead = -1;
    private Transform? _lastParent;

    public Vector2 AnchorMin
    {
        get => _anchorMin;
        set => Change(ref _anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => _anchorMax;
        set => Change(ref _anchorMax, value);
    }

    public Vector2 Pivot
    {
        get => _pivot;
        set => Change(ref _pivot, value);
    }

    /// <summary>The place of the pivot relative to the anchors; y points up.</summary>
    public Vector2 AnchoredPosition
    {
        get => _anchoredPosition;
        set
        {
            if (_anchoredPosition == value) return;
            _anchoredPosition = value;
            MarkMoved();
        }
    }

    /// <summary>By how much the rectangle is larger than the distance between its anchors.</summary>
    public Vector2 SizeDelta
    {
        get => _sizeDelta;
        set => Change(ref _sizeDelta, value);
    }

    /// <summary>The lower left corner relative to its anchor.</summary>
    public Vector2 OffsetMin
    {
        get => _anchoredPosition - _sizeDelta * _pivot;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>The upper right corner relative to its anchor.</summary>
    public Vector2 OffsetMax
    {
        get => OffsetMin + _sizeDelta;
        set => SetOffsets(OffsetMin, value);
    }

    public Vector2 Size
    {
        get
        {
            // MoveCount grows only if the pose has been read since the last change, so read it here.
            _ = Position;
            if (_sizeRead == MoveCount) return _size;
            _size = Canvas is { Fills: true } canvas ? canvas.RootSize : (_anchorMax - _anchorMin) * ParentSize + _sizeDelta;
            _sizeRead = MoveCount;
            return _size;
        }
    }

    /// <summary>The rectangle relative to its pivot.</summary>
    public RectangleF Rect
    {
        get
        {
            var size = Size;
            return new RectangleF(-_pivot.X * size.X, -_pivot.Y * size.Y, size.X, size.Y);
        }
    }

    /// <summary>The middle of the rectangle in the scene.</summary>
    public Vector3 Center => ToWorld(new Vector3((new Vector2(0.5f) - _pivot) * Size, 0));

    /// <summary>The part of the window that the rectangle covers, in pixels.</summary>
    internal RectangleF Pixels
    {
        get
        {
            var rect = Rect;
            var a = ToWorld(new Vector3(rect.Left, rect.Top, 0));
            var b = ToWorld(new Vector3(rect.Right, rect.Bottom, 0));
            return RectangleF.FromLTRB(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y), MathF.Max(a.X, b.X), MathF.Max(a.Y, b.Y));
        }
    }

    public override Vector3 LocalPosition
    {
        get
        {
            if (Canvas is { Fills: true } canvas) return new Vector3(_pivot * canvas.RootSize * canvas.ScaleFactor, 0);
            return new Vector3(AnchorPoint + _anchoredPosition, _depth);
        }
        set
        {
            var place = new Vector2(value.X, value.Y) - AnchorPoint;
            if (place == _anchoredPosition && value.Z == _depth) return;
            (_anchoredPosition, _depth) = (place, value.Z);
            MarkMoved();
        }
    }

    public override Vector3 LocalScale
    {
        get => Canvas?.RootScale is { } scale ? _ownScale * scale : _ownScale;
        set
        {
            if (_ownScale == value) return;
            _ownScale = value;
            MarkMoved();
        }
    }

    /// <summary>The canvas on the same object, if there is one.</summary>
    internal Canvas? Canvas { get; set; }

    /// <summary>How many running layout components sit on this object.</summary>
    internal int ControlCount { get; set; }

    /// <summary>A canvas that fills the window does so wherever it stands in the tree.</summary>
    private protected override bool Detached => Canvas is { Fills: true };

    internal Vector2 ParentSize => Parent is RectTransform parent ? parent.Size : Vector2.Zero;

    // The place of the pivot relative to the parent's pivot when the anchored position is zero.
    private Vector2 AnchorPoint => Parent is RectTransform parent
        ? (_anchorMin + (_anchorMax - _anchorMin) * _pivot - parent._pivot) * parent.Size
        : Vector2.Zero;

    /// <summary>The corners in the scene: lower left, upper left, upper right, lower right. On a screen canvas these are window pixels.</summary>
    public void Corners(Vector3[] four)
    {
        var rect = Rect;
        four[0] = ToWorld(new Vector3(rect.Left, rect.Top, 0));
        four[1] = ToWorld(new Vector3(rect.Left, rect.Bottom, 0));
        four[2] = ToWorld(new Vector3(rect.Right, rect.Bottom, 0));
        four[3] = ToWorld(new Vector3(rect.Right, rect.Top, 0));
    }

    /// <summary>Fills the parent's rectangle.</summary>
    public void Stretch()
    {
        (AnchorMin, AnchorMax, Pivot) = (Vector2.Zero, Vector2.One, _middle);
        (AnchoredPosition, SizeDelta) = (Vector2.Zero, Vector2.Zero);
    }

    /// <summary>Lays out this rectangle and all below it inside the call.</summary>
    public void RebuildNow() => LayoutQueue.Rebuild(this);

    /// <summary>Places the rectangle on one axis (0 = x, 1 = y) by the distance of its near edge from the parent's left or top.</summary>
    internal void Inset(int axis, float distance, float size)
    {
        if (axis == 0)
        {
            (AnchorMin, AnchorMax) = (_anchorMin with { X = 0 }, _anchorMax with { X = 0 });
            SizeDelta = _sizeDelta with { X = size };
            AnchoredPosition = _anchoredPosition with { X = distance + size * _pivot.X };
        }
        else
        {
            (AnchorMin, AnchorMax) = (_anchorMin with { Y = 1 }, _anchorMax with { Y = 1 });
            SizeDelta = _sizeDelta with { Y = size };
            AnchoredPosition = _anchoredPosition with { Y = -distance - size * (1 - _pivot.Y) };
        }
    }

    /// <summary>Gives the rectangle a size on one axis, whatever its anchors.</summary>
    internal void SetSize(int axis, float size)
    {
        var change = size - Size[axis];
        if (MathF.Abs(change) < 1e-4f) return;
        var delta = _sizeDelta;
        delta[axis] += change;
        SizeDelta = delta;
    }

    internal override void OnRunning(bool running)
    {
        _lastParent = Parent;
        LayoutQueue.ChildrenChanged(_lastParent);
    }

    internal override void OnTreeChanged()
    {
        base.OnTreeChanged();
        LayoutQueue.ChildrenChanged(_lastParent);
        _lastParent = Parent;
        LayoutQueue.ChildrenChanged(_lastParent);
    }

    private void Change(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        MarkMoved();
        LayoutQueue.SizeChanged(this);
    }

    private void SetOffsets(Vector2 min, Vector2 max)
    {
        SizeDelta = max - min;
        AnchoredPosition = min + _sizeDelta * _pivot;
    }
}
