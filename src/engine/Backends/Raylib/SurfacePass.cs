using Raylib_cs;

namespace Engine;

/// <summary>Draws the surfaces that a camera sees into its picture of light: forward rendering, with a shadow map for the flashlight.</summary>
/// <param name="frugal">A processor stands in for the graphics card: simpler light and coarser shadows.</param>
internal sealed class SurfacePass(GpuStore store, bool frugal) : IDisposable
{
    private const int MostJoints = 64;

    private readonly SurfacePrograms _programs = new(frugal);
    private readonly GpuProgram _stillDepth = new("surface.vert", "depth.frag"), _skinnedDepth = new("surface.vert", "depth.frag", "#define SKIN");
    private readonly GpuTarget _shadow = Square(frugal ? 512 : 1024);
    private readonly Vector4[] _lampAt = new Vector4[DrawItem.MostLamps], _lampColor = new Vector4[DrawItem.MostLamps], _lampAim = new Vector4[DrawItem.MostLamps];
    private readonly Plane[] _sides = new Plane[4];
    private readonly HashSet<SceneObject> _outlined = [];
    private CameraView _view = null!;
    private GpuProgram? _current;
    private DrawItem? _placed, _lit;
    private int _look;
    private bool _held;
    private float _rimOfPixel;

    public int Calls { get; set; }
    public int Triangles { get; set; }

    /// <summary>Draws the shadow map: the depth of what the flashlight sees. Everything behind that lies in its shadow.</summary>
    public void DrawShadow(CameraView view)
    {
        if (view.Flashlight < 0) return;
        _shadow.Use();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.ClearScreenBuffers();
        DrawDepth(view.ShadowItems, DrawSystem.ShadowPose(view.Lamps[view.Flashlight]), roomsOnly: false);
    }

    /// <summary>Depth prepass: finds the nearest surface in each pixel, so that no light is worked out for surfaces behind it.</summary>
    public void DrawDepth(CameraView view)
    {
        Rlgl.EnableDepthTest();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(1);
        Rlgl.ColorMask(false, false, false, false);
        DrawDepth(view.Items, view.Pose, roomsOnly: true);
        Rlgl.ColorMask(true, true, true, true);
    }

    /// <param name="height">Height of the finished picture in pixels.</param>
    public void Draw(CameraView view, int height)
    {
        _view = view;
        _rimOfPixel = 2 * MathF.Tan(view.Pose.Fov * MathF.PI / 360) / Math.Min(height, 1080);     // above 1080 lines outlines get thicker with the picture
        Rlgl.ActiveTextureSlot(3);
        Rlgl.EnableTexture(_shadow.Depth);
        // Some drivers compile a program again when this slot holds anything but a lightmap, even if the program doesn't use it.
        store.Bind(2, Lighting.Lightmaps.Count > 0 ? Lighting.Lightmaps[0].Color : null, repeat: false);
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(1);
        Rlgl.DisableColorBlend();
        // What the player holds comes first, so that no light is worked out for what it covers.
        DrawHeld(transparent: false);
        Begin(held: false);
        foreach (var item in view.Items) DrawParts(item, transparent: false);
        foreach (var item in view.Items)
        {
            if (item.Materials.Count > item.Renderer.Mesh!.Parts.Count) DrawFurther(item);
        }
        // Draw outlined things, and what lies in them, once more. That covers lines that run across a thing, and leaves those around it.
        if (_outlined.Count == 0) return;
        foreach (var item in view.Items)
        {
            if (LiesInOutlined(item.Renderer.Object)) DrawParts(item, transparent: false);
        }
        _outlined.Clear();
    }

    /// <summary>Sets everything that is needed to draw letters on an object, except the picture of the letters.</summary>
    public void BeginWriting(DrawItem item, Rgba color)
    {
        Choose(item, SurfaceForm.Writing, MaterialKind.Lit, item.Probed ? SurfaceLight.Probes : SurfaceLight.Lamps);
        _current!.Set("kind", (int)MaterialKind.Lit);
        _current.Set("color", color);
        _current.Set("roughness", 0.9f);
    }

