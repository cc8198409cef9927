namespace Engine;

/// <summary>Lays out what has changed since the last frame.</summary>
internal static class LayoutQueue
{
    // Sizes that depend on each other settle within a few rounds. If some never do, the game must not hang.
    private const int MostRounds = 8;

    public static readonly List<LayoutControl> Controls = [];
    public static readonly List<TextGraphic> Texts = [];

    private static readonly HashSet<RectTransform> _changed = [];
    private static readonly List<RectTransform> _round = [];
    private static bool _arranging;

    /// <summary>To be called when a rectangle has changed its size or would like another one. Repeats the outermost layout that depends on it.</summary>
    public static void SizeChanged(RectTransform? rect)
    {
        if (rect is null || _arranging) return;
        var top = rect.ControlCount > 0 ? rect : null;
        for (var at = rect.Parent as RectTransform; at is { ControlCount: > 0 }; at = at.Parent as RectTransform) top = at;
        if (top is not null) _changed.Add(top);
    }

    public static void ChildrenChanged(Transform? parent)
    {
        if (parent is RectTransform { ControlCount: > 0 } rect) SizeChanged(rect);
    }

    public static void Run()
    {
        for (var round = 0; round < MostRounds; round++)
        {
            foreach (var control in Controls)
            {
                if (control.Outgrown) _changed.Add(control.Rectangle);
            }
            if (_changed.Count == 0) break;
            _round.AddRange(_changed);
            _changed.Clear();
            foreach (var rect in _round)
            {
                if (rect.Alive && rect.Object.ActiveInScene) Rebuild(rect);
            }
            _round.Clear();
        }
        // By index, because a label may show or hide other labels while it is laid out.
        for (var i = 0; i < Texts.Count; i++) Texts[i].LayOutIfChanged();
    }

    public static void Rebuild(RectTransform root)
    {
        var outer = _arranging;
        _arranging = true;
        try
        {
            // Widths first, because the heights of texts depend on them.
            Arrange(root, 0);
            Arrange(root, 1);
        }
        finally
        {
            _arranging = outer;
        }
    }

    public static void Clear()
    {
        Controls.Clear();
        Texts.Clear();
        _changed.Clear();
    }

    private static void Arrange(RectTransform rect, int axis)
    {
        if (rect.ControlCount > 0)
        {
            // An object that adapts its size to its contents must do that before it places them.
            foreach (var component in rect.Object.Components)
            {
                if (component is LayoutControl { Running: true } control and not LayoutGroup) control.Apply(axis);
            }
            foreach (var component in rect.Object.Components)
            {
                if (component is LayoutGroup { Running: true } group) group.Apply(axis);
            }
        }
        foreach (var child in rect.Object.ChildList)
        {
            if (child.Active && child.Transform is RectTransform below) Arrange(below, axis);
        }
    }
}
