namespace Engine;

/// <summary>Lists all components of a tree, parents first, so that callbacks can change the tree meanwhile. The lists are reused.</summary>
internal static class TreeList
{
    private static readonly Stack<List<SceneComponent>> _free = new();

    public static List<SceneComponent> Take(SceneObject root)
    {
        var list = _free.TryPop(out var free) ? free : [];
        Collect(root, list);
        return list;
    }

    public static void Give(List<SceneComponent> list)
    {
        list.Clear();
        _free.Push(list);
    }

    private static void Collect(SceneObject o, List<SceneComponent> list)
    {
        foreach (var component in o.Components) list.Add(component);
        foreach (var child in o.ChildList) Collect(child, list);
        if (o.DoomedChildren is not { } doomed) return;
        foreach (var child in doomed) Collect(child, list);
    }
}
