namespace Engine;

/// <summary>A named place in the scene's tree that carries components.</summary>
public sealed class SceneObject : EngineObject
{
    private readonly List<SceneComponent> _components = [];
    private readonly List<SceneObject> _children = [];
    private string _name;
    private bool _active = true;
    private bool _outside;

    /// <summary>Makes an active object at the scene's root. With <paramref name="ui"/> it has a rectangle.</summary>
    public SceneObject(string name, bool ui = false)
    {
        _name = name;
        ActiveInScene = true;
        Scenes.Roots.Add(this);
        Transform = NewTransform(ui);
        Waking.Wake(this);
    }

    /// <summary>
    /// Makes an object of a tree that is still being built, or the root of one. No component wakes before <see
    /// cref="EnterScene"/>.
    /// </summary>
    internal SceneObject(string name, bool ui, SceneObject? parent)
    {
        _name = name;
        _outside = parent is null;
        Parent = parent;
        parent?._children.Add(this);
        Transform = NewTransform(ui);
    }

    public override string Name
    {
        get => _name;
        set => _name = value;
    }

    public Transform Transform { get; }
    public SceneObject? Parent { get; private set; }

    /// <summary>Without the children that are marked for destruction.</summary>
    public IReadOnlyList<SceneObject> Children => _children;

    /// <summary>Children marked for destruction: searches skip them, but they live until the end of the frame.</summary>
    internal List<SceneObject>? DoomedChildren { get; private set; }

    // Lists, because foreach over an interface allocates.
    internal List<SceneObject> ChildList => _children;
    internal List<SceneComponent> Components => _components;

    public int Layer { get; set; }
    public string Tag { get; set; } = "";

    public bool Active
    {
        get => _active;
        set
        {
            if (_active == value || !Alive) return;
            _active = value;
            Waking.Refresh(this);
        }
    }

    /// <summary>Active, and so are all its parents.</summary>
    public bool ActiveInScene { get; internal set; }

    /// <summary>How often the object has become active in the scene.</summary>
    internal int Activations { get; set; }

    /// <summary>How many components of this object handle OnTriggerStay.</summary>
    internal int StayListeners { get; private set; }

    internal bool ShouldBeActive => _active && (Parent is { } parent ? parent.ActiveInScene : !_outside);

    /// <summary>True for templates and for trees that are still being built: none of their components wake.</summary>
    internal bool Outside => Parent is { } parent ? parent.Outside : _outside;

    public T Add<T>() where T : SceneComponent => (T)Add(typeof(T));

    public SceneComponent Add(Type type)
    {
        var component = AddQuiet(type);
        component.SetFields();
        if (ActiveInScene) Waking.Wake(component);
        return component;
    }

