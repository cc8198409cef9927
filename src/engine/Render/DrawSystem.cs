namespace Engine;

/// <summary>Knows all cameras, lamps and renderers that run, finds out what each camera sees (frustum culling), and hands it to the drawing backend.</summary>
internal sealed class DrawSystem : HostSystem
{
    // Things farther from the flashlight than this, in metres, throw no shadow: its light is too weak there.
    private const float ShadowReach = 14;

    // Usual distance from the eye to a thing in the player's hand, in metres.
    private const float ArmLength = 0.65f;

    private const float BrightInHand = 0.3f;

    // The thing in the player's hand has two lamps of its own: a soft one above the left shoulder, and a cool one behind the
    // thing, without which a black thing has no visible edges. Their places are in metres from the eye.
    private static readonly Vector3 _shoulder = new(-0.45f, 0.4f, 0.1f), _behind = new(0.95f, 0.35f, 1.25f);
    private static readonly Vector3 _dim = new(0.15f, 0.15f, 0.17f), _cool = new(0.34f, 0.42f, 0.54f);

    private readonly IDrawBackend? _backend;
    private readonly List<Camera> _cameras = [];
    private readonly List<Renderer> _renderers = [];
    private readonly List<Light> _lights = [];
    private readonly List<BakedLight> _bakedLights = [];
    private readonly StepBlend _blend = new();
    private readonly Plane[] _planes = new Plane[6];
    private readonly List<CameraView> _views = [];

    public DrawSystem(IDrawBackend? backend)
    {
        _backend = backend;
        Current = this;
        FrameView.Next = backend == null ? null : new FrameView();
    }

    public static DrawSystem? Current { get; private set; }

    public RoomSight Rooms { get; } = new();

    /// <summary>True while the player can't see the window, because it is minimised or hidden by another program. Nothing is drawn then.</summary>
    public static bool Hidden { get; set; }

    public void Change(Camera camera, bool running) => Change(_cameras, camera, running);

    public void Change(Renderer renderer, bool running)
    {
        Change(_renderers, renderer, running);
        // A renderer that is switched off and on again is loaded already.
        if (!running || renderer.Arrived || FrameView.Next is not { } view) return;
        renderer.Arrived = true;
        view.Arrived.Add(renderer);
    }

    public override void Expect(SceneObject master)
    {
        if (FrameView.Next is not { } view) return;
        foreach (var light in master.AllInChildren<BakedLight>(inactive: true)) light.LightTree();
        view.Arrived.AddRange(master.AllInChildren<Renderer>(inactive: true));
    }

    public void Change(Light light, bool running) => Change(_lights, light, running);

    public void Change(BakedLight light, bool running) => Change(_bakedLights, light, running);

    public Camera? MainCamera()
    {
        for (var i = _cameras.Count - 1; i >= 0; i--)
        {
            if (_cameras[i] is { Main: true, Target: null } camera) return camera;
        }
        return null;
    }

    public override void ReadInput()
    {
        if (_backend != null) _blend.BeginFrame();
    }

    public override void Step()
    {
        if (_backend != null) _blend.Step();
    }

    public override void Draw()
    {
        if (_backend == null || FrameView.Next is not { } view) return;
        if (!Hidden)
        {
            Fill(view);
            _backend.Draw(view);
            view.Arrived.Clear();
        }
        view.Ui.Clear();
    }

    public override void End()
    {
        Current = null;
        FrameView.Next = null;
        Hidden = false;
        Lighting.Reset();
        Camera.Reset();
        (_backend as IDisposable)?.Dispose();
    }

    private static void Change<T>(List<T> list, T item, bool running)
    {
        if (running) list.Add(item);
        else list.Remove(item);
    }

    private void Fill(FrameView view)
    {
        (view.Width, view.Height, view.Time) = (Display.Width, Display.Height, Clock.RealTime);
        _blend.Blend(EngineHost.Current?.StepShare ?? 1);
        foreach (var light in _bakedLights) light.Follow();
        view.Cameras.Clear();
        // Clear the views of destroyed cameras, too: the items of their last picture would keep a whole house in memory.
        foreach (var old in _views) old.Clear();
        var seen = !Camera.Covered || view.Loaded && !view.Shown;
        view.Shown = view.Loaded;
        if (!seen) return;
        for (var i = 0; i < _cameras.Count; i++)
        {
            if (_cameras[i].Target is { Released: false }) Look(view, _cameras[i]);
        }
        if (MainCamera() is { } main) Look(view, main);
    }

