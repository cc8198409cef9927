/*
 * Checks the paths that NavMesh.Path finds: their status, corners and length, and whether a body
 * can follow them. Most tests run in the generated house, while the link tests lay two floors with
 * a gap between them. One path object is refilled by each search, so a value needed later must be
 * copied first. Doors and links are switched on a finished mesh, and the next search has to
 * respect that without a rebuild.
 */
namespace Engine.Tests.Navigation;

public class PathTests
{
    private readonly NavPath _path = new();

    [Theory]
    [InlineData("Humanoid")]
    [InlineData("Monster")]
    public void Every_path_through_the_house_can_be_walked(string kind)
    {
        var house = new MeshFixture(kind == "Monster" ? TestRules.Monster : TestRules.Humanoid);
        for (var i = 0; i < 600; i++)
        {
            // Start and end are drawn from the three floors, so many paths include stairs. Walk
            // moves the start along, which is why the message shows where it got stuck.
            var start = house.AnySpot();
            Assert.True(house.Mesh.Path(house.Field.Point(start), house.AnyPoint(), -1, _path));
            Assert.Equal(PathStatus.Complete, _path.Status);
            Assert.True(house.Mesh.Walk(ref start, _path), $"stuck at {house.Field.Point(start)}");
        }
    }

    [Fact]
    public void A_path_is_pulled_tight()
    {
        var house = new MeshFixture(TestRules.Humanoid);
        house.Mesh.Path(new(1.5f, 0, 3.5f), new(8, 0, 8.2f), -1, _path);
        Assert.Equal(new(1.5f, 0, 3.5f), _path.Corners[0]);
        Assert.Equal(new(8, 0, 8.2f), _path.Corners[^1]);
        // The shortest way passes the nearer post of both doorways.
        var shortest = Vector2.Distance(new(1.5f, 3.5f), new(3.2f, 4.8f)) + Vector2.Distance(new(3.25f, 5.2f), new(8.75f, 6.8f)) + Vector2.Distance(new(8.75f, 7.2f), new(8, 8.2f)) + 0.8f;
        // The legs are 2.14, 5.73 and 1.25 m, plus 0.4 m through each of the two walls: about 9.92
        // m. Lengths from 9.42 to 10.41 m pass.
        Assert.InRange(_path.Length, shortest * 0.95f, shortest * 1.05f);
    }

    [Fact]
    public void The_way_back_is_hardly_shorter()
    {
        var house = new MeshFixture(TestRules.Humanoid);
        for (var i = 0; i < 2000; i++)
        {
            var (from, to) = (house.AnyPoint(), house.AnyPoint());
            house.Mesh.Path(from, to, -1, _path);
            // Copied, because the search for the way back overwrites the path.
            var there = _path.Length;
            house.Mesh.Path(to, from, -1, _path);
            // Neither direction may be a clear detour: with 10 m back, less than 11.5 m there is
            // accepted.
            Assert.True(there < _path.Length * 1.1f + 0.5f, $"{there} m from {from} to {to}, but {_path.Length} m back");
        }
    }

    [Fact]
    public void A_path_is_partial_while_a_door_is_shut_and_complete_as_soon_as_it_opens()
    {
        // The room's other exit is a crouch passage, which the Monster mesh does not lead through,
        // so this door is the one way in.
        var house = new MeshFixture(TestRules.Monster);
        var (from, to) = (new Vector3(6, 0, 6), new Vector3(1.5f, 0, 3.5f));
        var cut = house.Shut(house.House.Doors[0]);
        Assert.True(house.Mesh.Path(from, to, -1, _path));
        Assert.Equal(PathStatus.Partial, _path.Status);
        // The nearest point that can be reached lies behind the wall.
        Assert.InRange(Vector3.Distance(_path.Corners[^1], new(1.5f, 0, 5.45f)), 0, 0.06f);

        house.Mesh.Remove(cut);
        house.Mesh.Path(from, to, -1, _path);
        Assert.Equal(PathStatus.Complete, _path.Status);
    }

