/*
 * Turns lists of canvas vertices into draw calls, along two paths that share one growing vertex
 * buffer. For the window, its own program maps pixels to the screen and batches are painted in
 * list order, without a depth test. For texts in the scene, the surface pass chooses and sets the
 * program, and only the texture and the triangles come from here. Both paths end in the same
 * upload, which overwrites what the batch before left in the buffer.
 */
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>Draws the triangles that canvases have made, on the window and in the scene.</summary>
internal sealed unsafe class UiPass(GpuStore store) : IDisposable
{
    private static readonly Rgba _grey = new(0.45f, 0.45f, 0.45f, 0.7f);

    private readonly GpuProgram _program = new("ui.vert", "ui.frag");
    /// <summary>
    /// Both stay 0 until the first batch that has vertices.
    /// </summary>
    private uint _array, _buffer;
    /// <summary>
    /// Capacity of the buffer in vertices, not bytes.
    /// </summary>
    private int _room;
    private bool _rehearsed;

    /// <summary>Canvases of the window, over everything else.</summary>
    public void DrawScreen(FrameView view)
    {
        _program.Use();
        _program.Set("picture", 0);
        BeginBlending();
        Rlgl.DisableDepthTest();
        // Pixels become clip space from -1 to 1: with a width of 1920, x = 0 gives -1, 960 gives 0
        // and 1920 gives 1. Small y lies at the lower edge, which is why the clip's Top serves as
        // the bottom below.
        var place = Matrix4x4.CreateScale(2f / view.Width, 2f / view.Height, 1) * Matrix4x4.CreateTranslation(-1, -1, 0);
        _program.Set("place", place);
        // Must come after the program, its place and blending are set, because it draws with them.
        if (!_rehearsed) Rehearse();
        foreach (var batch in view.Ui)
        {
            if (batch.World != null || GpuStore.IsComing(batch.Texture)) continue;
            if (batch.Clip is { } clip)
            {
                // Round to whole pixels: cutting wider would show the edge of a neighbour.
                var (left, bottom) = ((int)MathF.Round(clip.Left), (int)MathF.Round(clip.Top));
                var (right, top) = ((int)MathF.Round(clip.Right), (int)MathF.Round(clip.Bottom));
                // A clip from 10.6 to 11.4 rounds to 11 on both sides and leaves nothing to draw.
                if (right <= left || top <= bottom) continue;
                Rlgl.EnableScissorTest();
                Rlgl.Scissor(left, bottom, right - left, top - bottom);
            }
            Draw(batch);
            if (batch.Clip != null) Rlgl.DisableScissorTest();
        }
        End();
    }

    /// <summary>Texts on objects: they are lit like the objects, and hidden by what stands in front.</summary>
    public void DrawScene(CameraView view, SurfacePass surfaces)
    {
        if (view.Writing.Count == 0) return;
        Rlgl.EnableDepthTest();
        Rlgl.DisableDepthMask();
        BeginBlending();
        foreach (var (batch, item) in view.Writing)
        {
            surfaces.BeginWriting(item, batch.Material?.Color ?? Rgba.White);
            store.Bind(0, batch.Texture ?? batch.Material?.Main, repeat: false);
            // Not Draw, which would set its values on the window's program while the surface
            // pass's program is in use.
            DrawTriangles(batch);
        }
        Rlgl.EnableDepthMask();
        End();
    }

    public void Dispose()
    {
        _program.Dispose();
        if (_array == 0) return;
        Rlgl.UnloadVertexArray(_array);
        Rlgl.UnloadVertexBuffer(_buffer);
    }

    /// <summary>
    /// Shader warm-up. Some drivers compile a program once for pictures whose sides are powers of two, and once for all
    /// others. Without this, the first picture of the second kind would halt the game.
    /// </summary>
    private void Rehearse()
    {
        _rehearsed = true;
        // Three equal corners make a triangle without area, so the draw call runs but no pixel
        // changes.
        var batch = new UiBatch { Vertices = { default, default, default } };
        foreach (var side in new[] { 2, 3 })
        {
            batch.Texture = new Texture(side, side, new byte[side * side * 4]);
            Draw(batch);
        }
    }

    private static void BeginBlending()
    {
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    private static void End()
    {
        Rlgl.DisableVertexArray();
        Rlgl.EnableBackfaceCulling();
    }

    private void Draw(UiBatch batch)
    {
        var material = batch.Material;
        store.Bind(0, batch.Texture ?? material?.Main, repeat: false);
        _program.Set("color", material?.Color ?? Rgba.White);
        _program.Set("off", material?.ColorOf("_Off", _grey) ?? Rgba.White);
        _program.Set("progress", material?.Number("_Progress", 1) ?? 1);
        DrawTriangles(batch);
    }

    private void DrawTriangles(UiBatch batch)
    {
        var vertices = CollectionsMarshal.AsSpan(batch.Vertices);
        if (vertices.IsEmpty) return;
        if (_room < vertices.Length) Grow(vertices.Length);
        Rlgl.EnableVertexArray(_array);
        // The span points into the list's own memory, so nothing may add to the list until the
        // upload is done.
        fixed (UiVertex* data = vertices) Rlgl.UpdateVertexBuffer(_buffer, data, vertices.Length * sizeof(UiVertex), 0);
        Rlgl.DrawVertexArray(0, vertices.Length);
    }

    private void Grow(int vertices)
    {
        if (_array != 0)
        {
            Rlgl.UnloadVertexArray(_array);
            Rlgl.UnloadVertexBuffer(_buffer);
        }
        // Twice the need, so that slowly growing batches don't reallocate each time: 100 vertices
        // give room for 4096, 5000 give 10000. Old contents are dropped, as the caller uploads
        // straight afterwards.
        _room = Math.Max(4096, vertices * 2);
        _array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(_array);
        _buffer = Rlgl.LoadVertexBuffer(null, _room * sizeof(UiVertex), true);
        // Offsets are bytes and must match the field order of UiVertex: two floats at 0, two at 8,
        // four at 16.
        Attribute(0, 2, 0);
        Attribute(1, 2, 8);
        Attribute(2, 4, 16);

        static void Attribute(uint place, int count, int offset)
        {
            Rlgl.SetVertexAttribute(place, count, Rlgl.FLOAT, false, sizeof(UiVertex), offset);
            Rlgl.EnableVertexAttribute(place);
        }
    }
}
