namespace ZelkUI.Element.Layout;

/// <summary>Aligns the children of a layout in one way while they are few, and in another when they are many. The game doesn't use this class.</summary>
public sealed class Aligner : SceneComponent
{
    private int _count = 3;
    private TextAnchor _alignBefore = TextAnchor.UpperCenter, _alignAfter = TextAnchor.UpperLeft;
    private bool _autoRefresh;
    private LayoutGroup? _layoutGroup;

    public void Refresh()
    {
        _layoutGroup ??= Object.Get<LineGroup>() ?? throw new InvalidOperationException($"{Object.Name} has no row or column to align");
        var visible = 0;
        foreach (var child in Object.Children) visible += child.Active ? 1 : 0;
        _layoutGroup.ChildAlign = visible < _count ? _alignBefore : _alignAfter;
    }

    protected override void OnCreated() => Refresh();

    protected override void OnUpdate()
    {
        if (_autoRefresh) Refresh();
    }
}
