/*
 * Turns the colliders and navigation shapes that a surface accepts into entries of a NavSolids
 * list. The public Add filters them by layer and by whether they are about to vanish, and finds
 * their area; the private one converts each kind of collider to world space. Without a physics
 * system, only the shapes are added.
 */
namespace Engine;

/// <summary>Collects the solid shapes of a level for its meshes.</summary>
internal static class NavSources
{
    public static void Add(NavSurface surface, List<NavShape> shapes, NavSolids solids)
    {
        var area = NavAreas.Of(surface.Area, surface);
        foreach (var collider in PhysicsSystem.Current?.Colliders ?? [])
        {
            // Things that move about are no part of the level.
            if (collider.IsTrigger || collider.Mover != null || !Takes(collider)) continue;
            Add(collider, area, solids);
        }
        foreach (var shape in shapes)
        {
            if (!Takes(shape)) continue;
            var shapeArea = shape.Area == "" ? area : NavAreas.Of(shape.Area, shape);
            solids.AddBox(shape.Transform.ToWorld(shape.Center), shape.Size * shape.Transform.Scale, shape.Transform.Rotation, shapeArea);
        }

        // Bit n of the mask stands for layer n: a mask of 8 takes layer 3 only.
        bool Takes(SceneComponent source) => (surface.LayerMask >> source.Object.Layer & 1) != 0 && !source.Doomed && !IsLeaving(source.Object);
    }

    /// <summary>Whether the object or one of its parents is gone, or will be destroyed at the end of the frame.</summary>
    public static bool IsLeaving(SceneObject o)
    {
        // Goes up to the root, because a child may carry no mark itself when only its parent is
        // doomed.
        for (SceneObject? at = o; at is not null; at = at.Parent)
            if (at.Doomed || !at.Alive) return true;
        return false;
    }

    private static void Add(Collider collider, byte area, NavSolids solids)
    {
        var (transform, scale) = (collider.Transform, collider.Transform.Scale);
        // Other kinds of colliders, and mesh colliders without a mesh, add nothing.
        switch (collider)
        {
            case BoxCollider box:
                solids.AddBox(transform.ToWorld(box.Center), box.Size * scale, transform.Rotation, area);
                break;
            case SphereCollider ball:
                // The largest scale is used for all directions, so the ball stays round: radius
                // 0.5 at scale (1, 2, 1) becomes 1.
                solids.AddCapsule(transform.ToWorld(ball.Center), ball.Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)), 0, transform.Rotation, area);
                break;
            case CapsuleCollider capsule:
                var radius = capsule.Radius * MathF.Max(scale.X, scale.Z);
                // The height includes both round ends. With radius 0.5, height 2 leaves a straight
                // part of 1, and height 0.8 leaves none, which makes a ball 1 high.
                solids.AddCapsule(transform.ToWorld(capsule.Center), radius, MathF.Max(0, capsule.Height * scale.Y - 2 * radius), transform.Rotation, area);
                break;
            case MeshCollider { Mesh: { } mesh }:
                solids.AddMesh(Array.ConvertAll(mesh.Vertices, transform.ToWorld), mesh.Indices, area);
                break;
        }
    }
}
