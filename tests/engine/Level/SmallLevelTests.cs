using System.Numerics;

namespace Engine.Tests.Level;

/// <summary>A level from files, played without a window: templates, scene, physics, navigation and animation together.</summary>
public class SmallLevelTests : ContentFixture
{
    private const string Door = """
        <object name="pfDoor">
          <SlidingDoor way="Way" leaf="Leaf"/>
          <Animator controller="Level/acDoor"/>
          <BoxCollider trigger="true" center="0 1 0" size="1.3 2 0.9"/>
          <object name="Leaf"><BoxCollider center="0 1 0" size="0.06 2 1"/><NavObstacle center="0 1 0" size="0.06 2 1" stillTime="0.001"/></object>
          <object name="Way"><NavLink start="-0.6 0 0" end="0.6 0 0"/></object>
          <object name="Threshold" layer="14"><NavShape center="0 1 0" size="0.2 2 1"/></object>
        </object>
        """;

    private const string Cupboard = """
        <object name="pfCupboard" layer="13">
          <BoxCollider center="0 0.9 0" size="1 1.8 1"/>
          <object name="Inside"/>
        </object>
        """;

    private const string Controller = """
        <animator start="close">
          <param name="Open" kind="bool"/>
          <state name="close" clip="Level/clOpen" speed="0" loop="false"/>
          <state name="open" clip="Level/clOpen" loop="false"><event at="1" call="OnOpened"/></state>
          <go from="close" to="open" when="Open"/>
        </animator>
        """;

    private const string Scene = """
        <scene>
          <object name="Rooms">
            <NavSurface agent="Humanoid" layerMask="308224"/>
            <NavSurface agent="Monster" layerMask="290816"/>
            <object name="Floor" layer="12"><BoxCollider center="0 -0.1 0" size="12.4 0.2 6.4"/></object>
            <object name="Walls" layer="12">
              <BoxCollider center="0 1.7 3.1" size="12.4 3.4 0.2"/>
              <BoxCollider center="0 1.7 -3.1" size="12.4 3.4 0.2"/>
              <BoxCollider center="-6.1 1.7 0" size="0.2 3.4 6"/>
              <BoxCollider center="6.1 1.7 0" size="0.2 3.4 6"/>
              <BoxCollider center="0 1.7 -2.25" size="0.2 3.4 1.5"/>
              <BoxCollider center="0 1.7 0.25" size="0.2 3.4 1.5"/>
              <BoxCollider center="0 2.15 1.5" size="0.2 2.5 1"/>
              <BoxCollider center="0 1.7 2.5" size="0.2 3.4 1"/>
            </object>
            <object name="Ledge" layer="12"><Transform position="5 0 -2"/><BoxCollider center="0 0.6 0" size="2 1.2 2"/><NavLink start="-1.6 0 0" end="-0.4 1.2 0" area="Jump"/></object>
            <use template="Level/pfDoor" name="Door"><Transform position="0 0 -1"/></use>
            <use template="Level/pfCupboard" name="Cupboard"><Transform position="-5.4 0 2.4"/></use>
          </object>
          <object name="Player" layer="11"><Transform position="-3 0 1.5"/><NavAgent agent="Humanoid"/><CapsuleCollider center="0 0.8 0" radius="0.25" height="1.6"/></object>
          <object name="Monster"><Transform position="-4 0 -1"/><NavAgent agent="Monster" speed="2"/><CapsuleCollider trigger="true" center="0 1 0" radius="0.5" height="2"/></object>
          <object name="Tool"><Transform position="3 2 1"/><Body/><BoxCollider size="0.2 0.2 0.2"/></object>
        </scene>
        """;

    public SmallLevelTests()
    {
        Write(
            ("Level/pfDoor", Door),
            ("Level/pfCupboard", Cupboard),
            ("Embeded/Level/acDoor.animator.xml", Controller),
            ("Embeded/Level/clOpen.clip.xml", """<clip length="0.4" loop="false"><track path="Leaf" field="Position"><key t="0" v="0 0 0"/><key t="0.4" v="0 0 1.02"/></track></clip>"""),
            ("Scenes/Small.scene.xml", Scene));
        Open();
    }

    private void Open()
    {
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
        Push(new Vector3(0.06f, 0, 0), 100);
        Assert.InRange(player.Position.X, 2.5f, 3.5f);
        Push(new Vector3(9, 0, 0.5f), 5);
        Assert.InRange(player.Position.X, 5, 5.76f);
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
        var hits = new RayHit[1];
        var eyes = new Vector3(-3, 1.2f, 2.4f);
        Physics.Ray(eyes, inside with { Y = 1.2f } - eyes, 5, hits);
        Assert.Equal("Cupboard", hits[0].Object.Name);

        player.Warp(new Vector3(-4, 0, 2));
        player.Transform.Position += new Vector3(0, 0, 5);
        Host.Frame();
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
        Physics.Held = false;
        Frames(20);
        Assert.NotEqual(start, monster.Transform.Position);
    }

    [Fact]
    public void A_tool_falls_to_the_floor_and_rays_see_the_level()
    {
        Frames(80);
        Assert.InRange(Scenes.Find("Tool")!.Transform.Position.Y, 0.08f, 0.11f);
        var hits = new RayHit[1];
        Assert.Equal(1, Physics.Ray(new Vector3(-3, 1, -1), Vector3.UnitX, 10, hits));
        Assert.Equal("Leaf", hits[0].Object.Name);
    }
}
