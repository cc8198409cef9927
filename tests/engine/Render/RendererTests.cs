/*
 * Checks the bounds of renderers, the baking of a skinned pose and the way baked light reaches
 * things. Expected values are small sums that can be followed by hand.
 */
namespace Engine.Tests;

public class RendererTests : HostFixture
{
    [Fact]
    public void Bounds_follow_the_object()
    {
        var renderer = new SceneObject("Crate").Add<MeshRenderer>();
        renderer.Mesh = Mesh.Box(new Vector3(0, 1, 0), new Vector3(1, 2, 4));
        Assert.Equal(new Vector3(1, 2, 4), renderer.Bounds.Size);
        renderer.Transform.Position = new Vector3(10, 0, 0);
        renderer.Transform.Euler = new Vector3(0, 90, 0);
        // A quarter turn about y swaps the sizes in x and z. The box's middle lies on that axis,
        // so only the move shifts it.
        Assert.True(Vector3.Distance(new Vector3(4, 2, 1), renderer.Bounds.Size) < 1e-4f);
        Assert.True(Vector3.Distance(new Vector3(10, 1, 0), renderer.Bounds.Center) < 1e-4f);
    }

    [Fact]
    public void A_baked_pose_bends_with_its_joints()
    {
        var body = new SceneObject("Body");
        var hip = new SceneObject("Hip");
        var hand = new SceneObject("Hand");
        hip.Transform.SetParent(body.Transform, false);
        hand.Transform.SetParent(hip.Transform, false);
        hand.Transform.LocalPosition = new Vector3(1, 0, 0);
        var renderer = body.Add<SkinnedRenderer>();
        renderer.Mesh = new Mesh
        {
            Vertices = [Vector3.Zero, new Vector3(1, 0, 0), new Vector3(2, 0, 0)], Indices = [0, 1, 2],
            Bones = [0, 0, 0, 0, 0, 1, 0, 0, 1, 0, 0, 0],
            BoneWeights = [Vector4.UnitX, new Vector4(0.5f, 0.5f, 0, 0), Vector4.UnitX],
        };
        renderer.Joints = [hip.Transform, hand.Transform];
        renderer.InverseBind = [Matrix4x4.Identity, Matrix4x4.CreateTranslation(-1, 0, 0)];
        body.Transform.Position = new Vector3(5, 5, 5);
        hand.Transform.LocalEuler = new Vector3(0, 0, 90);

        var baked = renderer.BakePose();

        Assert.True(Vector3.Distance(baked.Vertices[0], Vector3.Zero) < 1e-4f);
        // The inverse bind takes (2, 0, 0) to (1, 0, 0) in the hand, the turn makes it (0, 1, 0),
        // and the hand's place adds (1, 0, 0). The body's own (5, 5, 5) must not show in the
        // result.
        Assert.True(Vector3.Distance(baked.Vertices[2], new Vector3(1, 1, 0)) < 1e-4f);
    }

    [Fact]
    public void Baked_light_reaches_still_things_by_map_and_moving_ones_by_probes()
    {
        var room = new SceneObject("Room");
        var lamp = new SceneObject("Lamp").Add<Light>();
        lamp.Transform.SetParent(room.Transform, true);
        lamp.Intensity = 2;
        var wall = Thing("Wall", new Mesh { Vertices = [Vector3.Zero], Indices = [0, 0, 0], Uv2 = [Vector2.Zero] });
        var door = Thing("Door", Mesh.Box(Vector3.Zero, Vector3.One));

        // Two probes: light of the lamp from +x at the first, none at the second.
        var values = string.Join(",", Enumerable.Range(0, 48).Select(i => i == 0 ? 128 : 0));
        var light = room.Add<BakedLight>();
        // Switched off while map and notes are set, since enabling is what takes them up. Wall,
        // door and lamp must hang under the room by then.
        light.Enabled = false;
        light.Map = new Texture(1, 1);
        light.Notes = new TextAsset("light", $$"""
            {"range":4,"groups":[{"name":"Lamp","color":[1,0.5,0]},{"name":"night","color":[0,0,1]}],
             "probes":{"low":[0,0,0],"step":[4,1,1],"count":[2,1,1],"order":"x, then z, then y","light":[{{values}}] } }
            """);
        light.Enabled = true;

        // Only the wall's mesh has the second texture coordinates, so the door gets no lightmap
        // and depends on probes.
        Assert.Equal((0, -1), (wall.LightmapIndex, door.LightmapIndex));
        var whole = FromRight(0);
        // The probes are 4 apart, so x = 2 is half way between full light and none.
        Assert.Equal(0.5f, FromRight(2) / whole, 1e-3f);
        // The lamp had intensity 2 when the light was enabled, so 1 is half of the baked light.
        lamp.Intensity = 1;
        Assert.Equal(0.5f, FromRight(0) / whole, 1e-3f);
        lamp.Enabled = false;
        Assert.Equal(0, FromRight(0));
        // The lamp's group is dark now. No lamp is called night, so that group keeps the colour
        // from the notes.
        Assert.Equal([Vector3.Zero, Vector3.UnitZ], Lighting.Lightmaps[0].Groups[..2]);

        var again = new SceneObject("Room again").Add<BakedLight>();
        again.Enabled = false;
        (again.Map, again.Notes) = (light.Map, light.Notes);
        again.Enabled = true;
        // A second room with the same map must share the entry.
        Assert.Single(Lighting.Lightmaps);

        Renderer Thing(string name, Mesh mesh)
        {
            var renderer = new SceneObject(name).Add<MeshRenderer>();
            renderer.Mesh = mesh;
            renderer.Transform.SetParent(room.Transform, true);
            return renderer;
        }

        float FromRight(float x)
        {
            // Follow takes up the lamp's present state and must run before the grid is read.
            light.Follow();
            var sides = new Vector3[ProbeGrid.Sides];
            // Add sums into the array, hence a fresh one for each reading.
            light.Grid!.Add(new Vector3(x, 0, 0), sides);
            return sides[0].X;
        }
    }
}
