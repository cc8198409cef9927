namespace Engine;

/// <summary>Corners <see cref="First"/> to <see cref="First"/> + <see cref="Count"/> of the mesh's indices, drawn with one material.</summary>
public readonly record struct MeshPart(int First, int Count);

/// <summary>Triangles with what their corners carry. Lists that a mesh lacks are empty.</summary>
public sealed class Mesh
{
    private Bounds? _bounds;
    private Mesh? _rounded;

    public string Name { get; init; } = "";
    public required Vector3[] Vertices { get; init; }

    /// <summary>Three for each triangle. The outward side of a triangle (a, b, c) is that of Cross(c - a, b - a).</summary>
    public required int[] Indices { get; init; }

    public Vector3[] Normals { get; init; } = [];
    public Vector2[] Uv { get; init; } = [];

    /// <summary>Places in the lightmap.</summary>
    public Vector2[] Uv2 { get; init; } = [];

    public Rgba[] Colors { get; init; } = [];

    /// <summary>Four bones for each vertex, as places in <see cref="SkinnedRenderer.Joints"/>.</summary>
    public byte[] Bones { get; init; } = [];
    public Vector4[] BoneWeights { get; init; } = [];

    public IReadOnlyList<MeshPart> Parts { get => field ??= [new MeshPart(0, Indices.Length)]; init; }

    public Bounds Bounds => _bounds ??= FindBounds();

    /// <summary>The mesh from which this one's outline is drawn, see <see cref="MeshRounding"/>. Made when first asked for.</summary>
    internal Mesh Rounded => _rounded ??= MeshRounding.Round(this);

    /// <summary>The task in which another thread makes <see cref="Rounded"/>.</summary>
    internal Task<Mesh>? Rounding { get; set; }

    /// <summary>What the drawing backend keeps for this mesh.</summary>
    internal object? Uploaded { get; set; }

    /// <summary>What the physics keep for this mesh.</summary>
    internal object? Solid { get; set; }

    /// <summary>A box with outward sides, for tests and simple things.</summary>
    public static Mesh Box(Vector3 center, Vector3 size)
    {
        var vertices = new List<Vector3>();
        var normals = new List<Vector3>();
        var uv = new List<Vector2>();
        var indices = new List<int>();
        foreach (var normal in new[] { Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ })
        {
            var side = normal.Y != 0 ? Vector3.UnitX : Vector3.Cross(Vector3.UnitY, normal);
            var up = Vector3.Cross(normal, side);
            var first = vertices.Count;
            foreach (var (x, y) in new[] { (-1, -1), (1, -1), (1, 1), (-1, 1) })
            {
                vertices.Add(center + (normal + side * x + up * y) * size / 2);
                normals.Add(normal);
                uv.Add(new Vector2((x + 1) / 2f, (1 - y) / 2f));
            }
            indices.AddRange([first, first + 2, first + 1, first, first + 3, first + 2]);
        }
        return new Mesh { Name = "Box", Vertices = [.. vertices], Normals = [.. normals], Uv = [.. uv], Indices = [.. indices] };
    }

    private Bounds FindBounds()
    {
        if (Vertices.Length == 0) return default;
        var bounds = new Bounds(Vertices[0], Vertices[0]);
        foreach (var vertex in Vertices) bounds = bounds.With(vertex);
        return bounds;
    }
}