    private void Look(FrameView view, Camera camera)
    {
        if (_views.Count == view.Cameras.Count) _views.Add(new CameraView());
        var seen = _views[view.Cameras.Count];
        view.Cameras.Add(seen);
        seen.Clear();
        Camera.RaiseBeforeDraw(camera);
        var pose = camera.View();
        pose = pose with { Position = pose.Position + _blend.ShiftOf(camera.Transform) };
        (seen.Pose, seen.Target, seen.LayerMask) = (pose, camera.Target, camera.LayerMask);
        seen.Post = ProfileOf(camera);
        FindLamps(seen);
        Rooms.Look(pose);
        pose.Planes(_planes);
        FindItems(seen, camera);
        FindWriting(seen, view.Ui);
        LightHeld(seen);
        FindShadows(seen);
        Camera.RaiseAfterDraw(camera);
    }

    private static PostProfile? ProfileOf(Camera camera) =>
        camera.Object.Get<PostLayer>() is { Enabled: true } && camera.Object.Get<PostVolume>() is { Enabled: true } volume ? volume.Profile : null;

    private void FindLamps(CameraView view)
    {
        var nearest = float.MaxValue;
        foreach (var light in _lights)
        {
            if (light.Intensity <= 0) continue;
            var transform = light.Transform;
            var position = transform.Position + _blend.ShiftOf(transform);
            var color = new Vector3(light.Color.R, light.Color.G, light.Color.B) * light.Intensity;
            var spot = light.Kind == LightKind.Spot;
            view.Lamps.Add(new Lamp(position, transform.Forward, color, light.Range, spot ? light.Angle : 0, light.Baked, Rooms.RoomAt(position)));
            var distance = Vector3.DistanceSquared(position, view.Pose.Position);
            if (!spot || !light.Shadow || distance >= nearest) continue;
            nearest = distance;
            view.Flashlight = view.Lamps.Count - 1;
        }
    }

    private void FindItems(CameraView view, Camera camera)
    {
        foreach (var renderer in _renderers)
        {
            if (renderer.Mesh == null || (view.LayerMask >> renderer.Object.Layer & 1) == 0) continue;
            var bounds = renderer.Bounds;
            if (renderer.Object.Layer == LevelRules.Current.InHand && IsBefore(camera, renderer.Object))
            {
                view.Held.Add(TakeWhole(view, renderer));
                continue;
            }
            if (!CameraPose.Sees(_planes, bounds)) continue;
            var room = Rooms.RoomOf(renderer.Object);
            if (!Rooms.Sees(room, bounds)) continue;
            var item = view.Take();
            item.Fill(renderer, _blend.ShiftOf(renderer.Transform));
            Rooms.EdgesOf(room, item.Edges);
            item.Distance = Vector3.Distance(Vector3.Clamp(view.Pose.Position, bounds.Min, bounds.Max), view.Pose.Position);
            ChooseLamps(view, item, bounds, room ?? Rooms.RoomAt(bounds.Center));
            if (renderer.LightmapIndex < 0) Probe(item, bounds.Center);
            view.Items.Add(item);
        }
        view.Items.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
    }

    private void FindWriting(CameraView view, List<UiBatch> texts)
    {
        foreach (var text in texts)
        {
            if (text.World is not { } world || (view.LayerMask >> text.Layer & 1) == 0) continue;
            var item = view.Take();
            item.Fill(world);
            ChooseLamps(view, item, new Bounds(world.Translation, world.Translation), Rooms.RoomAt(world.Translation));
            Probe(item, world.Translation);
            view.Writing.Add((text, item));
        }
    }

    private void FindShadows(CameraView view)
    {
        if (view.Flashlight < 0) return;
        var torch = ShadowPose(view.Lamps[view.Flashlight]);
        torch.Planes(_planes);
        foreach (var renderer in _renderers)
        {
            if (renderer.Mesh == null || (LevelRules.Current.Shadowless >> renderer.Object.Layer & 1) != 0 || (view.LayerMask >> renderer.Object.Layer & 1) == 0) continue;
            var bounds = renderer.Bounds;
            if (Vector3.Distance(Vector3.Clamp(torch.Position, bounds.Min, bounds.Max), torch.Position) > ShadowReach) continue;
            if (CameraPose.Sees(_planes, bounds) && Rooms.Sees(Rooms.RoomOf(renderer.Object), bounds)) view.ShadowItems.Add(TakeWhole(view, renderer));
        }
    }

    /// <summary>Whether the thing is held in front of this camera. Other cameras see it from outside, as part of the scene.</summary>
    private static bool IsBefore(Camera camera, SceneObject? thing)
    {
        while (thing != null && thing != camera.Object) thing = thing.Parent;
        return thing != null;
    }

