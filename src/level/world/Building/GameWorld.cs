namespace DereDud.World;

/// <summary>Finds objects below the world's own object by name, even inactive ones. The world's own object is never found.</summary>
public class GameWorld : GameEventDispatcher
{
    public string WorldId { get; private set; } = "";

    public void CreateWorld(string worldId) => WorldId = worldId;

    /// <summary>Puts the object into the container, or right below the world if there is none, and tells the world's listeners.</summary>
    public void AddGameObject(SceneObject obj, SceneObject? container, bool worldPositionStays)
    {
        obj.Transform.SetParent((container ?? Object).Transform, worldPositionStays);
        obj.GetOrCreateComponent<GameEventDispatcher>().Dispatch(new WorldObjectEvent(WorldObjectEvent.ADDED, obj));
    }

    public void RemoveGameObject(string id)
    {
        if (GetGameObjectByName(id) is { } obj) DestroyNow(obj);
    }

    /// <summary>All objects of the world, parents before their children.</summary>
    public List<SceneObject> GetSceneObjects()
    {
        var objects = new List<SceneObject>();
        Collect(Object, objects);
        return objects;
    }

    /// <summary>The first object with this name.</summary>
    public SceneObject? GetGameObjectByName(string objectName) => FindObject(objectName, static (name, wanted) => name == wanted);

    public SceneObject RequireGameObjectByName(string objectName) =>
        GetGameObjectByName(objectName) ?? throw new InvalidOperationException($"The world has no object '{objectName}'");

    public object? GetObjectComponent(Type type, string objectName) => GetGameObjectByName(objectName)?.Get(type);

    public T? GetObjectComponent<T>(string objectName) where T : class => GetGameObjectByName(objectName)?.Get<T>();

    public T RequireObjectComponent<T>(string objectName) where T : class =>
        GetObjectComponent<T>(objectName) ?? throw new InvalidOperationException($"The world has no {typeof(T).Name} '{objectName}'");

    /// <summary>The components of this type, at most one from each object.</summary>
    public List<T> GetObjectComponents<T>() where T : class
    {
        var components = new List<T>();
        Collect(Object, components);
        return components;
    }

    public T? FindComponent<T>() where T : class => FindComponent<T>(Object);

    /// <summary>The first object whose name <paramref name="fits"/> the wanted one.</summary>
    protected SceneObject? FindObject(string wanted, Func<string, string, bool> fits) => FindObject(Object, wanted, fits);

    // The house has thousands of objects, so searching them must not allocate memory.
    private static SceneObject? FindObject(SceneObject parent, string wanted, Func<string, string, bool> fits)
    {
        var children = parent.Children;
        for (var i = 0; i < children.Count; i++)
        {
            var child = children[i];
            if (fits(child.Name, wanted)) return child;
            if (FindObject(child, wanted, fits) is { } found) return found;
        }
        return null;
    }

    private static T? FindComponent<T>(SceneObject parent) where T : class
    {
        var children = parent.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if ((children[i].InChildren<T>() ?? FindComponent<T>(children[i])) is { } found) return found;
        }
        return null;
    }

    private static void Collect(SceneObject parent, List<SceneObject> objects)
    {
        var children = parent.Children;
        for (var i = 0; i < children.Count; i++)
        {
            objects.Add(children[i]);
            Collect(children[i], objects);
        }
    }

    private static void Collect<T>(SceneObject parent, List<T> components) where T : class
    {
        var children = parent.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i].Get<T>() is { } component) components.Add(component);
            Collect(children[i], components);
        }
    }
}
