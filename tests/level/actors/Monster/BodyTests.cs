/*
 * Checks how the monster moves, jumps, turns and gets on with doors when the tests command it
 * directly. Wake is never called, so that no hunt gets in the way of these orders. The markup adds
 * to the hall a ledge that is reached by a jump link from x = 5.5 to 7.5, and a wall at z = 0
 * whose opening, one metre wide, holds a door. The tests sample positions frame by frame, mostly
 * inside the condition given to Until.
 */
namespace Noxel.Tests.Level.Actors.Monster;

/// <summary>The monster's body without its brain.</summary>
public sealed class BodyTests() : HuntFixture("""
    <object name="pfLedge" layer="12" tag="Ground"><BoxCollider center="9 -0.1 -4" size="4 0.2 4"/></object>
    <object name="pfGap"><NavLink start="5.5 0 -4" end="7.5 0 -4" area="Jump"/></object>
    <object name="pfWall" layer="12"><BoxCollider center="-3.5 1.5 0" size="6 3 0.2"/><BoxCollider center="3.5 1.5 0" size="6 3 0.2"/></object>
    <use template="World/Door/pfDoor" name="pfDoor"><Transform rotation="0 90 0"/><DoorModel objectId="pfDoor"/></use>
    """)
{
    [Theory]
    [InlineData(OffMeshLinkMoveMethod.TELEPORT, 0.02f, 0)]
    [InlineData(OffMeshLinkMoveMethod.NORMAL_SPEED, 1, 0)]
    [InlineData(OffMeshLinkMoveMethod.PARABOLA, 0.5f, 2)]
    [InlineData(OffMeshLinkMoveMethod.CURVE, 0.5f, 0)]
    public void The_monster_crosses_a_gap_by_each_method(OffMeshLinkMoveMethod method, float seconds, float height)
    {
        Monster.Object.RequireComponent<AgentLinkMover>().Method = method;
        Monster.Move(new(9, 0, -4));
        var (began, highest) = (0f, 0f);
        Until(() =>
        {
            var at = Monster.Transform.Position;
            // This moves on with the clock until the monster passes the start of the link, and so
            // ends as the moment of take-off.
            if (at.X <= 5.5f) began = Clock.Time;
            highest = MathF.Max(highest, at.Y);
            return at.X >= 7.5f;
        });
        // The last argument is a tolerance. The link is 2 m long, so one second at normal speed
        // means 2 m/s.
        Assert.Equal(seconds, Clock.Time - began, 0.05f);
        Assert.Equal(height, highest, 0.05f);
        Until(Monster.ReachedDestination);
        Assert.Equal(0, Monster.Transform.Position.Y, 0.01f);
    }

    [Fact]
    public void A_monster_held_over_a_gap_stays_there_until_it_is_released()
    {
        Monster.Move(new(9, 0, -4));
        // Beyond 6 the monster is in the middle of the link, which starts at 5.5.
        Until(() => Monster.Transform.Position.X > 6);
        Monster.Lock();
        var held = Monster.Transform.Position;
        Seconds(1);
        Assert.Equal(held, Monster.Transform.Position);
        Monster.ReleaseLocked();
        // The order to move is given anew after the release.
        Monster.Move(new(9, 0, -4));
        Until(Monster.ReachedDestination);
        Assert.InRange(Monster.Transform.Position.X, 8, 9);
    }

    [Theory]
    [InlineData(-2)]
    [InlineData(2)]
    public void A_closing_door_stops_at_the_monster_and_swings_back(float opener)
    {
        var door = Thing<DoorController>("pfDoor");
        var leaf = door.Object.RequireChildRecursive("Leaf").InChildren<Collider>()!;
        door.Open(new Position(0, 0, opener));
        Seconds(1.1f);
        // The open state is remembered and not spelled out, since the door is opened from either
        // side of the wall.
        var open = door.ObjectState;
        Monster.Spawn(new Position(0, 0, 0));
        // A stunned monster stays in the doorway and can't step out of the leaf's way.
        Monster.Stun();
        door.Close(needDispatchNoizeLevel: true);
        for (var i = 0; i < 110; i++)
        {
            Frames(1);
            // The monster's position is clamped to the leaf's box in the leaf's own space, which
            // gives the nearest point however far the door has turned. A position inside the box
            // clamps to itself, so the distance would be 0 and the check would fail.
            var nearest = Vector3.Clamp(leaf.Transform.ToLocal(Monster.Transform.Position), leaf.LocalBounds.Min, leaf.LocalBounds.Max);
            Assert.True(Vector3.Distance(leaf.Transform.ToWorld(nearest), Monster.Transform.Position) > 0.2f, $"The monster is in the door's leaf after {i} frames");
        }
        Assert.Equal((open, true, false), (door.ObjectState, door.Opened, door.DoorMoving));

        // With the doorway empty, the same call closes the door, so it was the monster that held
        // it open.
        Monster.Spawn(new Position(0, 0, -4));
        door.Close(needDispatchNoizeLevel: true);
        Seconds(1.1f);
        Assert.Equal((ObjectState.CLOSE, false), (door.ObjectState, door.Opened));
    }

    [Fact]
    public void The_monsters_feet_rest_while_it_waits_for_a_door()
    {
        var animator = Monster.Object.RequireComponent<Animator>();
        Monster.Object.Add<MonsterTutorialBrain>();
        Monster.Move(new(0, 0, 4));
        var (last, trod) = (Monster.Transform.Position, 0);
        Until(() =>
        {
            var at = Monster.Transform.Position;
            // Counts the frames in which the legs walk though the body hasn't moved since the
            // frame before. Two are allowed for starting and stopping.
            if (at == last && animator.GetBool("Walking")) trod++;
            last = at;
            return at.Z > 2;
        });
        Assert.InRange(trod, 0, 2);
    }

    [Fact]
    public void The_monster_turns_towards_a_point_little_by_little_and_stays_upright()
    {
        Monster.Transform.Rotation = Quaternion.Identity;
        // The point is as far up as it is to the side. A turn straight at it would tilt the
        // monster, but only the 90 degrees about the upright axis are wanted.
        var above = Monster.Transform.Position + new Vector3(3, 3, 0);
        Monster.Rotate(above);
        // One call turns it by a part of the 90 degrees only; the hundred calls below do the rest.
        Assert.InRange(Monster.Transform.Euler.Y, 1, 30);
        for (var frame = 0; frame < 100; frame++) Monster.Rotate(above);
        Assert.Equal(new Vector3(0, 90, 0), Vector3.Round(Monster.Transform.Euler));
    }
}
