/*
 * Follows a track's path down from the animator's object, falls back on a search by node name
 * where the path leads nowhere, and lets the track's target pick the object itself or its
 * component.
 */
namespace Engine;

/// <summary>Finds what a track moves.</summary>
internal static class TrackOwner
{
    /// <summary>The object or component at the track's path, or on the first object with its node's name.</summary>
    public static object? Find(SceneObject root, Track track)
    {
        var o = AtPath(root, track.Path) ?? (track.Node == "" ? null : Named(root, track.Node));
        return o is null ? null : track.Target.OwnerOn(o);
    }

    private static SceneObject? AtPath(SceneObject root, string path)
    {
        if (path == "") return root;
        var at = root;
        foreach (var name in path.Split('/'))
        {
            // The first child of a name is followed for good; a later sibling with the same name
            // isn't tried when the path breaks off below.
            at = Child(at, name);
            if (at is null) return null;
        }
        return at;
    }

    private static SceneObject? Child(SceneObject o, string name)
    {
        foreach (var child in o.Children)
        {
            if (child.Name == name) return child;
        }
        return null;
    }

    /// <summary>
    /// Goes depth first and starts with the root itself, so a match deep under the first child
    /// comes before the second child.
    /// </summary>
    private static SceneObject? Named(SceneObject o, string name)
    {
        if (o.Name == name) return o;
        foreach (var child in o.Children)
        {
            if (Named(child, name) is { } found) return found;
        }
        return null;
    }
}
