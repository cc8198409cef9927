namespace Engine;

/// <summary>A checked description of one or more object trees, from which copies are made.</summary>
internal sealed class TreePlan
{
    public TreePlan(IReadOnlyList<ObjectPlan> roots)
    {
        Roots = roots;
        foreach (var root in roots) Number(root);
    }

    public IReadOnlyList<ObjectPlan> Roots { get; }
    public int ObjectCount { get; private set; }
    public int ComponentCount { get; private set; }

    /// <summary>Makes a copy that is in no scene yet.</summary>
    public List<SceneObject> Build() => new TreeBuild(this).Run();

    private void Number(ObjectPlan o)
    {
        o.Index = ObjectCount++;
        foreach (var component in o.Components) component.Index = ComponentCount++;
        foreach (var child in o.Children) Number(child);
    }
}
