using System.Collections;

namespace Engine;

/// <summary>Component searches through a tree: depth first, parents before children, siblings in order.</summary>
internal static class Search
{
    public static void Own(SceneObject o, Type type, IList found)
    {
        foreach (var component in o.Components)
        {
            if (type.IsInstanceOfType(component) && !component.Doomed) found.Add(component);
        }
    }

    /// <summary>
    /// Skips inactive children unless <paramref name="inactive"/> is set. Whether the start object is active doesn't matter,
    /// so that an inactive tree finds its own parts.
    /// </summary>
    public static void Below(SceneObject o, Type type, bool inactive, IList found)
    {
        Own(o, type, found);
        foreach (var child in o.ChildList)
        {
            if (inactive || child.Active) Below(child, type, inactive, found);
        }
    }

    public static SceneComponent? FirstBelow(SceneObject o, Type type, bool inactive)
    {
        if (o.Get(type) is { } own) return own;
        foreach (var child in o.ChildList)
        {
            if ((inactive || child.Active) && FirstBelow(child, type, inactive) is { } found) return found;
        }
        return null;
    }
}
