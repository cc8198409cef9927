/*
 * Builds small levels from boxes, capsules and triangles and checks what the navigation mesh makes
 * of them. A test fills a NavSolids, builds a NavMesh from it with the Humanoid rules and then
 * asks that mesh for paths, nearest points or moves. xUnit creates the class anew for each test
 * case, so the floor from the constructor and the path object are not shared between cases. A call
 * of Path refills the path object, so its result has to be checked before the next call.
 */
namespace Engine.Tests.Navigation;

public class FloorTests
{
    /// <summary>
    /// An area number, used as a bit in masks: 1 &lt;&lt; 3 admits this area alone, while a mask of
    /// 1 leaves it out.
    /// </summary>
    private const byte Door = 3;

    private readonly NavSolids _solids = new();
    private readonly NavPath _path = new();

    /// <summary>
    /// The middle lies half a thickness down, which puts the walking surface at y = 0, from x = -6
    /// to 6 and z = -3 to 3.
    /// </summary>
    public FloorTests() => _solids.AddBox(new(0, -0.1f, 0), new(12, 0.2f, 6), Quaternion.Identity);

    [Theory]
    [InlineData(30, true)]
    [InlineData(44, true)]
    [InlineData(50, false)]
    public void Slopes_up_to_45_degrees_are_walked(float slope, bool walkable)
    {
        // A ramp at the right end of the floor leads up to a landing.
        var tilt = Angles.FromEuler(0, 0, slope);
        var up = Vector3.Transform(Vector3.UnitX, tilt);
        var foot = new Vector3(5, 0, 0);
        // Half the length up the slope, then half the thickness down along its normal, so that the
        // upper face begins exactly at the foot.
        _solids.AddBox(foot + up * 1.5f - Vector3.Transform(Vector3.UnitY, tilt) * 0.1f, new(3, 0.2f, 3), tilt);
        var top = foot + up * 3;
        _solids.AddBox(top + new Vector3(2, -0.1f, 0), new(4, 0.2f, 3), Quaternion.Identity);
        var mesh = new NavMesh(_solids, TestRules.Humanoid);

        // Path returns true for the ramp that is too steep as well; the status tells that the way
        // ends early.
        Assert.True(mesh.Path(new(-4, 0, 0), top + new Vector3(2, 0, 0), -1, _path));
        Assert.Equal(walkable ? PathStatus.Complete : PathStatus.Partial, _path.Status);
        if (!walkable) return;
        Assert.True(mesh.Nearest(foot + up * 1.5f, 0.5f, -1, out var middle));
        Assert.InRange(middle.Y, up.Y * 1.5f - 0.05f, up.Y * 1.5f + 0.05f);
    }

    [Fact]
    public void A_wall_of_triangles_keeps_walkers_as_far_away_as_a_box()
    {
        var turn = Angles.FromEuler(0, 20, 0);
        var (boxes, faces) = (new NavSolids(), new NavSolids());
        var floor = new Vector3(10, 0.2f, 10);
        boxes.AddBox(new(0, -0.1f, 0), floor, Quaternion.Identity);
        faces.AddBox(new(0, -0.1f, 0), floor, Quaternion.Identity);
        boxes.AddBox(new(0, 1, 0), new(6, 2, 0.2f), turn);
        Vector3[] corners = [new(-3, 0, -0.1f), new(3, 0, -0.1f), new(3, 2, -0.1f), new(-3, 2, -0.1f), new(-3, 0, 0.1f), new(3, 0, 0.1f), new(3, 2, 0.1f), new(-3, 2, 0.1f)];
        // Two triangles for each of the six sides, in the order back, front, bottom, top, left,
        // right.
        int[] triangles = [0, 1, 2, 0, 2, 3, 4, 6, 5, 4, 7, 6, 0, 4, 5, 0, 5, 1, 3, 2, 6, 3, 6, 7, 0, 3, 7, 0, 7, 4, 1, 5, 6, 1, 6, 2];
        faces.AddMesh([.. corners.Select(c => Vector3.Transform(c, turn))], triangles);

        var (a, b) = (new NavMesh(boxes, TestRules.Humanoid), new NavMesh(faces, TestRules.Humanoid));
        for (var x = -4.5f; x < 4.6f; x += 0.37f)
        {
            for (var z = -4.5f; z < 4.6f; z += 0.37f)
            {
                var (spotA, spotB) = (a.Find(new(x, 0, z), 1, 1), b.Find(new(x, 0, z), 1, 1));
                Assert.InRange(Vector2.Distance(new(spotA.X, spotA.Z), new(spotB.X, spotB.Z)), 0, 0.02f);
            }
        }
    }

