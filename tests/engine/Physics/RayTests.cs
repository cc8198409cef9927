/*
 * Casts rays along Z at boxes and meshes and checks which are met, in what order and how far away.
 * Helpers place boxes, balls and a large triangle wall in the scene that HostFixture provides.
 * Several tests move, scale, switch off or destroy an object between rays, so that a result from
 * its former state shows up as a wrong distance or an extra hit. Others drop a ball to see that
 * bodies collide with the same meshes.
 */
namespace Engine.Tests;

public class RayTests : HostFixture
{
    /// <summary>
    /// Two places, so a ray that crosses more shapes reports two of them.
    /// </summary>
    private readonly RayHit[] _hits = new RayHit[2];

    [Fact]
    public void Rays_meet_the_nearest_solid_shapes_in_order()
    {
        Box("far", 9);
        Box("near", 3);
        Box("middle", 6);
        Box("trigger", 2).IsTrigger = true;
        Box("ignored", 1.5f).Object.Layer = 2;
        // The ray begins inside this box, which must not count as a hit.
        Box("start", 0);

        // The direction is not of unit length, yet distances stay in metres. The boxes were added
        // out of order, and the nearest two must fill the array.
        Assert.Equal(2, Physics.Ray(Vector3.Zero, new Vector3(0, 0, 7), 100, _hits));
        Assert.Equal(["near", "middle"], _hits.Select(hit => hit.Object.Name));
        Assert.Equal(2.5f, _hits[0].Distance, 3);
        Assert.Equal(new Vector3(0, 0, -1), _hits[0].Normal);
        Assert.Equal(["near", "middle", "far"], Physics.RayAll(new Ray(Vector3.Zero, Vector3.UnitZ)).Select(hit => hit.Object.Name));
        // The near box begins at 2.5 m, beyond the end of this ray. The nearer trigger and the box
        // on layer 2 must not be reported.
        Assert.Equal(0, Physics.Ray(Vector3.Zero, Vector3.UnitZ, 2, _hits));
        Assert.Equal(1, Physics.Ray(Vector3.Zero, Vector3.UnitZ, 3, _hits, 1 << 0));
    }

    [Fact]
    public void Rays_are_right_after_a_teleport_while_time_stands_still()
    {
        var box = Box("box", 3);
        Clock.TimeScale = 0;
        Host.Frame();
        box.Transform.Position = new Vector3(0, 0, 8);
        box.Transform.LocalScale = new Vector3(2);
        Assert.Equal(1, Physics.Ray(Vector3.Zero, Vector3.UnitZ, 100, _hits));
        // The doubled box reaches 1 m from its centre: 8 - 1 = 7.
        Assert.Equal(7, _hits[0].Distance, 3);

        box.Object.Active = false;
        Assert.Equal(0, Physics.Ray(Vector3.Zero, Vector3.UnitZ, 100, _hits));
    }

    [Fact]
    public void A_ray_hits_a_mesh_once_and_only_from_outside()
    {
        var o = new SceneObject("mesh");
        o.Transform.Position = new Vector3(0, 0, 5);
        o.Transform.LocalScale = new Vector3(2, 2, 1);
        o.Add<MeshCollider>().Mesh = Mesh.Box(Vector3.Zero, Vector3.One);
        // At x = 0.9 the ray meets the box only thanks to the scale, which widens it to 1 m on
        // either side. The far side adds no second hit.
        Assert.Equal(1, Physics.Ray(new Vector3(0.9f, 0, 0), Vector3.UnitZ, 100, _hits));
        Assert.Equal(4.5f, _hits[0].Distance, 3);
        Assert.Equal(0, Physics.Ray(new Vector3(0, 0, 5), Vector3.UnitZ, 100, _hits));

        var ball = Ball(new Vector3(0, 3, 5));
        Frames(100);
        // The top of the mesh is at y = 1, where a ball of radius 0.2 comes to rest at 1.2.
        Assert.InRange(ball.Transform.Position.Y, 1.15f, 1.25f);
    }

