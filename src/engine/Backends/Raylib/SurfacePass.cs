using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>Draws the surfaces that a camera sees into its picture of light.</summary>
internal sealed class SurfacePass(GpuStore store) : IDisposable
{
    private const int ShadowSize = 1024, MostJoints = 64;

    private readonly GpuProgram _still = new("surface.vert", "surface.frag"), _skinned = new("surface.vert", "surface.frag", "#define SKIN");
    private readonly GpuProgram _stillDepth = new("surface.vert", "depth.frag"), _skinnedDepth = new("surface.vert", "depth.frag", "#define SKIN");
    private readonly GpuTarget _shadow = new(ShadowSize, ShadowSize, PixelFormat.UncompressedR8G8B8A8, true);
    private readonly Vector4[] _lampAt = new Vector4[DrawItem.MostLamps], _lampColor = new Vector4[DrawItem.MostLamps], _lampAim = new Vector4[DrawItem.MostLamps];
    private CameraView _view = null!;
    private GpuProgram? _current;
    private DrawItem? _litItem;
    private float _rimOfPixel;

    public int Calls { get; set; }
    public int Triangles { get; set; }

    /// <summary>What the flashlight sees, so that the rest can lie in shadow.</summary>
    public void DrawShadow(CameraView view)
    {
        if (view.Flashlight < 0) return;
        var pose = DrawSystem.ShadowPose(view.Lamps[view.Flashlight]);
        _shadow.Use();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.ClearScreenBuffers();
        Begin(_skinnedDepth, pose);
        Begin(_stillDepth, pose);
        _current = null;
        foreach (var item in view.ShadowItems)
        {
            var program = Place(item, _stillDepth, _skinnedDepth);
            if (program == null) continue;
            var mesh = store.Mesh(item.Renderer.Mesh!);
            var solid = 0;
            for (var part = 0; part < mesh.PartCount; part++) solid += MaterialOf(item, part) is { Kind: MaterialKind.Lit } ? 1 : 0;
            if (solid == mesh.PartCount)
            {
                Triangles += mesh.Draw();
                Calls++;
                continue;
            }
            for (var part = 0; part < mesh.PartCount && solid > 0; part++)
            {
                if (MaterialOf(item, part) is { Kind: MaterialKind.Lit }) Draw(mesh, part);
            }
        }
    }

    /// <param name="height">Of the finished picture, in pixels.</param>
    public void Draw(CameraView view, int height)
    {
        _view = view;
        _rimOfPixel = 2 * MathF.Tan(view.Pose.Fov * MathF.PI / 360) / height;
        BeginLit(_skinned);
        BeginLit(_still);
        _current = null;
        _litItem = null;
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(1);
        Rlgl.DisableColorBlend();
        foreach (var item in view.Items) DrawParts(item, transparent: false);
        foreach (var item in view.Items)
        {
            if (item.Renderer.Materials.Count > item.Renderer.Mesh!.Parts.Count) DrawFurther(item);
        }
    }

    /// <summary>Glass and the like, the farthest first.</summary>
    public void DrawTransparent(CameraView view)
    {
        _current = null;
        _litItem = null;
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.DisableDepthMask();
        for (var i = view.Items.Count - 1; i >= 0; i--) DrawParts(view.Items[i], transparent: true);
        Rlgl.EnableDepthMask();
    }

    public void Dispose()
    {
        foreach (var program in new[] { _still, _skinned, _stillDepth, _skinnedDepth }) program.Dispose();
        _shadow.Dispose();
    }

    private static Material? MaterialOf(DrawItem item, int part) => part < item.Renderer.Materials.Count ? item.Renderer.Materials[part] : null;

    private static void Begin(GpuProgram program, in CameraPose pose)
    {
        program.Use();
        program.Set("viewProjection", pose.ViewMatrix * pose.Projection);
        program.Set("eye", pose.Position);
    }