    [Fact]
    public void In_a_room_full_of_clutter_paths_lead_on_from_wherever_a_walker_can_go()
    {
        for (var seed = 0; seed < 20; seed++)
        {
            var random = new Random(seed);
            var solids = new NavSolids();
            solids.AddBox(new(0, -0.1f, 0), new(10, 0.2f, 10), Quaternion.Identity);
            for (var i = 0; i < 20; i++)
            {
                // Each call of Between takes the next number of the seeded generator, so another
                // order of calls gives other rooms. Solids 0 and 12 tilt about both axes.
                var turn = Angles.FromEuler(i % 3 == 0 ? Between(-40, 40) : 0, Between(0, 360), i % 4 == 0 ? Between(-40, 40) : 0);
                var place = new Vector3(Between(-5, 5), Between(0, 1.2f), Between(-5, 5));
                if (i % 5 == 0) solids.AddCapsule(place, Between(0.1f, 0.6f), Between(0, 1.5f), turn);
                else solids.AddBox(place, new(Between(0.05f, 3), Between(0.05f, 2), Between(0.05f, 1)), turn);
            }
            var mesh = new NavMesh(solids, TestRules.Humanoid);
            var spot = mesh.Find(Vector3.Zero, 5, 2);
            for (var i = 0; i < 200; i++)
            {
                var heading = Between(0, MathF.Tau);
                mesh.Move(ref spot, MathF.Cos(heading), MathF.Sin(heading));
                Assert.True(mesh.HasRoom(spot));
                // The target may lie inside the clutter. The result of Path is not checked,
                // because Walk returns true at once for a path without corners.
                var target = new Vector3(Between(-5, 5), 0, Between(-5, 5));
                // In a gap as wide as the body an agent may have to plan once more.
                for (var plans = 0; ; plans++)
                {
                    // A failed walk leaves the spot where it got stuck, and the next plan starts
                    // there. The third failure ends the test.
                    mesh.Path(mesh.Field.Point(spot), target, -1, _path);
                    if (mesh.Walk(ref spot, _path)) break;
                    Assert.True(plans < 2, $"stuck at {mesh.Field.Point(spot)}");
                }
            }

            float Between(float from, float to) => from + (to - from) * random.NextSingle();
        }
    }

    [Fact]
    public void Several_areas_lie_in_one_mesh()
    {
        // The strip covers x = -0.5 to 0.5 over the whole depth of the floor, so the way from left
        // to right has to cross it.
        _solids.AddBox(new(0, 0, 0), new(1, 0.04f, 6), Quaternion.Identity, Door);
        var mesh = new NavMesh(_solids, TestRules.Humanoid);
        var (left, right) = (new Vector3(-4, 0, 0), new Vector3(4, 0, 0));
        mesh.Path(left, right, -1, _path);
        Assert.Equal(PathStatus.Complete, _path.Status);
        mesh.Path(left, right, 1, _path);
        Assert.Equal(PathStatus.Partial, _path.Status);
        Assert.True(mesh.Nearest(left, 5, 1 << Door, out var near));
        // The left edge of the strip at x = -0.5 is its nearest part, give or take a little for
        // the grid.
        Assert.InRange(near.X, -0.51f, -0.4f);
    }

    [Fact]
    public void Floor_that_is_marked_as_not_walkable_blocks_the_way()
    {
        // The mask of -1 used below admits all area bits, and the strip must block the way even
        // so.
        _solids.AddBox(new(0, 0, 0), new(1, 0.02f, 6), Quaternion.Identity, NavAreas.NotWalkable);
        var mesh = new NavMesh(_solids, TestRules.Humanoid);
        mesh.Path(new(-4, 0, 0), new(4, 0, 0), -1, _path);
        Assert.Equal(PathStatus.Partial, _path.Status);
    }

    [Fact]
    public void A_level_without_floor_gives_an_empty_mesh()
    {
        var mesh = new NavMesh(new(), TestRules.Humanoid);
        Assert.False(mesh.Nearest(Vector3.Zero, 5, -1, out _));
        Assert.False(mesh.Path(Vector3.Zero, Vector3.One, -1, _path));
    }
}
