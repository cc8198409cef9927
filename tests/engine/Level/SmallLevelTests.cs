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
            <use template="Level/pfDoor" name="Door"><Transform position="0 0 -1"/></use>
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
            ("Embeded/Level/acDoor.animator.xml", Controller),
            ("Embeded/Level/clOpen.clip.xml", """<clip length="0.4" loop="false"><track path="Leaf" field="Position"><key t="0" v="0 0 0"/><key t="0.4" v="0 0 1.02"/></track></clip>"""),
            ("Scenes/Small.scene.xml", Scene));
        Scenes.Load("Small");
        Host.Frame();
        foreach (var surface in Nav.Surfaces) surface.Build();
        foreach (var agent in Scenes.FindAll<NavAgent>()) agent.Warp(agent.Transform.Position);
    }

    [Fact]
    public void The_monster_opens_the_door_that_it_stands_at_and_walks_through()
    {
        var monster = Scenes.Find("Monster")!.Get<NavAgent>()!;
        var way = Scenes.FindFirst<NavLink>()!;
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
    public void A_tool_falls_to_the_floor_and_rays_see_the_level()
    {
        Frames(80);
        Assert.InRange(Scenes.Find("Tool")!.Transform.Position.Y, 0.08f, 0.11f);
        var hits = new RayHit[1];
        Assert.Equal(1, Physics.Ray(new Vector3(-3, 1, -1), Vector3.UnitX, 10, hits));
        Assert.Equal("Leaf", hits[0].Object.Name);
    }
}