    [Fact]
    public void An_end_without_mesh_gives_no_path()
    {
        var house = new MeshFixture(TestRules.Humanoid);
        Assert.False(house.Mesh.Path(new(1.5f, 0, 3.5f), new(-2, 0, 3), -1, _path));
        Assert.Equal(PathStatus.Invalid, _path.Status);
        Assert.Empty(_path.Corners);
        // The mesh begins at x = 0.35, which is 2.35 m from this point and out of reach. From x =
        // -0.5 it is 0.85 m, within the radius of 1.
        Assert.False(house.Mesh.Nearest(new(-2, 0, 3), 2, -1, out _));
        Assert.True(house.Mesh.Nearest(new(-0.5f, 0, 3), 1, -1, out var near));
        // The wall's inner face at 0.1 plus the 0.25 m that this body keeps.
        Assert.InRange(near.X, 0.34f, 0.36f);
    }

    [Fact]
    public void Table_tops_are_no_mesh()
    {
        var house = new MeshFixture(TestRules.Humanoid);
        // The table's top is at 0.8 m, and the floor lies too far below to be found within 0.3 m.
        Assert.False(house.Mesh.Nearest(new(3, 0.8f, 1.2f), 0.3f, -1, out _));
    }

    [Fact]
    public void Links_join_floors_that_nothing_else_joins()
    {
        var solids = new NavSolids();
        solids.AddBox(new(0, -0.1f, 0), new(6, 0.2f, 6), Quaternion.Identity);
        solids.AddBox(new(8, 1.4f, 0), new(6, 0.2f, 6), Quaternion.Identity);
        // The floors end at x = 3 and begin again at x = 5, 1.5 m higher. The link has area 2, and
        // both its ends lie half a metre inside the edges.
        var bridge = new NavBridge(new(2.5f, 0, 1), new(5.5f, 1.5f, 1), 2);
        var mesh = new NavMesh(solids, TestRules.Monster, [bridge]);
        var (low, high) = (new Vector3(-2, 0, -2), new Vector3(9, 1.5f, -2));

        Assert.True(mesh.Path(low, high, -1, _path));
        Assert.Equal(PathStatus.Complete, _path.Status);
        Assert.Equal([low, bridge.Start, bridge.End, high], _path.Corners);
        // BridgeFrom tells which link the leg that starts at a corner uses; here that is the leg
        // from the second corner to the third.
        Assert.Equal([null, bridge, null, null], Enumerable.Range(0, 4).Select(_path.BridgeFrom));
        mesh.Path(high, low, -1, _path);
        Assert.Equal([high, bridge.End, bridge.Start, low], _path.Corners);

        // A mask of 1 lacks bit 2, the link's area, so the search cannot cross.
        mesh.Path(low, high, 1, _path);
        Assert.Equal(PathStatus.Partial, _path.Status);
        bridge.Enabled = false;
        mesh.Path(low, high, -1, _path);
        Assert.Equal(PathStatus.Partial, _path.Status);
    }

    [Fact]
    public void A_path_can_start_and_end_on_a_link()
    {
        var solids = new NavSolids();
        solids.AddBox(new(0, -0.1f, 0), new(6, 0.2f, 6), Quaternion.Identity);
        solids.AddBox(new(8, -0.1f, 0), new(6, 0.2f, 6), Quaternion.Identity);
        var bridge = new NavBridge(new(2.5f, 0, 0), new(5.5f, 0, 0), 3);
        var mesh = new NavMesh(solids, TestRules.Monster, [bridge]);
        // Above the gap, where there is no floor and the link alone carries the point.
        var onLink = new Vector3(4, 0, 0);

        Assert.True(mesh.Path(new(-2, 0, 0), onLink, -1, _path));
        Assert.Equal((PathStatus.Complete, 3), (_path.Status, _path.Corners.Count));
        Assert.Equal(onLink, _path.Corners[^1]);
        Assert.True(mesh.Path(onLink, new(9, 0, 0), -1, _path));
        Assert.Equal([onLink, bridge.End, new(9, 0, 0)], _path.Corners);
        // Both ends lie on the link, the target 0.2 m beside its line.
        Assert.True(mesh.Path(onLink, new(4.2f, 0, 0.2f), -1, _path));
        Assert.Equal(PathStatus.Complete, _path.Status);
        bridge.Enabled = false;
        // Without the link the start has no footing, so there is no path at all, not even a
        // partial one.
        Assert.False(mesh.Path(onLink, new(9, 0, 0), -1, _path));
    }
}