    /// <summary>The first component of this type, in the order of adding. Base classes and interfaces count too.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
        {
            if (component is T { } fitting && !component.Doomed) return fitting;
        }
        return null;
    }

    public SceneComponent? Get(Type type)
    {
        foreach (var component in _components)
        {
            if (type.IsInstanceOfType(component) && !component.Doomed) return component;
        }
        return null;
    }

    public List<T> GetAll<T>() where T : class
    {
        var found = new List<T>();
        Search.Own(this, typeof(T), found);
        return found;
    }

    public List<SceneComponent> GetAll(Type type)
    {
        var found = new List<SceneComponent>();
        Search.Own(this, type, found);
        return found;
    }

    /// <summary>Searches this object first, then its tree, parents before children.</summary>
    public T? InChildren<T>(bool inactive = false) where T : class => Search.FirstBelow(this, typeof(T), inactive) as T;

    public SceneComponent? InChildren(Type type, bool inactive = false) => Search.FirstBelow(this, type, inactive);

    public List<T> AllInChildren<T>(bool inactive = false) where T : class
    {
        var found = new List<T>();
        Search.Below(this, typeof(T), inactive, found);
        return found;
    }

    public List<SceneComponent> AllInChildren(Type type, bool inactive = false)
    {
        var found = new List<SceneComponent>();
        Search.Below(this, type, inactive, found);
        return found;
    }

    /// <summary>Searches this object first, then its parents, active or not.</summary>
    public T? InParents<T>() where T : class => InParents(typeof(T)) as T;

    public SceneComponent? InParents(Type type)
    {
        for (var o = this; o is not null; o = o.Parent)
        {
            if (o.Get(type) is { } found) return found;
        }
        return null;
    }

    /// <summary>Calls all components of type <typeparamref name="T"/> on this object and below it.</summary>
    public void Broadcast<T>(Action<T> call) where T : class
    {
        var components = TreeList.Take(this);
        try
        {
            foreach (var component in components)
            {
                if (component is T receiver && component is { Alive: true, Doomed: false, Object.Doomed: false }) call(receiver);
            }
        }
        finally
        {
            TreeList.Give(components);
        }
    }

    /// <summary>Adds a component without waking it, so that its fields can be set first.</summary>
    internal SceneComponent AddQuiet(Type type)
    {
        if (!type.IsSubclassOf(typeof(SceneComponent)) || type.IsAbstract)
            throw new ArgumentException($"{type.Name} is no component that can be added to {Name}.");
        if (type.IsAssignableTo(typeof(Transform)))
            throw new ArgumentException($"{Name} has its transform already.");
        foreach (var needed in ComponentKind.Of(type).Needs)
        {
            if (Get(needed) == null) Add(needed);
        }
        var component = (SceneComponent)Activator.CreateInstance(type, nonPublic: true)!;
        component.Join(this);
        return component;
    }

    internal void Attach(SceneComponent component)
    {
        _components.Add(component);
        if (component.Handled.HasTriggerStay) StayListeners++;
        if (component is IMover) PhysicsSystem.TreeVersion++;
    }

    internal void Detach(SceneComponent component)
    {
        if (_components.Remove(component) && component.Handled.HasTriggerStay) StayListeners--;
        if (component is IMover) PhysicsSystem.TreeVersion++;
    }

    internal void Place(SceneObject? parent, int index = -1)
    {
        PhysicsSystem.TreeVersion++;
        var siblings = Siblings();
        siblings.Remove(this);
        DropDoomed();
        Parent = parent;
        siblings = Siblings();
        if (Doomed) (parent is null ? siblings : parent.DoomedChildren ??= []).Add(this);
        else if (index < 0 || index >= siblings.Count) siblings.Add(this);
        else siblings.Insert(index, this);
    }

    internal List<SceneObject> Siblings() => Parent is { } parent ? parent._children : _outside ? [] : Scenes.Roots;

    /// <summary>Takes the object out of what searches see.</summary>
    internal void Hide()
    {
        Doomed = true;
        if (Parent is not { } parent) return;
        if (parent._children.Remove(this)) (parent.DoomedChildren ??= []).Add(this);
    }

    internal void LeaveTree()
    {
        Siblings().Remove(this);
        DropDoomed();
    }

    /// <summary>Ends the building of a tree: it becomes part of the scene and wakes.</summary>
    internal void EnterScene(Transform? parent)
    {
        Enter(parent);
        Waking.Refresh(this);
    }

    /// <summary>Lets several trees enter the scene together: all are in it before any of their components wakes.</summary>
    internal static void EnterScene(List<SceneObject> roots)
    {
        foreach (var root in roots) root.Enter(null);
        Waking.RefreshAll(roots);
    }

    private void Enter(Transform? parent)
    {
        _outside = false;
        if (parent is null) Scenes.Roots.Add(this);
        else Place(parent.Object);
        Transform.MarkMoved();
    }

    private Transform NewTransform(bool ui)
    {
        Transform transform = ui ? new RectTransform() : new Transform();
        transform.Join(this);
        return transform;
    }

    private void DropDoomed() => Parent?.DoomedChildren?.Remove(this);
}
