/*
 * Exercises agents, links, obstacles and path queries on the navigation meshes of TwoRooms. The
 * tests place walkers with Agent, change the rooms or the walker, run frames of 0.02 s and compare
 * positions, mostly through Near with a tolerance. Walkers made by Agent move at 2 m/s, or 0.04 m
 * per frame, from which the frame counts and distances follow. Some checks run without a frame in
 * between, because the change has to work at once.
 */
namespace Engine.Tests.Navigation;

public class AgentTests : HostFixture
{
    private readonly TwoRooms _rooms;

    /// <summary>
    /// Builds the rooms in the constructor's body, as a field initializer would run before the base
    /// constructor has started the host.
    /// </summary>
    public AgentTests() => _rooms = new();

    [Fact]
    public void A_pushed_body_slides_along_walls_and_never_crosses_one()
    {
        var player = Agent("Humanoid", TwoRooms.LeftRoom);
        // A gentle slanting push, one of 40 m that would leap over the wall in a single frame, one
        // upwards and one downwards. The player is not put back in between, so the later pushes
        // begin at the wall.
        foreach (var push in new Vector3[] { new(0.1f, 0, 0.02f), new(40, 0, 0), new(3, 5, 0), new(0, -9, -0.05f) })
        {
            for (var i = 0; i < 30; i++)
            {
                player.Transform.Position += push;
                Host.Frame();
                Assert.True(player.Transform.Position.X < -0.34f && player.OnMesh);
                Assert.Equal(0, player.Transform.Position.Y, 0.001f);
            }
        }
    }

    [Fact]
    public void An_agent_is_kept_on_the_mesh_while_the_game_stands_still()
    {
        var player = Agent("Humanoid", TwoRooms.LeftRoom);
        // No physics step runs at scale 0, so the pull back onto the mesh must not depend on one.
        Clock.TimeScale = 0;
        player.Transform.Position += new Vector3(9, 1, 0);
        Host.Frame();
        Near(new(-0.35f, 0, 0), player.Transform.Position, 0.01f);
    }

    [Fact]
    public void An_agent_warped_into_furniture_stays_exactly_there_until_the_next_warp()
    {
        var player = Agent("Humanoid", TwoRooms.LeftRoom);
        player.Warp(TwoRooms.InCupboard);
        Frames(5);
        Assert.Equal(TwoRooms.InCupboard, player.Transform.Position);
        Assert.False(player.OnMesh);
        // A new mesh must not pull the agent out of the cupboard either.
        _rooms.Root.GetAll<NavSurface>().ForEach(s => s.Build());
        Frames(5);
        Assert.Equal(TwoRooms.InCupboard, player.Transform.Position);

        // Half a metre above the free floor, the warp lands on the mesh straight away, without a
        // frame.
        player.Warp(new(-4, 0.5f, 2));
        Assert.Equal(new(-4, 0, 2), player.Transform.Position);
        Assert.True(player.OnMesh);
    }

    [Fact]
    public void An_agent_whose_object_was_switched_off_goes_on_as_it_was()
    {
        var player = Agent("Humanoid", TwoRooms.LeftRoom);
        player.Warp(TwoRooms.InCupboard);
        // Switching off the object, unlike switching off the agent itself, keeps the state of
        // being off the mesh.
        player.Object.Active = false;
        Frames(2);
        player.Object.Active = true;
        Frames(2);
        Assert.Equal(TwoRooms.InCupboard, player.Transform.Position);

        player.Object.Active = false;
        // Warped while its object is off, the agent is on the mesh after it returns. Z = 2.9 is
        // too near the wall, so it ends at the mesh's edge at 2.75.
        player.Warp(new(2, 0.4f, 2.9f));
        player.Object.Active = true;
        Frames(2);
        Near(new(2, 0, 2.75f), player.Transform.Position, 0.01f);
    }

    [Fact]
    public void An_agent_that_is_switched_off_leaves_its_object_alone()
    {
        var player = Agent("Humanoid", TwoRooms.LeftRoom);
        // While the agent is off, the object may hang in the air. Once on again, the agent takes
        // it to the mesh within a frame.
        player.Enabled = false;
        player.Transform.Position = new(0, 1, 0.3f);
        Frames(3);
        Assert.Equal(new(0, 1, 0.3f), player.Transform.Position);
        player.Enabled = true;
        Frames(1);
        Assert.True(player.OnMesh);
        Assert.Equal(0, player.Transform.Position.Y, 0.001f);
    }