    /// <summary>Draws glass and the like, the farthest first.</summary>
    public void DrawTransparent(CameraView view)
    {
        _current = null;
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.DisableDepthMask();
        for (var i = view.Items.Count - 1; i >= 0; i--) DrawParts(view.Items[i], transparent: true);
        DrawHeld(transparent: true);
        Rlgl.EnableDepthMask();
    }

    public void Dispose()
    {
        _programs.Dispose();
        _stillDepth.Dispose();
        _skinnedDepth.Dispose();
        _shadow.Dispose();
    }

    private void DrawDepth(List<DrawItem> items, in CameraPose pose, bool roomsOnly)
    {
        Begin(_skinnedDepth, pose);
        Begin(_stillDepth, pose);
        _current = null;
        foreach (var item in items)
        {
            if (roomsOnly && item.Renderer.LightmapIndex < 0) continue;
            if (!Place(item, item.JointCount > 0 ? _skinnedDepth : _stillDepth)) continue;
            var mesh = store.Mesh(item.Renderer.Mesh!);
            var solid = 0;
            for (var part = 0; part < mesh.PartCount; part++) solid += MaterialOf(item, part) is { Kind: MaterialKind.Lit } ? 1 : 0;
            if (solid == mesh.PartCount)
            {
                Triangles += mesh.Draw(SidesOf(item));
                Calls++;
                continue;
            }
            for (var part = 0; part < mesh.PartCount && solid > 0; part++)
            {
                if (MaterialOf(item, part) is { Kind: MaterialKind.Lit }) Draw(item, mesh, part);
            }
        }
    }

    private static Material? MaterialOf(DrawItem item, int part) => part < item.Materials.Count ? item.Materials[part] : null;

    private static void Begin(GpuProgram program, in CameraPose pose)
    {
        program.Use();
        program.Set("viewProjection", pose.ViewMatrix * pose.Projection);
        program.Set("eye", pose.Position);
    }

    private bool Torch => _view.Flashlight >= 0 && !_held;

    /// <summary>Begins to draw the scene, or what the player holds: each program gets the camera and the flashlight anew when it is next used.</summary>
    private void Begin(bool held)
    {
        _held = held;
        _look++;
        _current = null;
    }

    private void DrawHeld(bool transparent)
    {
        if (_view.Held.Count == 0) return;
        Begin(held: true);
        foreach (var item in _view.Held) DrawParts(item, transparent);
    }

    private void BeginLit(GpuProgram program)
    {
        Begin(program, _view.Pose);
        if (_held) program.Set("viewProjection", _view.Pose.ViewMatrix * _view.Pose.HandProjection);
        program.Set("albedoMap", 0);
        program.Set("normalMap", 1);
        program.Set("lightMap", 2);
        program.Set("shadowMap", 3);
        program.Set("ambient", Vector(Lighting.Ambient));
        program.Set("fog", Vector(Lighting.Fog));
        program.Set("fogDensity", Lighting.FogDensity);
        if (!Torch)
        {
            program.Set("torchAt", Vector4.Zero);
            return;
        }
        var torch = _view.Lamps[_view.Flashlight];
        var pose = DrawSystem.ShadowPose(torch);
        program.Set("torchAt", new Vector4(torch.Position, torch.Range));
        program.Set("torchAim", new Vector4(torch.Direction, torch.Angle * MathF.PI / 360));
        program.Set("torchColor", torch.Color);
        program.Set("torchMatrix", pose.ViewMatrix * pose.Projection);
    }

    private void DrawParts(DrawItem item, bool transparent)
    {
        GpuMesh? mesh = null;
        for (var part = 0; part < item.Renderer.Mesh!.Parts.Count; part++)
        {
            if (MaterialOf(item, part) is not { } material || material.Transparent != transparent) continue;
            if (!Apply(item, material)) return;
            Draw(item, mesh ??= store.Mesh(item.Renderer.Mesh!), part);
        }
    }