    /// <summary>An item that may be seen anywhere in the picture, not only through a doorway.</summary>
    private DrawItem TakeWhole(CameraView view, Renderer renderer)
    {
        var item = view.Take();
        item.Fill(renderer, _blend.ShiftOf(renderer.Transform));
        _planes.AsSpan(0, 4).CopyTo(item.Edges);
        return item;
    }

    /// <summary>
    /// Lights what the player holds by the baked light at the eye, since the hand itself may be inside a wall. Lamps that the
    /// player carries are so near that the thing would be overexposed: they only make its own soft lamp brighter.
    /// </summary>
    private void LightHeld(CameraView view)
    {
        if (view.Held.Count == 0) return;
        var eye = view.Pose.Position;
        var soft = _dim;
        for (var i = 0; i < view.Lamps.Count; i++)
        {
            if (i == view.Flashlight) soft += view.Lamps[i].Color * 0.05f;
            else if (!view.Lamps[i].Baked && Vector3.Distance(view.Lamps[i].Position, eye) < 1) soft += view.Lamps[i].Color * 0.32f;
        }
        var first = view.Lamps.Count;
        foreach (var (place, color) in stackalloc[] { (_shoulder, soft), (_behind, _cool) })
            view.Lamps.Add(new Lamp(eye + Vector3.Transform(place, view.Pose.Rotation), Vector3.UnitZ, color, 6, 0, false, null));
        foreach (var item in view.Held)
        {
            item.Distance = Vector3.Distance(item.Renderer.Bounds.Center, eye) / ArmLength;
            (item.Lamps[0], item.Lamps[1], item.LampCount) = (first, first + 1, 2);
            Probe(item, eye);
            for (var i = 0; i < item.Sides.Length; i++) item.Sides[i] = Soften(item.Sides[i]);
        }
    }

    /// <summary>The scene as seen from the flashlight. What it doesn't see lies in shadow.</summary>
    internal static CameraPose ShadowPose(in Lamp lamp) =>
        new(lamp.Position, Angles.Look(lamp.Direction), Math.Min(lamp.Angle * 1.25f, 150), 1, 0.05f, Math.Max(lamp.Range, 1));

    private void ChooseLamps(CameraView view, DrawItem item, in Bounds bounds, RoomShape? room)
    {
        Span<float> strengths = stackalloc float[DrawItem.MostLamps];
        var count = 0;
        for (var i = 0; i < view.Lamps.Count; i++)
        {
            if (i == view.Flashlight) continue;
            var lamp = view.Lamps[i];
            var distance = Vector3.DistanceSquared(Vector3.Clamp(lamp.Position, bounds.Min, bounds.Max), lamp.Position);
            if (distance > lamp.Range * lamp.Range || !Rooms.Joined(room, lamp.Room)) continue;
            // The light of baked lamps is mostly in the lightmap already, so the other lamps come first.
            var strength = (lamp.Color.X + lamp.Color.Y + lamp.Color.Z) / (distance + 0.05f) * (lamp.Baked ? 1 : 100);
            if (count == DrawItem.MostLamps && strength <= strengths[count - 1]) continue;
            var place = count < DrawItem.MostLamps ? count++ : count - 1;
            for (; place > 0 && strengths[place - 1] < strength; place--)
                (strengths[place], item.Lamps[place]) = (strengths[place - 1], item.Lamps[place - 1]);
            (strengths[place], item.Lamps[place]) = (strength, i);
        }
        item.LampCount = count;
    }

    /// <summary>Finds the baked light that reaches a thing without a lightmap.</summary>
    internal void Probe(DrawItem item, Vector3 point)
    {
        Array.Clear(item.Sides);
        var weight = 0f;
        foreach (var light in _bakedLights)
        {
            if (light.Grid is { } grid) weight += grid.Add(light.Transform.Parent?.ToLocal(point) ?? point, item.Sides);
        }
        item.Probed = weight > 0;
        if (weight <= 1) return;
        for (var i = 0; i < item.Sides.Length; i++) item.Sides[i] /= weight;
    }

    /// <summary>
    /// When the eye is beside a lamp, the light there is many times brighter than the room, and a tool in the hand would
    /// glow. What goes beyond <see cref="BrightInHand"/> counts less and less; the result stays below twice that.
    /// </summary>
    private static Vector3 Soften(Vector3 light)
    {
        var most = Math.Max(light.X, Math.Max(light.Y, light.Z));
        return most <= BrightInHand ? light : light * (2 - BrightInHand / most) * BrightInHand / most;
    }
}
