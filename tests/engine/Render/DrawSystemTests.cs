/*
 * Checks what the draw system hands to its backend. A SceneCatcher takes the backend's place and
 * keeps the last picture, so the tests arrange a scene around the main camera at the origin, run
 * frames and read back items, lamps and poses. The two runner components move their object either
 * in physics steps or in late updates, which decides whether its drawn place is blended.
 */
namespace Engine.Tests;

public class DrawSystemTests : HostFixture
{
    private SceneCatcher? _catcher;
    private readonly Camera _eye;

    public DrawSystemTests()
    {
        _eye = new SceneObject("Eye").Add<Camera>();
        _eye.Main = true;
    }

    /// <summary>
    /// Made when first asked for and then kept, so the host draws into the same catcher the tests
    /// read.
    /// </summary>
    protected override IDrawBackend Draw => _catcher ??= new SceneCatcher();

    [Fact]
    public void Things_that_move_in_physics_steps_are_drawn_between_two_steps()
    {
        var runner = Box("Runner", new Vector3(0, 0, 5)).Object;
        runner.Add<Body>().Kinematic = true;
        runner.Add<StepRunner>();
        Host.Frame();
        Host.Frame();
        // Half way between the second step and the third, which has not been taken yet.
        Host.Frame(0.01);
        Assert.Equal(0.2f, runner.Transform.Position.X, 1e-4f);
        // Two steps took the runner to 0.1 and 0.2, and half a step later it is drawn at 0.1 + 0.5
        // * 0.1 = 0.15. The picture trails by up to a step while the transform keeps the true
        // place.
        Assert.Equal(0.15f, _catcher!.Item("Runner").World.Translation.X, 1e-4f);

        // A place set from outside a step is a jump: it must show at once, with no glide from 0.2.
        runner.Transform.Position = new Vector3(1, 0, 5);
        Host.Frame(0);
        Assert.Equal(1, _catcher.Item("Runner").World.Translation.X, 1e-4f);
    }

    [Fact]
    public void Things_that_move_in_each_frame_are_drawn_where_they_are()
    {
        var walker = Box("Walker", new Vector3(0, 0, 5)).Object;
        walker.Add<Body>().Kinematic = true;
        var legs = walker.Add<FrameRunner>();
        for (var i = 0; i < 10; i++)
        {
            // Frames of 0.013 fall out of time with the steps, so some frames have a step and some
            // don't. The last three frames check that the walker isn't pulled back to an older
            // place once it stops.
            legs.Enabled = i < 7;
            Host.Frame(0.013);
            Assert.Equal(walker.Transform.Position.X, _catcher!.Item("Walker").World.Translation.X, 1e-4f);
        }
    }

    [Fact]
    public void Each_thing_gets_the_lamps_that_light_it_most()
    {
        Box("Near", new Vector3(0, 0, 3));
        for (var i = 0; i < 12; i++)
        {
            var lamp = new SceneObject($"Lamp{i}").Add<Light>();
            lamp.Transform.Position = new Vector3(i, 2, 3);
            // Lamp i is sqrt(i * i + 4) from the box, so with a range of 9 lamp 7 still reaches it
            // at 7.3. It is left out because an item takes eight lamps and the far but strong lamp
            // 11 claims the first place.
            lamp.Range = i == 11 ? 50 : 9;
            lamp.Intensity = i == 11 ? 500 : 1;
        }
        Host.Frame();
        var item = _catcher!.Item("Near");
        // An item holds indices into the window's lamps. Each lamp's x equals its number, which
        // turns them back into names.
        Assert.Equal([11, 0, 1, 2, 3, 4, 5, 6], item.Lamps[..item.LampCount].Select(lamp => (int)_catcher.Window.Lamps[lamp].Position.X));
    }

    [Fact]
    public void Only_what_is_in_sight_and_on_the_cameras_layers_is_drawn()
    {
        Box("Ahead", new Vector3(0, 0, 5));
        Box("Behind", new Vector3(0, 0, -5));
        // It shares its place with the box that is drawn, so only the layer can keep it out.
        Box("Waypoint", new Vector3(0, 0, 5)).Object.Layer = 9;
        Box("Hidden", new Vector3(0, 0, 5)).Enabled = false;
        Host.Frame();
        Assert.Equal(["Ahead"], _catcher!.Window.Items.Select(item => item.Renderer.Name));
    }

    [Fact]
    public void A_thing_in_the_hand_is_drawn_in_front_of_the_nearest_wall()
    {
        var hammer = Box("Hammer", new Vector3(0, 0, 2));
        hammer.Transform.SetParent(_eye.Transform, true);
        // Both boxes are on layer 19, but only the hammer hangs on the eye. The layer alone must
        // not move a thing into the held list.
        hammer.Object.Layer = Box("In another hand", new Vector3(0, 0, 5)).Object.Layer = 19;
        Host.Frame();
        var (held, seen, pose) = (_catcher!.Window.Held, _catcher.Window.Items, _catcher.Window.Pose);
        Assert.Equal(("Hammer", "In another hand"), (Assert.Single(held).Renderer.Name, Assert.Single(seen).Renderer.Name));
        // Smaller depth is nearer: a held thing 3 metres away must still beat a wall at 6
        // centimetres.
        Assert.True(Depth(pose.HandProjection, 3) < Depth(pose.Projection, 0.06f));

        static float Depth(Matrix4x4 projection, float metres)
        {
            // View space looks along negative z, hence the sign. Dividing by W gives the depth
            // that is compared.
            var place = Vector4.Transform(new Vector3(0, 0, -metres), projection);
            return place.Z / place.W;
        }
    }