    private void BeginLit(GpuProgram program)
    {
        Begin(program, _view.Pose);
        program.Set("albedoMap", 0);
        program.Set("normalMap", 1);
        program.Set("lightMap", 2);
        program.Set("shadowMap", 3);
        program.Set("ambient", Vector(Lighting.Ambient));
        program.Set("fog", Vector(Lighting.Fog));
        program.Set("fogDensity", Lighting.FogDensity);
        Rlgl.ActiveTextureSlot(3);
        Rlgl.EnableTexture(_shadow.Depth);
        if (_view.Flashlight < 0)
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
            if (mesh == null)
            {
                if (Place(item, _still, _skinned) == null) return;
                mesh = store.Mesh(item.Renderer.Mesh!);
            }
            Apply(item, material);
            Draw(mesh, part);
        }
    }

    /// <summary>Materials beyond those of the parts draw the whole mesh once more: outlines and highlights.</summary>
    private void DrawFurther(DrawItem item)
    {
        if (Place(item, _still, _skinned) is not { } program) return;
        for (var i = item.Renderer.Mesh!.Parts.Count; i < item.Renderer.Materials.Count; i++)
        {
            var material = item.Renderer.Materials[i];
            var outline = material.Kind == MaterialKind.Outline;
            var mesh = store.Mesh(outline ? item.Renderer.Mesh.Rounded : item.Renderer.Mesh);
            if (outline)
            {
                program.Set("rim", material.Number("_Width", 3) * _rimOfPixel);
                Rlgl.SetCullFace(0);
            }
            else
            {
                Rlgl.EnableColorBlend();
                Rlgl.SetBlendMode(BlendMode.Alpha);
            }
            Apply(item, material);
            Triangles += mesh.Draw();
            Calls++;
            program.Set("rim", 0f);
            Rlgl.SetCullFace(1);
            Rlgl.DisableColorBlend();
        }
    }

    /// <summary>Chooses the program and tells it where the thing stands.</summary>
    private GpuProgram? Place(DrawItem item, GpuProgram still, GpuProgram skinned)
    {
        if (item.JointCount > MostJoints) return null;
        var program = item.JointCount > 0 ? skinned : still;
        if (_current != program)
        {
            program.Use();
            _current = program;
            _litItem = null;
        }
        program.Set("model", item.World);
        if (item.JointCount > 0) program.Set("joints", item.Joints.AsSpan(0, item.JointCount));
        return program;
    }

    private void Apply(DrawItem item, Material material)
    {
        var program = _current!;
        if (_litItem != item) Light(program, item);
        _litItem = item;
        store.Bind(0, material.Main, repeat: true);
        store.Bind(1, material.Normal, repeat: true);
        var share = item.Renderer.Lamp?.Share ?? 1;
        var shines = material.Kind is MaterialKind.Glow or MaterialKind.Plain or MaterialKind.Outline or MaterialKind.Ui;
        program.Set("kind", (int)(material.Kind == MaterialKind.Ui ? MaterialKind.Plain : material.Kind));
        program.Set("color", material.Color);
        program.Set("roughness", material.Number("_Roughness", material.Main == null ? 0.6f : -1));
        program.Set("bumps", material.Normal == null ? 0 : material.Number("_Bumps", 1));
        program.Set("glow", shines ? material.Number("_Glow", 1) * share : 0);
        program.Set("mirror", material.Number("_Mirror"));
    }

    private void Light(GpuProgram program, DrawItem item)
    {
        var renderer = item.Renderer;
        var mapped = renderer.LightmapIndex >= 0 && renderer.LightmapIndex < Lighting.Lightmaps.Count;
        program.Set("lighting", mapped ? 1 : item.Probed ? 2 : 0);
        if (mapped)
        {
            var map = Lighting.Lightmaps[renderer.LightmapIndex];
            store.Bind(2, map.Color, repeat: false);
            program.Set("lightArea", renderer.LightmapArea);
            program.Set("groups", map.Groups);
        }
        else if (item.Probed)
        {
            program.Set("sides", item.Sides);
        }
        program.Set("lampCount", item.LampCount);
        if (item.LampCount == 0) return;
        for (var i = 0; i < item.LampCount; i++)
        {
            var lamp = _view.Lamps[item.Lamps[i]];
            _lampAt[i] = new Vector4(lamp.Position, lamp.Range);
            _lampColor[i] = new Vector4(lamp.Color, lamp.Baked ? 1 : 0);
            _lampAim[i] = new Vector4(lamp.Direction, lamp.Angle > 0 ? MathF.Cos(lamp.Angle * MathF.PI / 360) : -2);
        }
        program.Set("lampAt", _lampAt.AsSpan(0, item.LampCount));
        program.Set("lampColor", _lampColor.AsSpan(0, item.LampCount));
        program.Set("lampAim", _lampAim.AsSpan(0, item.LampCount));
    }

    private void Draw(GpuMesh mesh, int part)
    {
        Triangles += mesh.Draw(part);
        Calls++;
    }

    private static Vector3 Vector(Rgba color) => new(color.R, color.G, color.B);
}
