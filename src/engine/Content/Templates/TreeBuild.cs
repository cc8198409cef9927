namespace Engine;

/// <summary>Builds one copy of a tree. Its objects and components can be looked up meanwhile, for the references between them.</summary>
internal sealed class TreeBuild(TreePlan plan)
{
    private readonly SceneObject[] _objects = new SceneObject[plan.ObjectCount];
    private readonly SceneComponent[] _components = new SceneComponent[plan.ComponentCount];

    public SceneObject? this[ObjectPlan o] => o.Index < 0 ? null : _objects[o.Index];

    public SceneComponent? this[ComponentPlan component] => component.Index < 0 ? null : _components[component.Index];

    /// <summary>Makes all objects and components, then sets all fields, then tells each component that its fields are set. No component wakes.</summary>
    public List<SceneObject> Run()
    {
        var roots = new List<SceneObject>(plan.Roots.Count);
        foreach (var root in plan.Roots) roots.Add(Make(root, null));
        foreach (var root in plan.Roots) Fill(root);
        foreach (var component in _components) component.SetFields();
        return roots;
    }

    private SceneObject Make(ObjectPlan o, SceneObject? parent)
    {
        var made = new SceneObject(o.Name, o.HasRectangle, parent) { Active = o.Active, Layer = o.Layer, Tag = o.Tag };
        _objects[o.Index] = made;
        _components[o.Components[0].Index] = made.Transform;
        for (var i = 1; i < o.Components.Count; i++) _components[o.Components[i].Index] = made.AddQuiet(o.Components[i].Type);
        foreach (var child in o.Children) Make(child, made);
        return made;
    }

    private void Fill(ObjectPlan o)
    {
        foreach (var component in o.Components) component.Fill(_components[component.Index], this);
        foreach (var child in o.Children) Fill(child);
    }
}
