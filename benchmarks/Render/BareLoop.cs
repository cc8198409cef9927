/*
 * Draws the things that one camera saw in one finished frame, as a lower bound to compare the
 * engine's renderer with. The constructor does the slow part once: it copies each mesh part into a
 * library mesh and pairs it with a material and a world matrix. Draw then only sets the uniforms,
 * draws the list into the film canvas and lets the film pass finish. It needs an open window and a
 * frame with at least one lightmapped item.
 */
using Raylib_cs;
using Material = Raylib_cs.Material;

namespace Benchmarks.Render;

/// <summary>
/// Draws the same picture with as little code as possible: the library's own meshes, materials and draw call and the game's
/// shader, without scene objects, culling or a choice of lamps. The game's <see cref="FilmPass"/> finishes the picture.
/// </summary>
internal sealed unsafe class BareLoop
{
    private readonly List<(Raylib_cs.Mesh Mesh, Material Material, Matrix4x4 World)> _things = [];
    private readonly GpuProgram _program = new("surface.vert", "surface.frag");
    private readonly FilmPass _film = new();
    private readonly FilmCanvas _canvas;
    private readonly CameraView _view;
    private readonly FrameView _frame;
    private readonly Vector3[] _groups;

    public BareLoop(FrameView frame, GpuStore store)
    {
        (_frame, _view) = (frame, frame.Cameras[^1]);
        _canvas = new FilmCanvas(frame.Width, frame.Height);
        // One shader serves all materials. Its table of locations lies in native memory because
        // the library's struct holds a raw pointer to it.
        var shader = new Shader { Id = _program.Id, Locs = (int*)Raylib.MemAlloc(32 * sizeof(int)) };
        // Location 0 can belong to a real uniform, so unused entries must be -1, which makes the
        // library's writes to them have no effect.
        for (var i = 0; i < 32; i++) shader.Locs[i] = -1;
        shader.Locs[(int)ShaderLocationIndex.MatrixModel] = _program.Place("model");
        // The library binds Maps[i] to texture unit i and writes i to the location at MapAlbedo +
        // i. The order of these names must therefore match the Maps indices below: 0 albedo, 1
        // normal, 2 light, whatever the library itself calls those slots.
        for (var map = 0; map < 3; map++) shader.Locs[(int)ShaderLocationIndex.MapAlbedo + map] = _program.Place(new[] { "albedoMap", "normalMap", "lightMap" }[map]);
        // The lightmap of the first lightmapped item is used for all things, which saves switching
        // between lightmaps.
        var lightmap = Lighting.Lightmaps[_view.Items.First(item => item.Renderer.LightmapIndex >= 0).Renderer.LightmapIndex];
        _groups = lightmap.Groups;
        foreach (var item in _view.Items)
        {
            // Items with joints are left out, since Upload copies no joint data.
            if (item.JointCount > 0) continue;
            for (var part = 0; part < item.Renderer.Mesh!.Parts.Count; part++)
            {
                var look = item.Renderer.Materials[part];
                var material = Raylib.LoadMaterialDefault();
                material.Shader = shader;
                material.Maps[0].Texture = Take(store, look.Main);
                material.Maps[1].Texture = Take(store, look.Normal);
                material.Maps[2].Texture = Take(store, lightmap.Color);
                _things.Add((Upload(item.Renderer.Mesh, part), material, item.World));
            }
        }
    }

    public void Draw()
    {
        Raylib.BeginDrawing();
        _canvas.Light.Use();
        Rlgl.EnableDepthTest();
        Rlgl.EnableBackfaceCulling();
        Rlgl.DisableColorBlend();
        Rlgl.ClearScreenBuffers();
        // The uniforms belong to this program and keep their values, so setting them once before
        // the loop is enough; DrawMesh adds only the model matrix and the texture units.
        _program.Use();
        _program.Set("viewProjection", _view.Pose.ViewMatrix * _view.Pose.Projection);
        _program.Set("eye", _view.Pose.Position);
        _program.Set("lighting", 1);
        _program.Set("groups", _groups.AsSpan());
        _program.Set("lightArea", new Vector4(1, 1, 0, 0));
        _program.Set("color", Rgba.White);
        _program.Set("roughness", -1f);
        _program.Set("bumps", 1f);
        _program.Set("fogDensity", Lighting.FogDensity);
        _program.Set("torchAt", Vector4.Zero);
        SetLamps();
        foreach (var (mesh, material, world) in _things) Raylib.DrawMesh(mesh, material, world);
        _film.Draw(_canvas, null, null, _frame);
        Raylib.EndDrawing();
    }