    /// <summary>
    /// Seen from inside, an outline would fill the picture. That happens when the player crouches before an open drawer and the
    /// camera is inside its front.
    /// </summary>
    private bool EyeIsIn(DrawItem item)
    {
        if (item.JointCount > 0 || !Matrix4x4.Invert(item.World, out var back)) return false;
        var (bounds, near) = (item.Renderer.Mesh!.Bounds, new Vector3(0.06f));
        return new Bounds(bounds.Min - near, bounds.Max + near).Contains(Vector3.Transform(_view.Pose.Position, back));
    }

    private bool LiesInOutlined(SceneObject? thing)
    {
        while (thing != null && !_outlined.Contains(thing)) thing = thing.Parent;
        return thing != null;
    }

    /// <summary>Materials beyond those of the parts draw the whole mesh once more: outlines and highlights.</summary>
    private void DrawFurther(DrawItem item)
    {
        for (var i = item.Renderer.Mesh!.Parts.Count; i < item.Materials.Count; i++)
        {
            var material = item.Materials[i];
            if (!Apply(item, material)) return;
            var program = _current!;
            var outline = material.Kind == MaterialKind.Outline;
            if (outline && EyeIsIn(item)) continue;
            if ((outline && !_view.Rehearsed ? store.Outline(item.Renderer.Mesh) : store.Mesh(item.Renderer.Mesh)) is not { } mesh) continue;
            if (outline)
            {
                program.Set("rim", material.Number("_Width", 3) * _rimOfPixel);
                Rlgl.SetCullFace(0);
                Rlgl.DisableDepthMask();
                _outlined.Add(item.Renderer.Object);
            }
            else
            {
                Rlgl.EnableColorBlend();
                Rlgl.SetBlendMode(BlendMode.Alpha);
            }
            for (var part = 0; part < mesh.PartCount; part++)
            {
                // Glass gets no outline: one would see the far side of it through the glass.
                if (!outline || MaterialOf(item, part) is { Transparent: false }) Draw(item, mesh, part);
            }
            program.Set("rim", 0f);
            Rlgl.SetCullFace(1);
            Rlgl.EnableDepthMask();
            Rlgl.DisableColorBlend();
        }
    }

    /// <summary>Tells a program where the thing stands; false when it has too many joints to be drawn.</summary>
    private bool Place(DrawItem item, GpuProgram program)
    {
        if (item.JointCount > MostJoints) return false;
        if (_current != program) program.Use();
        else if (_placed == item) return true;
        (_current, _placed, _lit) = (program, item, null);
        program.Set("model", item.World);
        if (item.JointCount > 0) program.Set("joints", item.Joints.AsSpan(0, item.JointCount));
        return true;
    }

    /// <summary>Makes everything ready to draw a part of the thing.</summary>
    private bool Apply(DrawItem item, Material material)
    {
        var mapped = item.Renderer.LightmapIndex >= 0 && item.Renderer.LightmapIndex < Lighting.Lightmaps.Count;
        var light = mapped ? SurfaceLight.Lightmap : item.Probed ? SurfaceLight.Probes : SurfaceLight.Lamps;
        if (!Choose(item, item.JointCount > 0 ? SurfaceForm.Skinned : SurfaceForm.Still, material.Kind, light)) return false;
        var program = _current!;
        store.Bind(0, material.Main, repeat: true);
        store.Bind(1, material.Normal, repeat: true);
        // The outline around a lamp is bright even when the lamp is out.
        var share = material.Kind == MaterialKind.Outline ? 1 : item.Renderer.Lamp?.Share ?? 1;
        var shines = material.Kind is MaterialKind.Glow or MaterialKind.Plain or MaterialKind.Outline or MaterialKind.Ui or MaterialKind.Sky;
        program.Set("kind", (int)(material.Kind == MaterialKind.Ui ? MaterialKind.Plain : material.Kind));
        program.Set("color", material.Color);
        program.Set("roughness", material.Number("_Roughness", material.Main == null ? 0.6f : -1));
        program.Set("bumps", material.Normal == null ? 0 : material.Number("_Bumps", 1));
        program.Set("glow", shines ? material.Number("_Glow", 1) * share : 0);
        program.Set("mirror", material.Number("_Mirror"));
        return true;
    }

