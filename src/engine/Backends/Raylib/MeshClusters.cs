namespace Engine;

/// <summary>Divides a mesh into clusters of neighbouring triangles, so that clusters out of sight can be culled.</summary>
internal static class MeshClusters
{
    /// <returns>The triangles of each cluster, each by the place of its first corner in the mesh's indices.</returns>
    /// <param name="most">Triangles in a cluster. A part that has no more is one cluster, and its triangles keep their order.</param>
    public static List<int[]> Of(Mesh mesh, int part, int most)
    {
        var (first, count) = mesh.Parts[part];
        var triangles = new int[count / 3];
        for (var i = 0; i < triangles.Length; i++) triangles[i] = first + i * 3;
        var clusters = new List<int[]>();
        Halve(mesh, triangles, most, clusters);
        return clusters;
    }

    public static Bounds BoundsOf(Mesh mesh, ReadOnlySpan<int> triangles)
    {
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var first in triangles)
        {
            for (var corner = 0; corner < 3; corner++)
            {
                var at = mesh.Vertices[mesh.Indices[first + corner]];
                (min, max) = (Vector3.Min(min, at), Vector3.Max(max, at));
            }
        }
        return new Bounds(min, max);
    }

    private static void Halve(Mesh mesh, int[] triangles, int most, List<int[]> clusters)
    {
        if (triangles.Length <= most)
        {
            clusters.Add(triangles);
            return;
        }
        var size = BoundsOf(mesh, triangles).Size;
        var axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
        var places = Array.ConvertAll(triangles, first =>
            mesh.Vertices[mesh.Indices[first]][axis] + mesh.Vertices[mesh.Indices[first + 1]][axis] + mesh.Vertices[mesh.Indices[first + 2]][axis]);
        Array.Sort(places, triangles);
        Halve(mesh, triangles[..(triangles.Length / 2)], most, clusters);
        Halve(mesh, triangles[(triangles.Length / 2)..], most, clusters);
    }
}