    private void SetLamps()
    {
        // Takes the first lamps up to MostLamps, without choosing by distance or per thing. The
        // three arrays run in parallel, so index i means the same lamp in each.
        var lamps = _view.Lamps.Take(DrawItem.MostLamps).ToList();
        _program.Set("lampCount", lamps.Count);
        _program.Set("lampAt", lamps.Select(lamp => new Vector4(lamp.Position, lamp.Range)).ToArray().AsSpan());
        _program.Set("lampColor", lamps.Select(lamp => new Vector4(lamp.Color, lamp.Baked ? 1 : 0)).ToArray().AsSpan());
        _program.Set("lampAim", lamps.Select(lamp => new Vector4(lamp.Direction, -2)).ToArray().AsSpan());
    }

    /// <summary>
    /// Binds the texture through the store before reading its Uploaded handle. A null texture, or
    /// one without a GpuTexture, becomes the library's default texture. The size of 1 does not
    /// matter, as drawing a mesh uses only the Id.
    /// </summary>
    private static Texture2D Take(GpuStore store, Texture? texture)
    {
        store.Bind(0, texture, repeat: true);
        return new Texture2D { Id = (texture?.Uploaded as GpuTexture)?.Id ?? Rlgl.GetTextureIdDefault(), Width = 1, Height = 1, Mipmaps = 1 };
    }

    /// <summary>
    /// Copies only the range of vertices that the part uses and counts its indices from there,
    /// because the library's indices have 16 bits. Indices 70000, 70002, 70001 give first = 70000
    /// and count = 3, and become 0, 2, 1. The part needs at least one index and may span at most
    /// 65,536 vertices.
    /// </summary>
    private static Raylib_cs.Mesh Upload(Engine.Mesh source, int part)
    {
        var corners = source.Indices.AsSpan(source.Parts[part].First, source.Parts[part].Count).ToArray();
        var first = corners.Min();
        var count = corners.Max() - first + 1;
        var mesh = new Raylib_cs.Mesh { VertexCount = count, TriangleCount = corners.Length / 3 };
        // Sizes are in bytes per vertex: 12 for three floats, 8 for two, 4 for a colour.
        mesh.Vertices = (float*)Raylib.MemAlloc((uint)count * 12);
        mesh.Normals = (float*)Raylib.MemAlloc((uint)count * 12);
        mesh.TexCoords = (float*)Raylib.MemAlloc((uint)count * 8);
        mesh.TexCoords2 = (float*)Raylib.MemAlloc((uint)count * 8);
        mesh.Colors = (byte*)Raylib.MemAlloc((uint)count * 4);
        mesh.Indices = (ushort*)Raylib.MemAlloc((uint)corners.Length * 2);
        for (var i = 0; i < count; i++)
        {
            ((Vector3*)mesh.Vertices)[i] = source.Vertices[first + i];
            ((Vector3*)mesh.Normals)[i] = source.Normals[first + i];
            ((Vector2*)mesh.TexCoords)[i] = source.Uv.ElementAtOrDefault(first + i);
            ((Vector2*)mesh.TexCoords2)[i] = source.Uv2.ElementAtOrDefault(first + i);
            ((uint*)mesh.Colors)[i] = 0xFF808080;
        }
        for (var i = 0; i < corners.Length; i++) mesh.Indices[i] = (ushort)(corners[i] - first);
        Raylib.UploadMesh(ref mesh, false);
        return mesh;
    }
}
