namespace Engine;

/// <summary>One object of a template, as its file describes it.</summary>
internal sealed class ObjectPlan(FilePlace place)
{
    public FilePlace Place { get; } = place;
    public string Name { get; set; } = "";
    public bool Active { get; set; } = true;
    public int Layer { get; set; }
    public string Tag { get; set; } = "";
    public ObjectPlan? Parent { get; private set; }
    public List<ObjectPlan> Children { get; } = [];

    /// <summary>The object's components. The transform is always the first.</summary>
    public List<ComponentPlan> Components { get; } = [];

    /// <summary>The object's index among all objects of the finished tree; -1 when the tree doesn't contain it.</summary>
    public int Index { get; set; } = -1;

    public bool HasRectangle => Components[0].Type == typeof(RectTransform);

    public void Add(ObjectPlan child)
    {
        child.Parent = this;
        Children.Add(child);
    }

    public void Remove()
    {
        Parent?.Children.Remove(this);
        Parent = null;
    }

    /// <summary>Finds an object by the path of names that leads down to it; "." is this object.</summary>
    public ObjectPlan? Find(string path)
    {
        var at = this;
        foreach (var name in path.Split('/'))
        {
            if (name is not ("." or "")) at = at?.Children.Find(child => child.Name == name);
        }
        return at;
    }

    public ComponentPlan? Get(Type type) => Components.Find(component => component.Type.IsAssignableTo(type));
}
