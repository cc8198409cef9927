namespace Engine;

/// <summary>All graphics of the scene in drawing order. They are sorted again when objects appear, disappear or move in the tree.</summary>
internal static class CanvasTree
{
    public static readonly List<Canvas> Canvases = [];

    private static readonly List<CanvasLayer> _sorted = [];
    private static readonly List<Canvas> _roots = [];
    private static bool _touched;

    /// <summary>From the back to the front.</summary>
    public static List<CanvasLayer> Layers
    {
        get
        {
            if (_touched) Sort();
            return _sorted;
        }
    }

    public static void Touch() => _touched = true;

    public static void Clear()
    {
        Canvases.Clear();
        _sorted.Clear();
        _roots.Clear();
    }

    /// <summary>Adds the graphics under a window pixel, front first.</summary>
    public static void Hit(Vector2 pixel, List<UiHit> hits)
    {
        var layers = Layers;
        for (var i = layers.Count - 1; i >= 0; i--) layers[i].Hit(pixel, hits);
    }

    /// <summary>The index in <see cref="Layers"/> of the frontmost layer with a graphic under this window pixel; -1 if there is none.</summary>
    public static int FrontLayer(Vector2 pixel)
    {
        var layers = Layers;
        var hits = new List<UiHit>();
        for (var i = layers.Count - 1; i >= 0; i--)
        {
            layers[i].Hit(pixel, hits);
            if (hits.Count > 0) return i;
        }
        return -1;
    }

    /// <summary>The layer that an object belongs to; null when the object is not drawn.</summary>
    public static CanvasLayer? LayerOf(SceneObject o)
    {
        for (var at = o; at is not null; at = at.Parent)
        {
            if (at.Transform is not RectTransform { Canvas: { } canvas }) continue;
            if (!canvas.Running) return null;
            if (Layers.Contains(canvas.Layer)) return canvas.Layer;
        }
        return null;
    }

    public static bool Covers(RectTransform rect, Vector2 pixel, float scale = 1)
    {
        var at = rect.ToLocal(new Vector3(pixel, 0)) / scale;
        var area = rect.Rect;
        return at.X >= area.Left && at.X < area.Right && at.Y >= area.Top && at.Y < area.Bottom;
    }

    /// <summary>Compares the places of two objects in the scene's tree.</summary>
    public static int Compare(SceneObject a, SceneObject b)
    {
        if (ReferenceEquals(a, b)) return 0;
        int depthA = Depth(a), depthB = Depth(b);
        SceneObject x = a, y = b;
        for (var i = depthA; i > depthB; i--) x = x.Parent!;
        for (var i = depthB; i > depthA; i--) y = y.Parent!;
        if (ReferenceEquals(x, y)) return depthA.CompareTo(depthB);
        while (!ReferenceEquals(x.Parent, y.Parent)) (x, y) = (x.Parent!, y.Parent!);
        return x.Transform.SiblingIndex.CompareTo(y.Transform.SiblingIndex);
    }

    private static void Sort()
    {
        _touched = false;
        foreach (var layer in _sorted) layer.Clear();
        _sorted.Clear();
        _roots.Clear();
        foreach (var canvas in Canvases)
        {
            if (ReferenceEquals(canvas.Root, canvas)) _roots.Add(canvas);
        }
        _roots.Sort(static (a, b) => Compare(a.Object, b.Object));
        foreach (var root in _roots) Collect(root.Object, root, Open(root), null);
        // Canvases of the same order keep the order of the tree.
        _sorted.Sort(static (a, b) => (a.Order, a.Sequence).CompareTo((b.Order, b.Sequence)));
    }

    private static CanvasLayer Open(Canvas canvas)
    {
        var layer = canvas.Layer;
        (layer.Order, layer.Sequence) = (canvas.SortingOrder, _sorted.Count);
        _sorted.Add(layer);
        return layer;
    }

    private static void Collect(SceneObject o, Canvas canvas, CanvasLayer layer, ClipArea? clip)
    {
        if (!o.ActiveInScene) return;
        if (o.Transform is RectTransform { Canvas: { } own } && !ReferenceEquals(own, canvas))
        {
            if (!own.Running) return;
            canvas = own;
            if (own.OverrideSorting) (layer, clip) = (Open(own), null);
        }
        ClipArea? inner = null;
        foreach (var component in o.Components)
        {
            if (component.Doomed || !component.Enabled) continue;
            if (component is Graphic { Rectangle: not null } graphic) layer.Add(graphic, clip, canvas);
            else if (component is ClipArea area) inner = area;
        }
        if (inner is not null)
        {
            inner.Outer = clip;
            clip = inner;
        }
        foreach (var child in o.ChildList) Collect(child, canvas, layer, clip);
    }

    private static int Depth(SceneObject o)
    {
        var depth = 0;
        for (var at = o.Parent; at is not null; at = at.Parent) depth++;
        return depth;
    }
}