    [Fact]
    public void A_walker_faces_where_it_goes()
    {
        var rat = Agent("Humanoid", TwoRooms.LeftRoom);
        var seconds = 0f;
        while (Vector3.Distance(rat.Transform.Position, TwoRooms.RightRoom) > 0.02f && seconds < 10)
        {
            // Set anew in every frame, to show that repeating a destination does not hold the
            // walker up.
            rat.Destination = TwoRooms.RightRoom;
            Host.Frame();
            seconds += 0.02f;
        }
        // Through the crouch passage, as the door is shut: a little more than 5 m at 2 m/s.
        Assert.InRange(seconds, 2.6f, 3.6f);
        // The direction of the last leg, from the passage to the goal. A dot product of 0.9 allows
        // about 26 degrees of error.
        Assert.True(Vector3.Dot(rat.Transform.Forward, Vector3.Normalize(new(2, 0, -1.5f))) > 0.9f);
    }

    [Fact]
    public void A_walker_that_has_to_turn_first_hardly_moves_meanwhile()
    {
        var monster = Agent("Monster", TwoRooms.LeftRoom);
        // Turned away from its goal, which lies towards positive Z. The loop below ends when it
        // has turned by a quarter, and until then it may creep 0.12 m at most.
        monster.Transform.Rotation = Angles.FromEuler(0, 180, 0);
        monster.Destination = new(-3, 0, 2.5f);
        while (monster.Transform.Forward.Z < 0) Host.Frame();
        Assert.InRange(monster.Transform.Position.Z, 0, 0.12f);
        Frames(100);
        Near(new(-3, 0, 2.5f), monster.Transform.Position, 0.02f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_monster_that_crosses_a_link_faces_the_far_end(bool crossLinks)
    {
        // Starts at the link's X but 3 m beside it, so it arrives walking along Z and has to turn
        // to face along X.
        var monster = Agent("Monster", new(-0.6f, 0, 2));
        monster.CrossLinks = crossLinks;
        monster.Destination = TwoRooms.RightRoom;
        Assert.True(Host.RunUntil(() => monster.OnLink, 5));
        for (var seconds = 0f; monster.OnLink && seconds < 5; seconds += 0.02f)
        {
            Assert.InRange(monster.Transform.Forward.X, 0.85f, 1.001f);
            // Without CrossLinks the test carries the monster over at its own speed of 0.04 m per
            // frame, and FinishLink ends the crossing once it is past the far end at X = 0.6.
            if (!crossLinks) monster.Transform.Position += new Vector3(0.04f, 0, 0);
            if (monster.Transform.Position.X > 0.6f) monster.FinishLink();
            else Host.Frame();
        }
        Assert.InRange(monster.Transform.Forward.X, 0.999f, 1.001f);
    }

    [Fact]
    public void An_obstacle_opens_and_closes_the_way_at_once()
    {
        var path = new NavPath();
        Assert.Equal(PathStatus.Complete, Ask());
        // Kept as a number, because Ask fills the same path object again.
        var around = path.Length;
        // No frame runs in this test, so each call of Ask has to see the change made just before
        // it.
        _rooms.Door.Enabled = false;
        Assert.Equal(PathStatus.Complete, Ask());
        Assert.True(path.Length < around - 0.1f);

        // The crate fills the crouch passage. With the door shut as well, no way is left and the
        // path is only partial, until the crate stops carving.
        var block = _rooms.Box("Crate", new(0, 0.4f, 1.5f), new(0.8f, 0.8f, 0.9f)).Add<NavObstacle>();
        block.Size = new(0.8f, 0.8f, 0.9f);
        Assert.Equal(PathStatus.Complete, Ask());
        Clock.TimeScale = 0;
        _rooms.Door.Enabled = true;
        Assert.Equal(PathStatus.Partial, Ask());
        block.Carve = false;
        Assert.Equal(PathStatus.Complete, Ask());

        PathStatus Ask()
        {
            Nav.Path(TwoRooms.LeftRoom + new Vector3(0, 0, -1), TwoRooms.RightRoom + new Vector3(0, 0, -1), new() { Agent = "Humanoid" }, path);
            return path.Status;
        }
    }

    [Fact]
    public void A_moving_obstacle_blocks_where_it_comes_to_rest()
    {
        _rooms.Door.StillTime = 0.1f;
        _rooms.Door.Transform.Position = new(2, 1, -1);
        // Two frames are 0.04 s, less than the StillTime of 0.1 s, so the new place is still free.
        // Six more make 0.16 s: now the door blocks there, and the doorway it left is open.
        Frames(2);
        Assert.True(Nav.Nearest(new(2, 0, -1), 0.1f, new() { Agent = "Humanoid" }, out _));
        Frames(6);
        Assert.False(Nav.Nearest(new(2, 0, -1), 0.1f, new() { Agent = "Humanoid" }, out _));
        Assert.True(Nav.Nearest(new(0, 0, -1), 0.1f, new() { Agent = "Humanoid" }, out _));
    }

    [Fact]
    public void A_body_in_the_doorway_is_pushed_out_when_the_door_shuts()
    {
        _rooms.Door.Enabled = false;
        // Slightly right of the middle, so that the nearer way out is to the right.
        var player = Agent("Humanoid", new(0.05f, 0, -1));
        _rooms.Door.Enabled = true;
        Frames(10);
        Assert.InRange(player.Transform.Position.X, 0.27f, 0.4f);
    }

    [Fact]
    public void A_monster_waits_at_a_closed_door_and_crosses_the_open_one()
    {
        // A link that is not passable still belongs to the path, so the monster walks to its start
        // and waits there.
        _rooms.DoorWay.Passable = false;
        var monster = Agent("Monster", TwoRooms.LeftRoom);
        monster.Destination = TwoRooms.RightRoom;
        Frames(200);
        Near(new(-0.6f, 0, -1), monster.Transform.Position, 0.02f);
        Assert.False(monster.OnLink);

        _rooms.DoorWay.Passable = true;
        Frames(200);
        Near(TwoRooms.RightRoom, monster.Transform.Position, 0.02f);
    }

    [Fact]
    public void A_link_can_be_crossed_by_code()
    {
        var monster = Agent("Monster", TwoRooms.LeftRoom);
        monster.CrossLinks = false;
        monster.Destination = TwoRooms.RightRoom;
        Assert.True(Host.RunUntil(() => monster.OnLink, 5));
        Near(new(0.6f, 0, -1), monster.LinkEnd, 0.001f);
        // With CrossLinks off the monster stays at the start of the link, though the link is
        // passable.
        Frames(20);
        Near(new(-0.6f, 0, -1), monster.Transform.Position, 0.02f);

        // After Stop, code may move the object freely in the middle of the link: the agent neither
        // walks nor pulls it back to the mesh.
        monster.Stop();
        monster.Transform.Position = new(0, 0.5f, -1);
        Frames(2);
        Assert.Equal(new(0, 0.5f, -1), monster.Transform.Position);
        Assert.False(monster.OnMesh);
        monster.Transform.Position = monster.LinkEnd;
        // Reaching the far end does not end the crossing. OnLink stays true until FinishLink, and
        // as Stop has dropped the destination, it must be set again.
        Assert.True(monster.OnMesh && monster.OnLink);
        monster.FinishLink();
        monster.Destination = TwoRooms.RightRoom;
        Frames(100);
        Near(TwoRooms.RightRoom, monster.Transform.Position, 0.02f);
    }

    [Fact]
    public void A_monster_before_a_locked_door_walks_on_when_it_is_unlocked()
    {
        // Unlike an impassable link, a disabled one is no part of the way at all. When it returns,
        // the monster has to find the new path by itself, as no destination is set again.
        _rooms.DoorWay.Enabled = false;
        var monster = Agent("Monster", TwoRooms.LeftRoom);
        monster.Destination = TwoRooms.Ledge;
        Frames(200);
        Assert.True(monster.Transform.Position.X < -0.4f);
        _rooms.DoorWay.Enabled = true;
        Frames(300);
        Near(TwoRooms.Ledge, monster.Transform.Position, 0.02f);
    }

    [Fact]
    public void Stop_halts_until_the_next_destination()
    {
        var monster = Agent("Monster", TwoRooms.LeftRoom);
        monster.Destination = TwoRooms.RightRoom;
        Frames(20);
        monster.Stop();
        var stopped = monster.Transform.Position;
        Frames(20);
        Assert.Equal(stopped, monster.Transform.Position);
        // No area is allowed, so the new destination leads nowhere and the monster stays. With -1
        // all bits are set and all areas are allowed again.
        monster.Areas = 0;
        monster.Destination = TwoRooms.RightRoom;
        Frames(20);
        Assert.Equal(stopped, monster.Transform.Position);
        monster.Areas = -1;
        monster.Destination = TwoRooms.RightRoom;
        Frames(20);
        Assert.NotEqual(stopped, monster.Transform.Position);
    }

    [Fact]
    public void A_build_keeps_agents_on_their_way()
    {
        var monster = Agent("Monster", TwoRooms.LeftRoom);
        monster.Destination = TwoRooms.RightRoom;
        Frames(30);
        var before = monster.Transform.Position;
        _rooms.Root.GetAll<NavSurface>().ForEach(s => s.Build());
        Host.Frame();
        // One frame covers 0.04 m. Less than 0.01 would mean that the build had stopped the
        // monster, more than 0.05 that it had moved it.
        Assert.InRange(Vector3.Distance(before, monster.Transform.Position), 0.01f, 0.05f);
        Frames(200);
        Near(TwoRooms.RightRoom, monster.Transform.Position, 0.02f);
    }

    [Fact]
    public void Filters_choose_the_mesh()
    {
        var path = new NavPath();
        var (start, end) = (TwoRooms.LeftRoom, TwoRooms.RightRoom);
        // Without a filter the path takes the monster's link through the door, though that is shut.
        Nav.Path(start, end, new(), path);
        Assert.Equal((PathStatus.Complete, 4), (path.Status, path.Corners.Count));
        Nav.Path(start, end, new() { Areas = 1 << Nav.AreaNumber("Walkable") }, path);
        Assert.Equal(PathStatus.Partial, path.Status);
        // Doors don't hinder the walker "Suggest", so its mesh leads straight through the closed one.
        Nav.Path(start with { Z = -1 }, end with { Z = -1 }, new() { Areas = 16 }, path);
        // Two corners are just the start and the end, a straight line.
        Assert.Equal((PathStatus.Complete, 2), (path.Status, path.Corners.Count));
        // The names come in the order of TestRules.Walkers.
        Assert.Equal(["Humanoid", "Monster", "Suggest"], Nav.Agents);
        Assert.Equal(3, Nav.Surfaces.Count);
    }

    [Fact]
    public void A_destroyed_house_leaves_no_mesh()
    {
        var player = Agent("Humanoid", TwoRooms.LeftRoom);
        EngineObject.Destroy(_rooms.Root);
        Host.Frame();
        Assert.Empty(Nav.Surfaces);
        Assert.False(Nav.Nearest(TwoRooms.LeftRoom, 1, new(), out _));
        // With no mesh left, nothing holds the agent, and the object stays where it is put, even
        // in the air.
        player.Transform.Position = new(-20, 3, 0);
        Frames(2);
        Assert.Equal(new(-20, 3, 0), player.Transform.Position);
    }

    [Fact]
    public void Walking_and_finding_paths_makes_no_garbage()
    {
        var monster = Agent("Monster", TwoRooms.LeftRoom);
        var player = Agent("Humanoid", TwoRooms.RightRoom);
        var path = new NavPath();
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (var i = 0; i < 200; i++)
            {
                // The goal changes every 50 rounds, so new paths are sought within the measured
                // work too.
                monster.Destination = i / 50 % 2 == 0 ? TwoRooms.RightRoom : TwoRooms.LeftRoom;
                player.Transform.Position += new Vector3(0.05f, 0, 0.01f);
                Nav.Path(player.Transform.Position, monster.Transform.Position, new() { Agent = "Monster" }, path);
                // Twenty switches in 200 rounds, an even number, so each repetition by Garbage.Of
                // begins with the door as it was.
                if (i % 10 == 0) _rooms.Door.Carve = !_rooms.Door.Carve;
                // Called directly instead of through Host.Frame, so that only navigation is
                // measured.
                NavigationSystem.Current!.BeforeStep();
                NavigationSystem.Current.MoveAgents();
            }
        }));
    }

    [Fact]
    public void An_agent_placed_while_switched_off_finds_the_mesh_within_a_metre()
    {
        var rat = Agent("Humanoid", TwoRooms.LeftRoom);
        rat.Enabled = false;
        // Warped while enabled, an agent would stay in the cupboard. Warped while off, it looks
        // for the mesh when it is switched on.
        rat.Warp(TwoRooms.InCupboard);
        Assert.Equal(TwoRooms.InCupboard, rat.Transform.Position);
        rat.Enabled = true;
        Host.Frame();
        Assert.True(rat.OnMesh);
    }

    [Fact]
    public void An_obstacle_that_is_to_block_only_others_opens_the_way_at_once()
    {
        var wall = _rooms.Root.AddChild("Wall", TwoRooms.LeftRoom, 0).Add<NavObstacle>();
        // A wall 6 m long across the left room, between the start at X = -5 and the end at X = -1.
        wall.Size = new(0.2f, 2, 6);
        Assert.Equal(PathStatus.Partial, Way());
        wall.Agents = "Monster";
        Assert.Equal(PathStatus.Complete, Way());

        static PathStatus Way()
        {
            var path = new NavPath();
            Nav.Path(new(-5, 0, 0), new(-1, 0, 0), new() { Agent = "Humanoid", Areas = -1 }, path);
            return path.Status;
        }
    }

    private static NavAgent Agent(string kind, Vector3 at)
    {
        var agent = new SceneObject(kind).Add<NavAgent>();
        (agent.Agent, agent.Speed) = (kind, 2);
        // Comes after the kind is set, since each kind has a mesh of its own on which the warp has
        // to find a place.
        agent.Warp(at);
        return agent;
    }

    private static void Near(Vector3 expected, Vector3 actual, float tolerance) =>
        Assert.True(Vector3.Distance(expected, actual) <= tolerance, $"expected {expected}, but was {actual}");
}
