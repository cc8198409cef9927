using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>The triangles of a mesh. Rays hit them only from outside. For furniture and walls boxes are much cheaper.</summary>
public class MeshCollider : Collider
{
    private Mesh? _mesh;

    /// <summary>If none was set, the mesh that the object shows.</summary>
    public Mesh? Mesh
    {
        get => _mesh ?? Object.Get<MeshRenderer>()?.Mesh;
        set => Change(ref _mesh, value);
    }

    public override Bounds LocalBounds => Mesh?.Bounds ?? default;

    internal override RigidBodyShape[] BuildShapes(Vector3 scale) =>
        Mesh is { Indices.Length: > 0 } mesh ? [.. TriangleShape.CreateAllShapes(TrianglesOf(mesh, scale))] : [];

    /// <summary>Colliders with the same mesh and scale share their triangles.</summary>
    private static TriangleMesh TrianglesOf(Mesh mesh, Vector3 scale)
    {
        if (mesh.Solid is (Vector3 knownScale, TriangleMesh known) && knownScale == scale) return known;
        var corners = new JVector[mesh.Vertices.Length];
        for (var i = 0; i < corners.Length; i++) corners[i] = Jitter.From(mesh.Vertices[i] * scale);
        // The library takes the other side of a triangle for its front.
        var indices = (int[])mesh.Indices.Clone();
        for (var i = 0; i < indices.Length; i += 3) (indices[i + 1], indices[i + 2]) = (indices[i + 2], indices[i + 1]);
        var triangles = new TriangleMesh(corners, indices, ignoreDegenerated: true);
        mesh.Solid = (scale, triangles);
        return triangles;
    }
}