    [Fact]
    public void A_ray_hits_a_large_mesh_only_while_it_is_active_and_where_it_is_then()
    {
        var o = new SceneObject("wall");
        o.Transform.Position = new Vector3(0, 0, 5);
        var wall = o.Add<MeshCollider>();
        wall.Mesh = Wall(z: 0);
        float? Distance() => Physics.Ray(new Vector3(0.3f, 0.6f, 0), Vector3.UnitZ, 100, _hits) > 0 ? MathF.Round(_hits[0].Distance, 2) : null;
        Assert.Equal(5, Distance());
        // The changes add up: 5, then 5 + 1 = 6, then 6 + 2 = 8 with the new mesh, then 6 + 2 * 2
        // = 10 with the scale. The first changes nothing and tests switching alone.
        foreach (var (change, met) in new (Action, float)[]
        {
            (() => { }, 5), (() => o.Transform.Position += Vector3.UnitZ, 6), (() => wall.Mesh = Wall(z: 2), 8), (() => o.Transform.LocalScale = new Vector3(1, 1, 2), 10),
        })
        {
            o.Active = false;
            Assert.Null(Distance());
            change();
            // A change made while the object is off must not bring it back early.
            Assert.Null(Distance());
            o.Active = true;
            Assert.Equal(met, Distance());
        }
        o.Active = false;
        // Destroyed while switched off; the frame that follows must not leave anything for the ray
        // to hit.
        EngineObject.Destroy(o);
        Host.Frame();
        Assert.Null(Distance());
    }

    [Fact]
    public void A_ball_on_a_large_mesh_falls_when_the_mesh_is_switched_off()
    {
        var floor = new SceneObject("floor");
        // Lays the wall flat, with the side that faced -Z turned up.
        floor.Transform.Rotation = Angles.FromEuler(90, 0, 0);
        floor.Add<MeshCollider>().Mesh = Wall(z: 0);
        var ball = Ball(new Vector3(0.3f, 1, 0.2f));
        Frames(100);
        Assert.InRange(ball.Transform.Position.Y, 0.15f, 0.25f);
        floor.Active = false;
        Frames(50);
        Assert.InRange(ball.Transform.Position.Y, -100, -1);
    }

    private static SceneObject Ball(Vector3 place)
    {
        var ball = new SceneObject("ball");
        ball.Transform.Position = place;
        ball.Add<SphereCollider>().Radius = 0.2f;
        ball.Add<Body>();
        return ball;
    }

    /// <summary>A wall of a thousand triangles, two metres wide.</summary>
    private static Mesh Wall(float z)
    {
        const int Side = 23;
        Vector3[] corners = [.. Enumerable.Range(0, Side * Side).Select(i => new Vector3(i % Side * 2f / (Side - 1) - 1, i / Side * 2f / (Side - 1) - 1, z))];
        // The last column and the last row start no square, which leaves 22 * 22 = 484 squares and
        // 968 triangles.
        var squares = Enumerable.Range(0, Side * (Side - 1)).Where(i => i % Side < Side - 1);
        return new Mesh { Vertices = corners, Indices = [.. squares.SelectMany(i => new[] { i, i + 1, i + Side, i + 1, i + Side + 1, i + Side })] };
    }

    [Fact]
    public void A_ray_hits_a_mesh_that_moves_or_turns_slowly_where_it_is()
    {
        var o = new SceneObject("door");
        o.Transform.Position = new Vector3(0, 0, 5);
        o.Add<MeshCollider>().Mesh = Mesh.Box(Vector3.Zero, Vector3.One);
        for (var i = 1; i <= 500; i++)
        {
            // Only 4 mm a frame, but 2 m in all: changes too small to matter singly must not be
            // lost. The front face ends at 7 - 0.5 = 6.5.
            o.Transform.Position = new Vector3(0, 0, 5 + i * 0.004f);
            Host.Frame();
        }
        Assert.Equal(1, Physics.Ray(new Vector3(0.1f, 0, 0), Vector3.UnitZ, 100, _hits));
        Assert.Equal(6.5f, _hits[0].Distance, 0.011f);

        for (var i = 1; i <= 450; i++)
        {
            o.Transform.Rotation = Angles.FromEuler(0, i * 0.1f, 0);
            Host.Frame();
        }
        Assert.Equal(1, Physics.Ray(new Vector3(0.1f, 0, 0), Vector3.UnitZ, 100, _hits));
        // After 45° an edge points at the ray's origin, 0.707 m before the centre at 7. At x = 0.1
        // the slanted face lies 0.1 m further back.
        Assert.Equal(7.1f - MathF.Sqrt(0.5f), _hits[0].Distance, 0.015f);
    }

    [Fact]
    public void A_ray_makes_no_garbage()
    {
        for (var i = 0; i < 200; i++) Box($"{i}", 3 + i);
        // Many boxes lie on the ray, far more than the array holds, and the casts must still
        // allocate nothing.
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (var i = 0; i < 100; i++) Physics.Ray(Vector3.Zero, Vector3.UnitZ, 100, _hits);
        }));
    }

    private static BoxCollider Box(string name, float z)
    {
        var o = new SceneObject(name);
        o.Transform.Position = new Vector3(0, 0, z);
        // The default box is 1 m wide, so its near face is at z - 0.5.
        return o.Add<BoxCollider>();
    }
}
