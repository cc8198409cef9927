namespace Engine;

/// <summary>
/// Prepares a mesh for its outline, which is the same mesh drawn a little larger and inside out (an inverted hull). Each
/// corner moves outwards along its normal.
/// </summary>
internal static class MeshRounding
{
    /// <summary>Meshes thinner than this, in metres, are treated as paper. A note on the wall is that thick with its pin.</summary>
    private const float Thin = 0.02f;

    private readonly record struct Triangle(int A, int B, int C, Vector3 Side)
    {
        public int[] Corners => [A, B, C];
    }

    /// <summary>All corners at the same place get the same normal, so that the enlarged mesh has no gaps.</summary>
    public static Mesh Round(Mesh mesh)
    {
        var at = mesh.Vertices;
        var outward = new Dictionary<Vector3, Vector3>();
        // Each triangle counts the same, however large it is: otherwise the larger side would decide.
        foreach (var triangle in Triangles(mesh, 0, mesh.Indices.Length))
            foreach (var corner in triangle.Corners) outward[at[corner]] = outward.GetValueOrDefault(at[corner]) + triangle.Side;
        var indices = mesh.Indices.ToArray();
        var size = mesh.Bounds.Size;
        foreach (var part in MathF.Min(size.X, MathF.Min(size.Y, size.Z)) < Thin ? mesh.Parts : [])
        {
            var triangles = Triangles(mesh, part.First, part.Count).ToList();
            Widen(at, triangles, outward);
            // An outline shows back faces only. A single sheet has none towards the viewer, so its front is turned around.
            if (IsSheet(triangles)) Array.Reverse(indices, part.First, part.Count);
        }
        return new Mesh
        {
            Name = mesh.Name, Vertices = at, Indices = indices, Parts = mesh.Parts, Bones = mesh.Bones, BoneWeights = mesh.BoneWeights,
            Normals = [.. at.Select(vertex => outward.GetValueOrDefault(vertex, Vector3.UnitY))],
        };
    }

    private static IEnumerable<Triangle> Triangles(Mesh mesh, int first, int count)
    {
        for (var i = first; i < first + count; i += 3)
        {
            var (a, b, c) = (mesh.Indices[i], mesh.Indices[i + 1], mesh.Indices[i + 2]);
            var side = Vector3.Cross(mesh.Vertices[c] - mesh.Vertices[a], mesh.Vertices[b] - mesh.Vertices[a]);
            if (!Angles.IsZero(side * 1000)) yield return new(a, b, c, Vector3.Normalize(side));
        }
    }

    private static bool IsSheet(List<Triangle> triangles)
    {
        var front = triangles.Aggregate(Vector3.Zero, (sum, triangle) => sum + triangle.Side);
        return triangles.TrueForAll(triangle => Vector3.Dot(triangle.Side, front) > 0);
    }

    /// <summary>Paper would only get thicker along its normals. Its outline grows within the plane of the sheet, outwards from the rim.</summary>
    private static void Widen(Vector3[] at, List<Triangle> triangles, Dictionary<Vector3, Vector3> outward)
    {
        var rims = new Dictionary<(Vector3 From, Vector3 To), Vector3>();
        foreach (var (a, b, c, side) in triangles)
        {
            foreach (var (from, to) in new[] { (at[a], at[b]), (at[b], at[c]), (at[c], at[a]) })
                if (!rims.Remove((to, from))) rims[(from, to)] = Vector3.Normalize(Vector3.Cross(side, to - from));
        }
        var ends = rims.SelectMany(rim => new[] { (At: rim.Key.From, Way: rim.Value), (At: rim.Key.To, Way: rim.Value) }).ToLookup(end => end.At, end => end.Way);
        var bent = triangles.SelectMany(triangle => triangle.Corners.Where(corner => Vector3.Dot(triangle.Side, Vector3.Normalize(outward[at[corner]])) < 0.8f).Select(corner => at[corner])).ToHashSet();
        foreach (var end in ends)
            if (!bent.Contains(end.Key)) outward[end.Key] = end.Aggregate(Vector3.Add);
    }
}
