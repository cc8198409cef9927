namespace Engine;

/// <summary>The running scene: its roots, searches in it, and the change to another one.</summary>
public static class Scenes
{
    private static readonly HashSet<SceneObject> _kept = [];
    private static string? _requested;

    internal static List<SceneObject> Roots { get; } = [];

    /// <summary>Builds the objects of a scene file; set by the part that reads templates.</summary>
    internal static Action<string>? Builder { get; set; }

    /// <summary>At the end of the frame, destroys all objects except kept ones and builds this scene.</summary>
    public static void Load(string name) => _requested = name;

    /// <summary>Lets a root object and its tree outlive scene changes.</summary>
    public static void Keep(SceneObject root) => _kept.Add(root);

    /// <summary>The first active object of this exact name; a name with "/" is a path from the root.</summary>
    public static SceneObject? Find(string name)
    {
        if (name.Contains('/')) return FindPath(name.Trim('/').Split('/'));
        foreach (var root in Roots)
        {
            if (!root.Doomed && FindBelow(root, name) is { } found) return found;
        }
        return null;
    }

    public static T? FindFirst<T>() where T : class
    {
        foreach (var root in Roots)
        {
            if (root.ActiveInScene && !root.Doomed && root.InChildren<T>() is { } found) return found;
        }
        return null;
    }

    public static List<T> FindAll<T>() where T : class
    {
        var found = new List<T>();
        foreach (var root in Roots)
        {
            if (root.ActiveInScene && !root.Doomed) Search.Below(root, typeof(T), false, found);
        }
        return found;
    }

    internal static void ChangeIfRequested()
    {
        if (_requested is { } name) Change(name);
    }

    private static void Change(string name)
    {
        _requested = null;
        _kept.RemoveWhere(root => !root.Alive);
        DestroyAllBut(_kept);
        if (Builder == null) Log.Error($"The scene {name} can't be built: no builder is set.");
        else Guard.Call(() => Builder(name));
    }

    internal static void Clear()
    {
        DestroyAllBut([]);
        Roots.Clear();
        _kept.Clear();
        _requested = null;
    }

    /// <summary>Dying objects may create new ones in their callbacks, so this takes several rounds. It gives up if there is no end to it.</summary>
    private static void DestroyAllBut(HashSet<SceneObject> kept)
    {
        for (var rounds = 0; rounds < 10 && Roots.Exists(root => !kept.Contains(root)); rounds++)
        {
            foreach (var root in Roots.ToArray())
            {
                if (!kept.Contains(root)) EngineObject.DestroyNow(root);
            }
        }
    }

    private static SceneObject? FindBelow(SceneObject o, string name)
    {
        if (!o.Active) return null;
        if (o.Name == name) return o;
        foreach (var child in o.ChildList)
        {
            if (FindBelow(child, name) is { } found) return found;
        }
        return null;
    }

    private static SceneObject? FindPath(string[] names)
    {
        IReadOnlyList<SceneObject> level = Roots;
        SceneObject? found = null;
        foreach (var name in names)
        {
            found = level.FirstOrDefault(o => o.Name == name && o.Active && !o.Doomed);
            if (found is null) return null;
            level = found.Children;
        }
        return found;
    }
}
