/*
 * Extension methods that put a test level together: AddChild hangs a named object under the root,
 * and BuildMeshes then adds and builds the surfaces.
 */
namespace Engine.Tests.Navigation;

internal static class LevelParts
{
    public static SceneObject AddChild(this SceneObject root, string name, Vector3 position, int layer)
    {
        var child = new SceneObject(name) { Layer = layer };
        child.Transform.SetParent(root.Transform, false);
        child.Transform.LocalPosition = position;
        return child;
    }

    /// <summary>Adds the three surfaces of a house and builds their meshes.</summary>
    public static void BuildMeshes(this SceneObject root)
    {
        // Layer 14 (0x4000) is in the Monster mask alone, so shapes there do not count for the
        // others.
        foreach (var (agent, layers, area) in new[] { ("Humanoid", 0x4B400, "Walkable"), ("Monster", 0x47000, "Walkable"), ("Suggest", 0x3000, "Suggest") })
        {
            var surface = root.Add<NavSurface>();
            (surface.Agent, surface.LayerMask, surface.Area) = (agent, layers, area);
            surface.Build();
        }
    }
}
