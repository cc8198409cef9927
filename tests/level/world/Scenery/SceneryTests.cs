/*
 * Tests things that move by themselves when the player comes near or the game changes them:
 * falling vases, breaking boards, a pump's belt and a turning head. The player is set directly to
 * a position, time runs on with Seconds, and the result is read from positions, bounds and states.
 * Loudness is measured by counting NoizeEvent.SOUNDED on the house, so a listener must be added
 * before the step that may make the noise.
 */
namespace Noxel.Tests.Level.World.Scenery;

public class SceneryTests() : PlaceFixture("""
    <object name="Table" layer="13"><BoxCollider center="5 0.41 0" size="0.4 0.82 0.4"/></object>
    <use template="World/Vase/pfVase" name="pfVase"><Transform position="5 1 0"/><DroppingObjectModel restoreDefault="true" restoreTime="3"/></use>
    <object name="Sideboard" layer="13"><BoxCollider center="12.12 0.41 0" size="0.16 0.82 4"/></object>
    <object name="OpenDoor" layer="10"><BoxCollider center="12.4 1 0" size="0.04 2 4"/></object>
    <use template="World/Vase/pfVase" name="pfVaseAtDoor"><Transform position="12.29 1 0"/></use>
    <use template="World/Vase/pfVase" name="pfVaseOnTable"><Transform position="-12 1 0"/></use>
    <object name="DiningTable" layer="13"><BoxCollider center="-12 0.41 0" size="4 0.82 4"/></object>
    <object name="BarrelAtWall" layer="13"><BoxCollider center="10 0.475 -12" size="0.7 0.95 0.7"/><BoxCollider center="9.45 1.5 -12" size="0.2 3 6"/></object>
    <use template="World/Vase/pfVaseJug" name="pfVaseAtWall"><Transform position="10 1.05 -12"/></use>
    <use template="World/TrackingHead/pfMannequin" name="pfMannequin"><Transform position="-6 0 0"/>
      <TrackingHeadModel><DistanceStates><item nextState="tracking" interactDistance="4"/></DistanceStates></TrackingHeadModel></use>
    <object name="Railing"><Transform position="-20 3 0"/><object name="Fallen"><Transform position="0 -3 1"/><FallingBoard from="0 0.5 0"/><SoundSource/></object></object>
    <use template="World/Tool/pfBelt" name="pfBelt"><Transform position="-20 1 10"/></use>
    <use template="World/Pump/pfPump" name="pfPump"><Transform position="-20 0 14"/></use>
    """)
{
    // Inactive objects are included, so a part is found whether or not it is shown at the moment.
    private static SceneObject Part(string name) => House.Object.GetChildByPattern(name, includeNotActive: true)!;

    [Fact]
    public void A_vase_falls_loudly_when_the_player_touches_it_and_stands_up_again_later()
    {
        var vase = Thing<DroppingObjectController>("pfVase");
        var (place, noises) = (vase.Transform.Position, 0);
        House.AddListener<NoizeEvent>(NoizeEvent.SOUNDED, _ => noises++);
        // Half a second without a touch proves that the vase doesn't fall on its own.
        Seconds(0.5f);
        Assert.Equal(place, vase.Transform.Position);
        // The vase stands at x = 5, so the player is 0.6 away from it. He leaves again at once,
        // and the fall must go on without him.
        Go(4.4f);
        Assert.True(vase.Dropped);
        Go(0);
        Seconds(1.5f);
        Assert.True(vase.Transform.Position.Y < 0.5f, $"It hangs at {vase.Transform.Position}");
        Assert.Equal(1, noises);
        // Together with the waits before, about 3.2 seconds have passed since the touch, just over
        // the restoreTime of 3.
        Seconds(1.5f);
        Assert.False(vase.Dropped);
        Assert.True(Vector3.Distance(place, vase.Transform.Position) < 0.1f, $"It stands at {vase.Transform.Position}");
    }

    [Fact]
    public void Boards_that_break_during_the_game_fall_to_their_place_on_the_floor()
    {
        var (railing, board) = (Part("Railing"), Part("Fallen").Transform);
        Seconds(0.2f);
        // The railing is at height 3 and the board at -3 within it, so its place is the floor at
        // (-20, 0, 1). It lies there soon after loading, without a visible fall.
        Assert.Equal(new Vector3(-20, 0, 1), board.Position);
        railing.Active = false;
        Seconds(0.1f);
        // Only switching the railing on again starts the fall. It begins 0.5 above the railing, at
        // 3.5, which is the upper bound below.
        railing.Active = true;
        Seconds(0.2f);
        Assert.InRange(board.Position.Y, 2, 3.5f);
        Seconds(1);
        Assert.Equal(new Vector3(-20, 0, 1), board.Position);
    }

    [Fact]
    public void A_drive_belt_fits_into_a_drawer_until_the_pump_stretches_it()
    {
        var belt = Part("pfBelt");
        Seconds(0.1f);
        Assert.InRange(belt.InChildren<Renderer>()!.Bounds.Size.X, 0.4f, 0.6f);
        var pump = Part("pfPump");
        // Tool mode on the pump's pfBelt stretches the belt from about half a metre to nearly one.
        belt.RequireComponent<IToolController>().SetToolMode(pump.RequireChildRecursive("pfBelt"));
        Seconds(0.1f);
        var loop = belt.InChildren<Renderer>()!.Bounds;
        Assert.InRange(loop.Size.X, 0.85f, 1);
        foreach (var name in new[] { "WheelMotor", "WheelPump" })
        {
            var wheel = pump.RequireChildRecursive(name).InChildren<Renderer>()!.Bounds;
            // The loop must enclose each wheel in x and y, while its middle in z lies within the
            // thickness of the wheel.
            Assert.True(loop.Min.X < wheel.Min.X && loop.Min.Y < wheel.Min.Y && loop.Max.X > wheel.Max.X && loop.Max.Y > wheel.Max.Y, $"{name} is not in the belt");
            Assert.InRange(loop.Center.Z, wheel.Min.Z, wheel.Max.Z);
        }
    }

    // The first vase stands over the gap between the sideboard, which ends at x = 12.2, and the
    // door, which begins at 12.38, and must reach the floor. The second is in the middle of a
    // table 4 wide, so it breaks on the top at 0.41 + 0.41 = 0.82.
    [Theory]
    [InlineData("pfVaseAtDoor", 0)]
    [InlineData("pfVaseOnTable", 0.82f)]
    public void A_vase_that_gets_stuck_breaks_just_as_loudly(string name, float height)
    {
        var (vase, noises) = (Thing<DroppingObjectController>(name), 0);
        House.AddListener<NoizeEvent>(NoizeEvent.SOUNDED, _ => noises++);
        Go(vase.Transform.Position.X - 0.6f);
        Go(0);
        Seconds(1.5f);
        Assert.Equal(1, noises);
        Assert.Equal(height, vase.Transform.Position.Y, 0.02f);
    }

    // The angles place the player around the vase at a distance of 0.66, so that it is pushed in
    // different directions. For -60 he stands at about x = 10.33, z = -12.57.
    [Theory]
    [InlineData(-60)]
    [InlineData(-12)]
    [InlineData(35)]
    [InlineData(67)]
    public void A_vase_beside_a_wall_breaks_on_the_floor_with_room_for_its_pieces(float from)
    {
        var (vase, way) = (Thing<DroppingObjectController>("pfVaseAtWall"), float.DegreesToRadians(from));
        Player.SetPosition(new Position(10 + 0.66f * MathF.Cos(way), 0, -12 + 0.66f * MathF.Sin(way)));
        Seconds(0.1f);
        Player.SetPosition(new Position(0, 0, 0));
        Seconds(1.8f);
        Assert.True(vase.Dropped);
        Assert.InRange(vase.Transform.Position.Y, 0, 0.02f);
        // The wall's face is at 9.45 + 0.1 = 9.55. The vase starts 0.45 from it and must end at
        // least 0.38 away, whichever side the push came from.
        Assert.InRange(vase.Transform.Position.X - 9.55f, 0.38f, 2);
    }

    [Fact]
    public void A_vase_that_was_saved_in_mid_air_continues_to_fall()
    {
        var vase = Thing<DroppingObjectController>("pfVase");
        // Dropped and the position are set by hand, as a restored game would leave them. At x = 8
        // there is no table below, so nothing but the floor can stop the fall.
        vase.Dropped = true;
        vase.Transform.Position = new Vector3(8, 1, 0);
        Seconds(1);
        Assert.True(vase.Transform.Position.Y < 0.5f, $"It hangs at {vase.Transform.Position}");
    }

    [Fact]
    public void A_vase_that_was_saved_in_pieces_does_not_break_loudly_again()
    {
        var (vase, noises) = (Thing<DroppingObjectController>("pfVase"), 0);
        House.AddListener<NoizeEvent>(NoizeEvent.SOUNDED, _ => noises++);
        vase.Dropped = true;
        // At 5 millimetres above the floor the fall counts as over: no second noise, and the
        // colliders are off so that the pieces are in nobody's way.
        vase.Transform.Position = new Vector3(8, 0.005f, 0);
        Seconds(1);
        Assert.Equal(0, noises);
        Assert.All(vase.Object.GetAll<Collider>(), collider => Assert.False(collider.Enabled));
    }

    [Fact]
    public void A_head_follows_the_player_once_he_is_near()
    {
        var head = Thing<TrackingHeadController>("pfMannequin");
        var turning = Assert.IsType<SceneObject>(head.Object.AllInChildren<Transform>().Find(part => part.Name == "Head")?.Object);
        Seconds(0.2f);
        // The player still stands at the origin, 6 away, which is beyond the interactDistance of
        // 4.
        Assert.Equal(ObjectState.OFF, head.ObjectState);
        var noises = 0;
        House.AddListener<NoizeEvent>(NoizeEvent.SOUNDED, _ => noises++);
        // This point is 2.5 from the mannequin, since the offsets are 2 and 1.5, and so within the
        // distance.
        Player.SetPosition(new Position(-4, 0, 1.5f));
        Seconds(0.5f);
        Assert.Equal(ObjectState.TRACKING, head.ObjectState);
        var way = Vector3.Normalize(Player.MainCameraContainer.Transform.Position - turning.Transform.Position);
        // A dot product above 0.99 allows an error of about 8 degrees.
        Assert.True(Vector3.Dot(way, turning.Transform.Forward) > 0.99f, $"It looks along {turning.Transform.Forward}, not {way}");
        Player.SetPosition(new Position(5, 0, 5));
        Seconds(0.2f);
        // One noise in all: the head sounds when it begins to track, or when it stops, but not
        // both times.
        Assert.Equal((ObjectState.OFF, 1), (head.ObjectState, noises));
    }

    private void Go(float x, float z = 0)
    {
        Player.SetPosition(new Position(x, 0, z));
        // The short wait lets the game notice the player here before a test moves him on.
        Seconds(0.1f);
    }
}