    [Fact]
    public void A_thing_in_the_hand_does_not_glow_when_the_eye_is_beside_a_lamp()
    {
        var hammer = Box("Hammer", new Vector3(0, 0, 2));
        hammer.Transform.SetParent(_eye.Transform, true);
        hammer.Object.Layer = 19;
        // The room stays inactive until map and notes are set, so that the light finds both when
        // it wakes.
        var room = new SceneObject("Room") { Active = false };
        var light = room.Add<BakedLight>();
        light.Map = new Texture(1, 1);
        light.Notes = new TextAsset("light", $$"""
            {"groups":[{"name":"Lamp","color":[1,0.5,0]}],
             "probes":{"low":[0,0,0],"step":[1,1,1],"count":[1,1,1],"light":[{{string.Join(",", Enumerable.Repeat(255, 24))}}] } }
            """);
        room.Active = true;
        Host.Frame();
        // The eye stands right at the only probe, whose values are all 255, yet each side of the
        // hammer must stay in a middle range.
        Assert.All(Assert.Single(_catcher!.Window.Held).Sides, side => Assert.InRange(side.X, 0.3f, 0.6f));
    }

    [Fact]
    public void Things_shown_only_while_a_security_camera_draws_are_only_in_its_picture()
    {
        var box = Box("Box", new Vector3(0, 0, 5));
        box.Enabled = false;
        var security = new SceneObject("Security").Add<Camera>();
        security.Target = new RenderTexture(64, 64);
        // The box is on only between these two events, so what is in sight must be worked out for
        // each camera after its BeforeDraw. The security picture comes first in the list, then the
        // window.
        Camera.BeforeDraw += camera => box.Enabled = camera == security;
        Camera.AfterDraw += _ => box.Enabled = false;
        Host.Frame();
        Assert.Equal([1, 0], _catcher!.Last!.Cameras.Select(camera => camera.Items.Count));
        security.Object.Active = false;
        Host.Frame();
        Assert.Single(_catcher.Last.Cameras);
    }

    [Fact]
    public void A_scene_behind_a_cover_is_drawn_once_when_all_of_it_is_loaded()
    {
        Camera.Covered = true;
        var box = Box("Box", new Vector3(0, 0, 5));
        // Under a cover the first frame only loads, the second draws once and reports ready, and
        // the third has nothing left to draw.
        Assert.Equal([(0, false), (1, true), (0, true)], Frames());
        // A thing that is switched off and on is loaded already, a new one isn't.
        (box.Enabled, box.Enabled) = (false, true);
        Assert.Equal([(0, true), (0, true), (0, true)], Frames());
        Box("Late", new Vector3(0, 0, 5));
        Assert.Equal([(0, false), (1, true), (0, true)], Frames());
        // Without the cover each frame draws, ready or not to be skipped before.
        Camera.Covered = false;
        Assert.Equal([(1, true), (1, true), (1, true)], Frames());

        (int Cameras, bool Ready)[] Frames() => [.. Enumerable.Range(0, 3).Select(_ =>
        {
            Host.Frame();
            return (_catcher!.Last!.Cameras.Count, Camera.Ready);
        })];
    }

    [Fact]
    public void A_room_that_will_enter_the_scene_is_loaded_with_its_light()
    {
        var room = new SceneObject("Room") { Active = false };
        var wall = room.Add<MeshRenderer>();
        // The second set of texture coordinates is what lets the wall take a place in the
        // lightmap.
        wall.Mesh = new Mesh { Vertices = new Vector3[3], Indices = [0, 1, 2], Uv2 = new Vector2[3] };
        var light = room.Add<BakedLight>();
        light.Map = new Texture(1, 1);
        Host.Frame();
        Assert.True(Camera.Ready);
        // Until now the inactive room held nothing up. Expecting it makes the camera unready and
        // gives the wall its lightmap index before the room is switched on.
        DrawSystem.Current!.Expect(room);
        Assert.False(Camera.Ready);
        Assert.Same(light.Map, Lighting.Lightmaps[wall.LightmapIndex].Color);
    }

    [Fact]
    public void A_frame_full_of_things_makes_no_garbage()
    {
        var joint = new SceneObject("Joint").Transform;
        for (var i = 0; i < 100; i++)
        {
            var box = Box("Box", new Vector3(i % 10 - 5, i / 10 - 5, 12));
            // The bodies bring in the blending between steps, and each tenth box adds a skinned
            // renderer and a lamp, so all these paths must run without allocating.
            box.Object.Add<Body>().Kinematic = true;
            if (i % 10 != 0) continue;
            var skinned = box.Object.Add<SkinnedRenderer>();
            (skinned.Mesh, skinned.Joints, skinned.InverseBind) = (box.Mesh, [joint, joint], [Matrix4x4.Identity, Matrix4x4.Identity]);
            new SceneObject("Lamp").Add<Light>().Transform.Position = box.Transform.Position;
        }
        Assert.Equal(0, Garbage.Of(() => Frames(30)));
    }

    private static MeshRenderer Box(string name, Vector3 place)
    {
        var renderer = new SceneObject(name).Add<MeshRenderer>();
        renderer.Mesh = Mesh.Box(Vector3.Zero, Vector3.One);
        renderer.Transform.Position = place;
        return renderer;
    }

    private sealed class StepRunner : SceneComponent
    {
        protected override void OnPhysicsStep() => Transform.Position += new Vector3(0.1f, 0, 0);
    }

    private sealed class FrameRunner : SceneComponent
    {
        protected override void OnLateUpdate() => Transform.Position += new Vector3(0.1f, 0, 0);
    }
}
