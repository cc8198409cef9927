namespace Engine;

/// <summary>Shows a mesh that bends with its joints: skeletal animation.</summary>
public class SkinnedRenderer : Renderer
{
    // How far the mesh reaches beyond its joints, in metres.
    private const float Thickness = 0.4f;

    /// <summary>The objects that bend the mesh. Its bone numbers are places in this list.</summary>
    public IReadOnlyList<Transform> Joints { get; set; } = [];
    public IReadOnlyList<Matrix4x4> InverseBind { get; set; } = [];

    public override Bounds Bounds
    {
        get
        {
            if (Joints.Count == 0) return base.Bounds;
            var first = Joints[0].Position;
            var bounds = new Bounds(first, first);
            for (var i = 1; i < Joints.Count; i++) bounds = bounds.With(Joints[i].Position);
            return new Bounds(bounds.Min - new Vector3(Thickness), bounds.Max + new Vector3(Thickness));
        }
    }

    /// <summary>A rigid copy of the mesh in its current pose, in the space of this object.</summary>
    public Mesh BakePose()
    {
        var mesh = Mesh ?? throw new InvalidOperationException($"{this} has no mesh.");
        if (Joints.Count == 0) return mesh;
        Matrix4x4.Invert(Transform.Matrix, out var toLocal);
        var joints = new Matrix4x4[Joints.Count];
        for (var i = 0; i < joints.Length; i++) joints[i] = JointMatrix(i) * toLocal;
        var vertices = new Vector3[mesh.Vertices.Length];
        var normals = new Vector3[mesh.Normals.Length];
        for (var i = 0; i < vertices.Length; i++)
        {
            var matrix = new Matrix4x4();
            for (var k = 0; k < 4; k++) matrix += joints[mesh.Bones[i * 4 + k]] * mesh.BoneWeights[i][k];
            vertices[i] = Vector3.Transform(mesh.Vertices[i], matrix);
            if (i < normals.Length) normals[i] = Vector3.Normalize(Vector3.TransformNormal(mesh.Normals[i], matrix));
        }
        return new Mesh
        {
            Name = mesh.Name, Vertices = vertices, Normals = normals, Uv = mesh.Uv, Uv2 = mesh.Uv2, Colors = mesh.Colors,
            Indices = mesh.Indices, Parts = mesh.Parts,
        };
    }

    /// <summary>Takes a point of the mesh at rest to where this joint holds it in the scene.</summary>
    internal Matrix4x4 JointMatrix(int joint) => InverseBind[joint] * Joints[joint].Matrix;
}
