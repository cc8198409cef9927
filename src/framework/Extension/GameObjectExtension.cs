using System.Text.RegularExpressions;

namespace ZelkCommons.Extension;

/// <summary>
/// Searches below a scene object, itself excluded: depth first, parents before children. Inactive objects are passed over
/// unless asked for. Patterns are regular expressions found anywhere in a name.
/// </summary>
public static class GameObjectExtension
{
    public static void SetLayerRecursively(this SceneObject obj, int layer, bool includeNotActive = false)
    {
        obj.Layer = layer;
        foreach (var below in Descendants(obj, includeNotActive)) below.Layer = layer;
    }

    public static SceneComponent GetOrCreateComponent(this SceneObject obj, Type type) => obj.Get(type) ?? obj.Add(type);

    public static T GetOrCreateComponent<T>(this SceneObject obj) where T : SceneComponent => obj.Get<T>() ?? obj.Add<T>();

    public static SceneComponent RequireComponent(this SceneObject obj, Type type) =>
        obj.Get(type) ?? throw new NullReferenceException($"component={type.FullName} on object={obj.Name} not found");

    public static T RequireComponent<T>(this SceneObject obj) where T : class => (T)(object)obj.RequireComponent(typeof(T));

    /// <summary>A copy of the direct children.</summary>
    public static List<SceneObject> GetChildren(this SceneObject obj) => [.. obj.Children];

    /// <summary>The children leave the object at once, and are destroyed at the end of the frame.</summary>
    public static void RemoveChildren(this SceneObject obj)
    {
        foreach (var child in obj.GetChildren())
        {
            child.Transform.SetParent(null, false);
            EngineObject.Destroy(child);
        }
    }

    public static T[] GetComponentsOnlyInChildren<T>(this SceneObject obj, bool includeNotActive = false) where T : class =>
        [.. Descendants(obj, includeNotActive).SelectMany(below => below.GetAll<T>())];

    public static SceneObject? GetChildRecursive(this SceneObject obj, string name, bool includeNotActive = false) =>
        Descendants(obj, includeNotActive).FirstOrDefault(below => below.Name == name);

    public static SceneObject RequireChildRecursive(this SceneObject obj, string name, bool includeNotActive = false) =>
        obj.GetChildRecursive(name, includeNotActive)
        ?? throw new NullReferenceException($"child '{name}' not found for object '{obj.Name}'");

    public static bool HasChildRecursive(this SceneObject obj, SceneObject child, bool includeNotActive = false) =>
        Descendants(obj, includeNotActive).Contains(child);

    public static SceneObject? GetChildByPattern(this SceneObject obj, string pattern, bool includeNotActive = false) =>
        Matching(obj, pattern, includeNotActive).FirstOrDefault();

    /// <summary>Each part of the path may lie at any depth below the object found for the part before.</summary>
    public static SceneObject? GetChildByPath(this SceneObject obj, string path, bool includeNotActive = false, bool strict = false)
    {
        var found = obj;
        foreach (var segment in path.Split('/'))
        {
            found = found.GetChildByPattern(strict ? $"^{segment}$" : segment, includeNotActive);
            if (found is null) return null;
        }
        return found;
    }

    public static List<SceneObject> GetChildrenByPattern(this SceneObject obj, string pattern, bool includeNotActive = false) =>
        [.. Matching(obj, pattern, includeNotActive)];

    /// <summary>An object that lies below two matching ones is listed twice.</summary>
    public static List<SceneObject> GetChildrenByPath(this SceneObject obj, string path, bool includeNotActive = false)
    {
        List<SceneObject> found = [obj];
        foreach (var segment in path.Split('/'))
            found = [.. found.SelectMany(above => Matching(above, segment, includeNotActive))];
        return found;
    }

    /// <summary>The names from the root down, joined with "/".</summary>
    public static string GetGameObjectPath(this SceneObject obj) =>
        obj.Parent is { } parent ? $"{parent.GetGameObjectPath()}/{obj.Name}" : obj.Name;

    private static IEnumerable<SceneObject> Descendants(SceneObject obj, bool includeNotActive)
    {
        foreach (var child in obj.Children)
        {
            if (!includeNotActive && !child.Active) continue;
            yield return child;
            foreach (var below in Descendants(child, includeNotActive)) yield return below;
        }
    }

    private static IEnumerable<SceneObject> Matching(SceneObject obj, string pattern, bool includeNotActive)
    {
        var matches = NameTest(pattern);
        return Descendants(obj, includeNotActive).Where(below => matches(below.Name));
    }

    /// <summary>Nearly all patterns are plain names, with or without "^" and "$"; those need no regular expression.</summary>
    private static Func<string, bool> NameTest(string pattern)
    {
        var (fromStart, toEnd) = (pattern.StartsWith('^'), pattern.EndsWith('$'));
        var name = pattern[(fromStart ? 1 : 0)..^(toEnd ? 1 : 0)];
        if (!name.All(c => char.IsAsciiLetterOrDigit(c) || c is '_' or '-' or ' ')) return new Regex(pattern).IsMatch;
        return (fromStart, toEnd) switch
        {
            (true, true) => text => text == name,
            (true, false) => text => text.StartsWith(name, StringComparison.Ordinal),
            (false, true) => text => text.EndsWith(name, StringComparison.Ordinal),
            _ => text => text.Contains(name, StringComparison.Ordinal),
        };
    }
}
