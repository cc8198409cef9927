/*
 * Checks that MeshClusters splits one part of a mesh into small groups of triangles that lie close
 * together.
 */
namespace Engine.Tests;

public class MeshClustersTests
{
    [Fact]
    public void Clusters_are_small_and_hold_every_triangle_once()
    {
        // Neighbours in the list lie 7 apart, so clusters cut in list order would be far too wide.
        var places = Enumerable.Range(0, 300).Select(i => (float)(i * 7 % 100)).ToList();
        var mesh = new Mesh
        {
            Vertices = [.. places.SelectMany(x => new[] { new Vector3(x, 0, 0), new Vector3(x + 1, 0, 0), new Vector3(x, 1, 0) })],
            Indices = [.. Enumerable.Range(0, 900)],
            Parts = [new MeshPart(0, 30), new MeshPart(30, 870)],
        };
        var clusters = MeshClusters.Of(mesh, 1, 20);
        Assert.All(clusters, cluster => Assert.InRange(cluster.Length, 1, 20));
        // A cluster names triangles by their first index. Part 1 starts at index 30, triangle 10.
        Assert.Equal(Enumerable.Range(10, 290).Select(i => i * 3), clusters.SelectMany(cluster => cluster).Order());
        Assert.All(clusters, cluster => Assert.True(MeshClusters.BoundsOf(mesh, cluster).Size.X < 12));
    }
}
