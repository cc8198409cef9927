/*
 * Checks the rounded copy of a mesh that serves for outlines: which way its triangles face and
 * where its normals push the corners.
 */
namespace Engine.Tests;

public class MeshRoundingTests
{
    [Fact]
    public void The_outline_of_a_sheet_shows_its_near_side_and_grows_within_its_plane()
    {
        var sheet = new Mesh { Vertices = [new(0, 0, 0), new(1, 0, 0), new(1, 1, 0), new(0, 1, 0)], Indices = [0, 2, 1, 0, 3, 2] };
        var rounded = sheet.Rounded;
        // An open sheet is turned over: this one faces +z, its outline -z.
        Assert.Equal(-Side(sheet), Side(rounded));
        for (var corner = 0; corner < 4; corner++)
        {
            var away = Vector3.Normalize(rounded.Normals[corner]);
            Assert.InRange(Vector3.Dot(away, Vector3.Normalize(sheet.Vertices[corner] - new Vector3(0.5f, 0.5f, 0))), 0.99f, 1.01f);
        }
    }

    [Fact]
    public void The_outline_of_a_box_grows_away_from_its_middle()
    {
        var box = Mesh.Box(Vector3.Zero, Vector3.One);
        // A closed box keeps its winding, unlike the sheet.
        Assert.Equal(box.Indices, box.Rounded.Indices);
        // The box is centred on zero, so a corner's place is also its direction from the middle.
        Assert.All(box.Vertices.Zip(box.Rounded.Normals), corner => Assert.InRange(Vector3.Dot(Vector3.Normalize(corner.First), Vector3.Normalize(corner.Second)), 0.9f, 1.01f));
    }

    private static Vector3 Side(Mesh mesh)
    {
        var (a, b, c) = (mesh.Vertices[mesh.Indices[0]], mesh.Vertices[mesh.Indices[1]], mesh.Vertices[mesh.Indices[2]]);
        // The cross product is taken as c before b, which points out of the front in the
        // left-handed system.
        return Vector3.Normalize(Vector3.Cross(c - a, b - a));
    }
}
