/*
 * Plays the level of SmallLevel in a headless host. The constructor writes the files and opens the
 * scene, and the tests then send the monster off, push or warp the player, or let things fall, and
 * check where they end up. Objects are found by their names in the scene, and the expected
 * positions follow from the measures there.
 */
namespace Engine.Tests.Level;

/// <summary>A level from files, played without a window: templates, scene, physics, navigation and animation together.</summary>
public class SmallLevelTests : ContentFixture
{
    public SmallLevelTests()
    {
        Write(SmallLevel.Files);
        Open();
    }

    private void Open()
    {
        // The order matters: the surfaces can be built only when the scene is there, and the
        // agents are warped to where they already stand so that they find their place on the new
        // meshes.
        Scenes.Load("Small");
        Host.Frame();
        foreach (var surface in Nav.Surfaces) surface.Build();
        foreach (var agent in Scenes.FindAll<NavAgent>()) agent.Warp(agent.Transform.Position);
    }

    [Fact]
    public void The_monster_opens_the_door_that_it_stands_at_and_walks_through()
    {
        var monster = Scenes.Find("Monster")!.Get<NavAgent>()!;
        var way = Scenes.Find("Way")!.Get<NavLink>()!;
        monster.Destination = new Vector3(4, 0, 1);
        // The monster's capsule has a radius of 0.5 and the trigger begins at X = -0.65, so they
        // touch from -1.15 on. Just past -1.3 the door must still be shut.
        Assert.True(Host.RunUntil(() => monster.Transform.Position.X > -1.3f, 10));
        Assert.False(way.Passable);
        Assert.True(Host.RunUntil(() => way.Passable, 3));
        Assert.True(Host.RunUntil(() => Vector3.Distance(monster.Transform.Position, new Vector3(4, 0, 1)) < 0.1f, 10));
        Assert.Empty(Complaints);
    }

    [Fact]
    public void The_player_crouches_through_the_passage_and_no_wall_lets_him_through()
    {
        var player = Scenes.Find("Player")!.Transform;
        // 100 × 0.06 m leads from X = -3 to about 3, straight through the passage at Z = 1.5.
        Push(new Vector3(0.06f, 0, 0), 100);
        Assert.InRange(player.Position.X, 2.5f, 3.5f);
        // The outer wall's face is at X = 6, less the radius of 0.25 gives 5.75.
        Push(new Vector3(9, 0, 0.5f), 5);
        Assert.InRange(player.Position.X, 5, 5.76f);
        // Slanting away from the passage, the player ends at the middle wall: 0.1 + 0.25 = 0.35.
        Push(new Vector3(-0.1f, 0, -0.1f), 200);
        Assert.InRange(player.Position.X, 0.3f, 0.5f);

        void Push(Vector3 way, int steps)
        {
            for (var i = 0; i < steps; i++)
            {
                player.Position += way;
                Host.Frame();
            }
        }
    }

    [Fact]
    public void A_level_loaded_anew_leads_the_monster_through_its_door_and_onto_the_ledge()
    {
        var ledge = new Vector3(5, 1.2f, -2);
        Scenes.Find("Monster")!.Get<NavAgent>()!.Destination = ledge;
        Frames(100);
        Open();
        // Looked up again, because loading has replaced the objects of the first scene.
        var monster = Scenes.Find("Monster")!.Get<NavAgent>()!;
        Assert.False(Scenes.Find("Way")!.Get<NavLink>()!.Passable);
        monster.Destination = ledge;
        Assert.True(Host.RunUntil(() => Vector3.Distance(monster.Transform.Position, ledge) < 0.1f, 20));
        Assert.Empty(Complaints);
    }

    [Fact]
    public void Who_hides_in_the_cupboard_is_out_of_sight_until_he_steps_out()
    {
        var player = Scenes.Find("Player")!.Get<NavAgent>()!;
        var inside = Scenes.Find("Inside")!.Transform.Position;
        player.Warp(inside);
        Frames(10);
        Assert.Equal(inside, player.Transform.Position);
        // Room for a single hit, which has to be the cupboard in front of the player.
        var hits = new RayHit[1];
        var eyes = new Vector3(-3, 1.2f, 2.4f);
        Physics.Ray(eyes, inside with { Y = 1.2f } - eyes, 5, hits);
        Assert.Equal("Cupboard", hits[0].Object.Name);

        player.Warp(new Vector3(-4, 0, 2));
        player.Transform.Position += new Vector3(0, 0, 5);
        Host.Frame();
        // The wall's face at Z = 3 less the radius stops him at 2.75.
        Assert.InRange(player.Transform.Position.Z, 2.5f, 2.76f);
    }

    [Fact]
    public void Nobody_walks_while_the_steps_are_held()
    {
        var monster = Scenes.Find("Monster")!.Get<NavAgent>()!;
        var start = monster.Transform.Position;
        monster.Destination = new Vector3(-1, 0, 2);
        Physics.Held = true;
        Frames(20);
        Assert.Equal(start, monster.Transform.Position);
        // The destination outlives the pause, so the monster sets off without a new one.
        Physics.Held = false;
        Frames(20);
        Assert.NotEqual(start, monster.Transform.Position);
    }

    [Fact]
    public void A_tool_falls_to_the_floor_and_rays_see_the_level()
    {
        Frames(80);
        // The cube's edge is 0.2, so its centre comes to rest 0.1 above the floor.
        Assert.InRange(Scenes.Find("Tool")!.Transform.Position.Y, 0.08f, 0.11f);
        var hits = new RayHit[1];
        // The ray passes through the door's trigger at X = -0.65 without a hit and stops at the
        // leaf.
        Assert.Equal(1, Physics.Ray(new Vector3(-3, 1, -1), Vector3.UnitX, 10, hits));
        Assert.Equal("Leaf", hits[0].Object.Name);
    }
}
