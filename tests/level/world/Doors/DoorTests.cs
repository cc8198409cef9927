/*
 * Tests doors as the player, the monsters and the navigation meet them: swinging, closing,
 * blocking, locking and the noise they make. The template holds a free door, one that waits for a
 * latch object, one that starts open, and one with a real latch on one side. Doors are driven
 * through their controller or through the world services, and the tests then let time run, because
 * leaf, link and obstacle change during the movement. Positions matter, since the side of the door
 * decides which way it swings and whether it gives way.
 */
namespace Noxel.Tests.Level.World.Doors;

public class DoorTests() : RoomFixture("""
    <use template="World/Door/pfDoor" name="pfDoor"><Transform position="0 0 2"/><DoorModel objectId="pfDoor"/></use>
    <use template="World/Door/pfDoor" name="pfWaiting"><Transform position="3 0 2"/><DoorModel objectId="pfWaiting" defaultState="off" blockingObjectName="pfLatch"/></use>
    <use template="World/Door/pfDoor" name="pfBedroomDoor"><Transform position="-3 0 2"/><DoorModel objectId="pfTutorialDoor" defaultState="openOut"/></use>
    <use template="World/Door/pfDoor" name="pfHooked"><Transform position="6 0 2"/><DoorModel objectId="pfHooked" defaultState="off" blockingObjectName="pfHook"/></use>
    <use template="World/Latch/pfLatch" name="pfHook"><Transform position="6.3 2 3"/><LatchModel objectId="pfHook"/></use>
    <object name="pfLatch"><LampModel ObjectId="pfLatch"/></object>
    <object name="pfLamp"><LampModel ObjectId="pfLamp"/></object>
    """)
{
    // The right side of the door is where x is positive.
    private static readonly Position _right = new(1, 0, 2), _left = new(-1, 0, 2), _inTheFrame = new(0, 0, 2);

    private static DoorController Door => Thing<DoorController>("pfDoor");

    [Theory]
    [InlineData(1, ObjectState.OPEN_INWARD)]
    [InlineData(0, ObjectState.OPEN_INWARD)]
    [InlineData(-1, ObjectState.OPEN_OUT)]
    public void A_door_swings_away_from_whoever_opens_it(float side, ObjectState opened)
    {
        var leaf = Door.Object.RequireChildRecursive("Leaf").InChildren<Collider>()!;
        Door.Open(new Position(side, 0, 2));
        Seconds(1.2f);
        Assert.Equal(opened, Door.ObjectState);
        // The leaf must have moved towards negative x just when the door was opened from the right
        // or from the frame.
        Assert.Equal(side >= 0, leaf.Bounds.Center.X < -0.2f);
        Door.Close(needDispatchNoizeLevel: true);
        Seconds(1.2f);
        Assert.Equal(ObjectState.CLOSE, Door.ObjectState);
        Assert.InRange(leaf.Bounds.Center.X, -0.05f, 0.05f);
    }

    [Fact]
    public void A_door_can_be_walked_through_once_it_is_open()
    {
        var (way, leaf) = (Door.Object.InChildren<NavLink>()!, Door.Object.InChildren<NavObstacle>()!);
        // A shut door has a link that can't be passed and an obstacle that carves the mesh. While
        // it moves both are off, and at rest the obstacle carves again.
        Assert.Equal((false, true), (way.Passable, leaf.Carve));
        Door.Open(_right);
        // The movement takes between 0.8 and 1.1 seconds.
        Seconds(0.8f);
        Assert.Equal((true, false, false), (Door.DoorMoving, way.Passable, leaf.Carve));
        Seconds(0.3f);
        Assert.Equal((false, true, true), (Door.DoorMoving, way.Passable, leaf.Carve));

        // The door is opened again while it closes. It must not count as open when the time for closing is over.
        Door.Close(needDispatchNoizeLevel: false);
        Seconds(0.7f);
        Door.AiInteract(_left);
        // This is 1.2 seconds after the closing began, when it would have been over, but 0.5 after
        // the door was opened again. The door still moves and its link must stay closed.
        Seconds(0.5f);
        Assert.Equal((true, false), (Door.DoorMoving, way.Passable));
        Seconds(0.6f);
        Assert.Equal((false, true), (Door.DoorMoving, way.Passable));
    }

    [Theory]
    [InlineData(-0.35f, 1)]
    [InlineData(-0.7f, 1)]
    [InlineData(-0.35f, -1)]
    [InlineData(-0.7f, -1)]
    public void An_open_door_gives_way_to_somebody_who_walks_along_its_wall(float beside, int way)
    {
        var leaf = Door.Object.InChildren<NavObstacle>()!.Transform;
        Door.Open(_right);
        Seconds(1.5f);
        var open = leaf.Forward;
        // With way 1 he walks from z = 0 to 3, with -1 from 3 to 0.
        var (from, to) = (new Vector3(beside, 0, 1.5f - 1.5f * way), new Vector3(beside, 0, 1.5f + 1.5f * way));
        var path = new NavPath();
        Assert.True(Nav.Path(from, to, new NavFilter { Agent = NavMeshService.HUMANOID_AGENT_NAME }, path));
        // A length near 3 means a straight path. The open leaf causes no detour, so it is the leaf
        // that has to move.
        Assert.InRange(path.Length(), 2.9f, 3.1f);
        // Steps of 0.03 with a frame after each give the leaf time to react.
        for (var step = 0; step <= 100; step++)
        {
            var at = Vector3.Lerp(from, to, step / 100f);
            Player.SetPosition(new Position(at.X, at.Y, at.Z));
            Frames(1);
            // In the leaf's own space he is inside it when he is less than 0.1 from its plane and
            // between 0 and 0.96 along it.
            var body = leaf.ToLocal(Player.Transform.Position);
            Assert.False(MathF.Abs(body.X) < 0.1f && body.Z is > 0 and < 0.96f, $"He is in the leaf at {at}");
        }
        Seconds(2);
        // Once he has passed, the leaf returns to where it stood open.
        Assert.InRange(Vector3.Distance(open, leaf.Forward), 0, 0.01f);
        Door.Close(needDispatchNoizeLevel: false);
        Seconds(1.2f);
        // A W near 1 means no rotation is left, so giving way hasn't shifted the shut position.
        Assert.InRange(leaf.LocalRotation.W, 0.999f, 1.001f);
    }

    [Fact]
    public void Doors_are_heard_unless_they_are_shut_softly()
    {
        var heard = Heard(House);
        Door.Open(_inTheFrame);
        Assert.Contains(NoizeEvent.SOUNDED, heard);
        Assert.Contains(DoorEvent.DOOR_OPENED, heard);
        heard.Clear();
        // The door is already open, so opening it again must send nothing at all.
        Door.Open(_left);
        Assert.Empty(heard);
        Door.Close(needDispatchNoizeLevel: false);
        Assert.DoesNotContain(NoizeEvent.SOUNDED, heard);
    }

    [Fact]
    public void A_blocked_door_waits_for_its_own_latch()
    {
        var door = Thing<DoorController>("pfWaiting");
        var way = door.Object.InChildren<NavLink>()!;
        door.Open(_left);
        // Opening has no effect while the door is blocked. Its link is switched off entirely, so
        // monsters don't plan a way through it.
        Assert.Equal((true, false, false, false), (door.Blocked, door.Opened, way.Enabled, door.CanAiInteract()));
        // The lamp is a state object too, but not the one in blockingObjectName.
        Thing<StateObjectController>("pfLamp").MoveToNextState();
        Assert.True(door.Blocked);
        Thing<StateObjectController>("pfLatch").MoveToNextState();
        Assert.Equal((false, ObjectState.CLOSE, true), (door.Blocked, door.ObjectState, way.Enabled));
        door.Open(_left);
        Assert.True(door.Opened);
    }

    [Fact]
    public void A_latch_holds_only_on_its_own_side()
    {
        var (door, latch) = (Thing<DoorController>("pfHooked"), Thing<StateObjectController>("pfHook"));
        // The door stands at x = 6 and its latch at 6.3, so 7 is on the side of the latch and 5 on
        // the other.
        var (before, behind) = (new Position(7, 0, 2), new Position(5, 0, 2));
        Assert.Equal((false, true), (door.GivesWay(before), door.GivesWay(behind)));
        var heard = Heard(House);
        // Pulling from the free side opens the latch together with the door, and it makes noise.
        door.PullOpen(behind);
        Assert.Equal((true, false, ObjectState.OPEN), (door.Opened, door.Blocked, latch.ObjectState));
        Assert.Contains(NoizeEvent.SOUNDED, heard);

        // A lock that the player puts on the door later holds on both sides.
        Seconds(1.2f);
        door.Close(needDispatchNoizeLevel: false);
        Seconds(1.2f);
        door.Lock();
        Assert.False(door.GivesWay(behind));
    }

    [Fact]
    public void A_lock_holds_a_door_for_its_time_rattles_and_falls_to_the_floor_unheard()
    {
        // The player shuts the door loudly before he locks it. The lock must be silent all the same.
        Door.Open(_right);
        Seconds(1.2f);
        Door.Close(needDispatchNoizeLevel: true);
        Seconds(1.2f);
        var tool = Taken<ToolDoorLockController>("toolDoorLock");
        // The type of the tool decides here: a key is refused.
        Assert.False(Door.CanLock(new TestTool("pfToolDoorLock", ToolType.KEY)));
        Assert.True(Door.CanLock(tool));
        // He stands on the right, so the lock must appear in the right container.
        Player.SetPosition(new Position(0.6f, 0, 2));
        Tools.Drop();
        Seconds(1);
        // Listening starts a second after the drop, so that its noise isn't taken for that of the
        // lock.
        var heard = Heard(House);
        Get<DoorLockWorldService>().LockDoor("pfDoor", tool);
        Frames(2);
        var doorLock = Assert.Single(House.GetControllers<DoorLockController>());
        Assert.Equal(Door.LockAttachContainerRight!.Transform.Position, doorLock.Transform.Position);
        Assert.Equal((ObjectState.BLOCKED, false), (Door.ObjectState, Door.CanOpen()));
        // The tool is replaced by a lock on the door, and later the other way round.
        Assert.Empty(House.GetControllers<ToolDoorLockController>());

        // Moves the start back so that 10 seconds remain. With 8 left the lock hangs still, with 6
        // it rattles, with 0.2 the door is still blocked, and 2.5 seconds later the lock lies on
        // the floor.
        doorLock.StartLockTime -= doorLock.RestoreTimeLock - 10;
        Seconds(2);
        Assert.Null(doorLock.Object.Get<Rattle>());
        Seconds(2);
        Assert.NotNull(doorLock.Object.Get<Rattle>());
        Seconds(5.8f);
        Assert.True(Door.Blocked);
        Seconds(2.5f);
        Assert.Equal((ObjectState.CLOSE, true), (Door.ObjectState, Door.CanOpen()));
        Assert.Empty(House.GetControllers<DoorLockController>());
        var fallen = Assert.Single(House.GetControllers<ToolDoorLockController>());
        Assert.InRange(fallen.Transform.Position.Y, 0, 0.2f);
        // The fallen lock can be used again.
        Assert.True(Door.CanLock(fallen));
        Assert.DoesNotContain(NoizeEvent.SOUNDED, heard);
        // The silence covers the fall from the door. Once the player has taken the lock and
        // dropped it, it is heard.
        Tools.Take(fallen);
        Tools.Drop();
        Seconds(1);
        Assert.Contains(NoizeEvent.SOUNDED, heard);
    }

    [Fact]
    public void A_new_day_begins_behind_a_shut_door_and_a_saved_one_as_it_was()
    {
        var door = Thing<DoorController>("pfBedroomDoor");
        Get<IterationService>().Dispatch(new IterationEvent(IterationEvent.STARTED, resumed: true));
        // A resumed day leaves the door open as its defaultState put it. A new day shuts it at
        // once, without time for a movement.
        Assert.Equal((true, true), (door.Opened, door.Object.InChildren<NavLink>()!.Passable));
        Get<IterationService>().Dispatch(new IterationEvent(IterationEvent.STARTED, resumed: false));
        Assert.Equal((false, ObjectState.CLOSE), (door.Opened, door.ObjectState));
    }

    [Fact]
    public void A_name_that_is_no_door_is_an_error()
    {
        var doors = Get<DoorWorldService>();
        Assert.Throws<InvalidOperationException>(() => doors.Close("nobody"));
        // An object that exists but is no door must fail like an unknown name.
        Assert.Throws<InvalidOperationException>(() => doors.Close(Thing<StateObjectController>("pfLamp").Object.Name));
        doors.Open(Door.Name, _right);
        Assert.True(doors.IsOpened(Door.Name));
    }
}