    /// <summary>Takes the program for this case and tells it where the thing stands and what light reaches it.</summary>
    private bool Choose(DrawItem item, SurfaceForm form, MaterialKind kind, SurfaceLight light)
    {
        var program = _programs.Of(form, kind, light, Torch);
        if (program.Look != _look)
        {
            BeginLit(program);
            (program.Look, _current) = (_look, null);
        }
        if (!Place(item, program)) return false;
        if (_lit != item) Light(program, item, light);
        _lit = item;
        return true;
    }

    private void Light(GpuProgram program, DrawItem item, SurfaceLight light)
    {
        program.Set("lighting", (int)light);
        if (light == SurfaceLight.Lightmap)
        {
            var map = Lighting.Lightmaps[item.Renderer.LightmapIndex];
            store.Bind(2, map.Color, repeat: false);
            program.Set("lightArea", item.Renderer.LightmapArea);
            program.Set("groups", map.Groups);
        }
        else if (light == SurfaceLight.Probes)
        {
            program.Set("sides", item.Sides);
        }
        program.Set("lampCount", item.LampCount);
        // Large things are held farther from the eye to look smaller. To light them as if they were in the hand, all lamps move away with them.
        var (eye, far) = (_view.Pose.Position, _held ? item.Distance : 1);
        for (var i = 0; i < item.LampCount; i++)
        {
            var lamp = _view.Lamps[item.Lamps[i]];
            _lampAt[i] = new Vector4(eye + (lamp.Position - eye) * far, lamp.Range * far);
            _lampColor[i] = new Vector4(lamp.Color * far * far, lamp.Baked ? 1 : 0);
            _lampAim[i] = new Vector4(lamp.Direction, lamp.Angle > 0 ? MathF.Cos(lamp.Angle * MathF.PI / 360) : -2);
        }
        // Frugal programs always work out the same number of lamps. Those that are missing get a range of 0 and so no light.
        var count = frugal ? Math.Max(item.LampCount, SurfacePrograms.FrugalLamps) : item.LampCount;
        if (count == 0) return;
        Array.Clear(_lampAt, item.LampCount, count - item.LampCount);
        program.Set("lampAt", _lampAt.AsSpan(0, count));
        program.Set("lampColor", _lampColor.AsSpan(0, count));
        program.Set("lampAim", _lampAim.AsSpan(0, count));
    }

    private void Draw(DrawItem item, GpuMesh mesh, int part)
    {
        Triangles += mesh.Draw(part, SidesOf(item));
        Calls++;
    }

    /// <summary>
    /// The planes around the visible part of the picture, in the mesh's own space. None for skinned meshes, whose joints carry
    /// triangles far from where the mesh has them.
    /// </summary>
    private ReadOnlySpan<Plane> SidesOf(DrawItem item)
    {
        if (!frugal || item.JointCount > 0) return default;
        var world = item.World;
        for (var i = 0; i < _sides.Length; i++)
        {
            var (n, d) = (item.Edges[i].Normal, item.Edges[i].D);
            _sides[i] = new Plane(Vector3.TransformNormal(n, Matrix4x4.Transpose(world)), Vector3.Dot(n, world.Translation) + d);
        }
        return _sides;
    }

    private static GpuTarget Square(int size) => new(size, size, PixelFormat.UncompressedR8G8B8A8, true);

    private static Vector3 Vector(Rgba color) => new(color.R, color.G, color.B);
}
