namespace Engine;

/// <summary>Enables and disables components when their objects become active or inactive.</summary>
internal static class Waking
{
    /// <summary>Passes a change of activity down the tree: first all flags, then the callbacks.</summary>
    public static void Refresh(SceneObject root)
    {
        var wanted = root.ShouldBeActive;
        if (root.ActiveInScene == wanted) return;
        SetFlags(root);
        if (wanted) Wake(root);
        else Rest(root);
    }

    /// <summary>Wakes several trees together: first all flags of all trees, then the callbacks.</summary>
    public static void RefreshAll(List<SceneObject> roots)
    {
        foreach (var root in roots) SetFlags(root);
        var lists = roots.ConvertAll(TreeList.Take);
        foreach (var list in lists) list.ForEach(Create);
        foreach (var list in lists) list.ForEach(Sync);
        lists.ForEach(TreeList.Give);
    }

    /// <summary>Creates all components of a tree, parents first, before it enables any of them.</summary>
    public static void Wake(SceneObject root)
    {
        var components = TreeList.Take(root);
        try
        {
            foreach (var component in components) Create(component);
            foreach (var component in components) Sync(component);
        }
        finally
        {
            TreeList.Give(components);
        }
    }

    public static void Wake(SceneComponent component)
    {
        Create(component);
        Sync(component);
    }

    /// <summary>Enables or disables the component, if that has changed since it was last told.</summary>
    public static void Sync(SceneComponent component)
    {
        var running = component.Running && component.Created && !component.DestroyedCalled;
        if (component.Told == running) return;
        component.Told = running;
        if (running) Enable(component);
        else Disable(component);
    }

    private static void Rest(SceneObject root)
    {
        var components = TreeList.Take(root);
        try
        {
            foreach (var component in components)
            {
                if (!component.Object.ActiveInScene) component.StopRoutines();
                Sync(component);
            }
        }
        finally
        {
            TreeList.Give(components);
        }
    }

    private static void Create(SceneComponent component)
    {
        if (component.Created || !component.Alive || !component.Object.ActiveInScene) return;
        component.Created = true;
        component.CallCreated();
    }

    private static void Enable(SceneComponent component)
    {
        component.Turn++;
        component.OnRunning(true);
        CallLists.Join(component);
        component.CallEnabled();
    }

    private static void Disable(SceneComponent component)
    {
        component.Turn++;
        component.OnRunning(false);
        CallLists.Leave(component);
        component.CallDisabled();
    }

    private static void SetFlags(SceneObject o)
    {
        var wanted = o.ShouldBeActive;
        if (o.ActiveInScene == wanted) return;
        o.ActiveInScene = wanted;
        if (wanted) o.Activations++;
        foreach (var child in o.ChildList) SetFlags(child);
        if (o.DoomedChildren is { } doomed)
        {
            foreach (var child in doomed) SetFlags(child);
        }
    }
}
