/*
 * Pushes single bodies about with NavMesh.Move and checks that they keep their distance from
 * walls, slide evenly and come to rest. Move changes the spot passed by reference, and the next
 * step starts from there. Most tests use MeshFixture, whose generator has a fixed seed, so a
 * failure can be repeated. The fixture measures distances against the boxes of the house and not
 * against the mesh, which makes the check independent of it.
 */
namespace Engine.Tests.Navigation;

public class HoldTests
{
    [Theory]
    [InlineData(0.05f, 100_000, false)]
    [InlineData(0.05f, 30_000, true)]
    [InlineData(5f, 3_000, false)]
    public void A_pushed_walker_never_comes_too_near_to_a_wall_or_leaves_the_floor(float longestStep, int steps, bool doorsShut)
    {
        var house = new MeshFixture(TestRules.Humanoid);
        if (doorsShut) house.House.Doors.ForEach(d => house.Shut(d));
        var (spot, heading) = (NavSpot.None, 0f);
        for (var i = 0; i < steps; i++)
        {
            // Both conditions hold at i = 0, so the empty spot is replaced before its first use.
            // Fresh starts spread the walk over the house.
            if (i % 500 == 0) spot = house.AnySpot();
            if (i % 40 == 0) heading = house.Random.NextSingle() * MathF.Tau;
            var length = longestStep > 1 ? house.Random.NextSingle() * longestStep : longestStep;
            var height = house.Field.HeightAt(spot);
            house.Mesh.Move(ref spot, MathF.Cos(heading) * length, MathF.Sin(heading) * length);
            Assert.True(house.DistanceToWall(spot) > 0.24f, $"{house.DistanceToWall(spot)} from a wall at {house.Field.Point(spot)}");
            // Stairs rise 0.2 m in 0.27 m, so an even climb gains about 0.037 m in a step of 0.05
            // m. Long leaps may change height by more and are not checked.
            if (longestStep < 1) Assert.InRange(MathF.Abs(house.Field.HeightAt(spot) - height), 0, 0.05f);
        }
    }

    [Theory]
    [InlineData(0, 40)]
    [InlineData(20, 20)]
    [InlineData(20, 50)]
    [InlineData(45, 50)]
    [InlineData(70, 30)]
    public void Bodies_slide_evenly_along_walls(float wallTurn, float pushedAt)
    {
        var solids = new NavSolids();
        solids.AddBox(new(0, -0.1f, 0), new(20, 0.2f, 20), Quaternion.Identity);
        var turn = Angles.FromEuler(0, wallTurn, 0);
        solids.AddBox(new(0, 1, 0), new(16, 2, 0.2f), turn);
        var mesh = new NavMesh(solids, TestRules.Humanoid);
        var spot = mesh.Find(Vector3.Transform(new(-5, 0, 0.5f), turn), 0.5f, 1);
        var along = Vector3.Transform(Vector3.UnitX, turn);
        // Turned further than the wall by pushedAt, which leans the push into the side where the
        // body stands.
        var push = Vector3.Transform(Vector3.UnitX, Angles.FromEuler(0, wallTurn + pushedAt, 0)) * 0.05f;
        // Brings the body up to the wall first, so that the measured steps are pure sliding.
        for (var i = 0; i < 20; i++) mesh.Move(ref spot, push.X, push.Z);

        // The part of the push that runs along the wall: at 40° it is 0.05 * cos 40° = 0.038 m a
        // step.
        var expected = Vector3.Dot(push, along);
        for (var i = 0; i < 60; i++)
        {
            var before = mesh.Field.Point(spot);
            mesh.Move(ref spot, push.X, push.Z);
            Assert.InRange(Vector3.Dot(mesh.Field.Point(spot) - before, along), expected * 0.93f, expected * 1.07f);
        }
    }

    [Fact]
    public void A_walker_gets_through_a_doorway_at_a_slant()
    {
        var house = new MeshFixture(TestRules.Humanoid);
        for (var degrees = -35; degrees <= 35; degrees += 5)
        {
            var way = Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(0, degrees, 0)) * 0.05f;
            // Twenty steps back from x = 9, so the body reaches the middle of the doorway's width
            // after 1 m, just before the wall.
            var spot = house.SpotAt(9 - way.X * 20, 0, 4);
            for (var i = 0; i < 100; i++) house.Mesh.Move(ref spot, way.X, way.Z);
            Assert.True(spot.Z > 5.4f, $"stuck at {spot.X} {spot.Z} when walking at {degrees}°");
        }
    }

    [Fact]
    public void A_body_in_a_corner_does_not_tremble()
    {
        var house = new MeshFixture(TestRules.Humanoid);
        var spot = house.SpotAt(0.6f, 0, 0.6f);
        for (var i = 0; i < 50; i++) house.Mesh.Move(ref spot, -0.035f, -0.035f);
        var resting = spot;
        for (var i = 0; i < 50; i++)
        {
            house.Mesh.Move(ref spot, -0.035f, -0.035f);
            // Compared without tolerance: even the smallest jitter between two pushes fails.
            Assert.Equal((resting.X, resting.Z), (spot.X, spot.Z));
        }
    }

    [Fact]
    public void A_door_that_shuts_on_a_body_pushes_it_out()
    {
        var house = new MeshFixture(TestRules.Humanoid);
        foreach (var door in house.House.Doors)
        {
            for (var i = 0; i < 25; i++)
            {
                // A random place within 0.25 m of the middle of the open doorway, where the leaf
                // will cut into the body.
                var start = house.SpotAt(door.Center.X + house.Random.NextSingle() * 0.48f - 0.24f, door.Center.Y - 1, door.Center.Z + house.Random.NextSingle() * 0.5f - 0.25f);
                var spot = start;
                var cut = house.Shut(door);
                for (var step = 0; step < 20 && !house.Mesh.HasRoom(spot); step++)
                {
                    var before = spot;
                    // A move of zero length is enough to get the body out, by at most 5 cm a call.
                    house.Mesh.Move(ref spot, 0, 0);
                    Assert.InRange(Distance(before, spot), 0, 0.051f);
                }
                Assert.True(house.Mesh.HasRoom(spot), $"caught at {spot.X} {spot.Z}");
                Assert.True(Distance(start, spot) < 0.4f && house.DistanceToWall(spot) > 0.24f);
                // Opens the door again, so that the next body can be placed in the doorway.
                house.Mesh.Remove(cut);
            }
        }
    }

    private static float Distance(NavSpot a, NavSpot b) => Vector2.Distance(new(a.X, a.Z), new(b.X, b.Z));
}
