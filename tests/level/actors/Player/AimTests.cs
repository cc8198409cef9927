/*
 * Checks what the player's gaze selects: a key at a cabinet, the cabinet itself, or nothing
 * through a wall. Lay fixes a thing in its place, Look puts the player before a point and turns
 * him a given angle past it, and Seen reads the selection.
 */
namespace Noxel.Tests.Level.Actors.Player;

public class AimTests() : RoomFixture("""
    <object name="pfWall"><Transform position="0 1.5 3"/><BoxCollider size="6 3 0.1"/></object>
    <object name="pfCabinet"><Transform position="3 1 0"/><LockerStateModel objectId="pfCabinet"/><BoxCollider size="0.1 2 2"/></object>
    """)
{
    private static string? Seen => Get<SelectService>().Selected?.Target.Name.Replace("(Clone)", "");

    [Fact]
    public void A_small_thing_is_selected_before_the_cabinet_that_it_lies_in_but_never_through_a_wall()
    {
        Lay("lockerKey", new Vector3(2.9f, 1.2f, 0));
        Look(new Vector3(2.9f, 1.2f, 0), off: 3);
        Assert.Equal("pfLockerKey", Seen);
        Look(new Vector3(2.9f, 1.2f, 0), off: 8);
        Assert.StartsWith("pfCabinet", Seen);
        Lay("lockerKey", new Vector3(0, 1.4f, 3.2f));
        Look(new Vector3(0, 1.4f, 3.2f), off: 0);
        Assert.Null(Seen);
    }

    private void Lay(string tool, Vector3 place)
    {
        var thing = Spawn(tool, place);
        // Kinematic, so that gravity doesn't pull the thing from its place.
        thing.Get<Body>()!.Kinematic = true;
        thing.Transform.Position = place;
    }

    private void Look(Vector3 point, float off)
    {
        // Comes before the angles are worked out, as they start from the camera. For the key at x
        // = 2.9 the player stands 1.45 m away, where 3 degrees miss by about 0.08 m and 8 degrees
        // by about 0.2 m.
        Player.SetPosition(new Position(point.X * 0.5f, 0, point.Z * 0.5f));
        var look = Angles.ToEuler(Angles.Look(point - Player.MainCameraContainer.Transform.Position));
        Player.SetRotation(0, look.Y + off, 0);
        Player.CameraLocalRotation = Angles.FromEuler(look.X, 0, 0);
        Frames(3);
    }
}
