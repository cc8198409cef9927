using System.Diagnostics;
using Raylib_cs;

namespace Engine;

/// <summary>Copies of meshes and pictures in the graphics card's memory. A copy is freed when nothing uses the original any more.</summary>
/// <param name="frugal">A processor stands in for the graphics card.</param>
internal sealed class GpuStore(bool frugal) : IDisposable
{
    private const int CheckedEachFrame = 4;

    // Each decoded picture takes up memory until the graphics card has it, so only a few are decoded ahead.
    private static readonly int _decodedAtOnce = Math.Max(2, Environment.ProcessorCount / 2);

    // Triangles that are culled together. A graphics card draws triangles faster than the game can find out which are out of
    // sight, so there the whole mesh is one cluster.
    private readonly int _cluster = frugal ? 256 : int.MaxValue;
    private readonly List<(WeakReference Original, IDisposable Copy)> _held = [];
    private readonly Queue<Texture> _expected = [];
    private readonly Queue<Mesh> _expectedMeshes = [];
    private int _next;

    public GpuMesh Mesh(Mesh mesh)
    {
        if (mesh.Uploaded is GpuMesh copy) return copy;
        copy = Hold(mesh, new GpuMesh((mesh.Uploaded as Task<MeshLayout>)?.Result ?? new MeshLayout(mesh, _cluster)));
        mesh.Uploaded = copy;
        return copy;
    }

    /// <summary>The mesh that is drawn as the outline. Null while another thread still makes it: for large things that takes several frames.</summary>
    public GpuMesh? Outline(Mesh mesh)
    {
        if (EngineHost.Current is not { Live: true }) return Mesh(mesh.Rounded);
        mesh.Rounding ??= Task.Run(() =>
        {
            var rounded = mesh.Rounded;
            rounded.Uploaded ??= Task.FromResult(new MeshLayout(rounded, _cluster));
            return rounded;
        });
        return mesh.Rounding.IsCompleted ? Mesh(mesh.Rounding.Result) : null;
    }

    /// <summary>Puts a picture into a slot of the current program; null gives plain white.</summary>
    public void Bind(int slot, Texture? texture, bool repeat)
    {
        Rlgl.ActiveTextureSlot(slot);
        if (texture?.Live is { Uploaded: not null } live) texture = live;
        if (texture == null) Rlgl.EnableTexture(Rlgl.GetTextureIdDefault());
        // A camera's picture is black until the camera has drawn into it.
        else if (texture is RenderTexture) Rlgl.EnableTexture((texture.Uploaded as GpuTarget)?.Color ?? 0);
        else
        {
            if (texture.Uploaded is not GpuTexture copy) texture.Uploaded = copy = Hold(texture, new GpuTexture(texture, frugal));
            copy.Use(texture, repeat);
        }
    }

    public GpuTarget Target(RenderTexture texture)
    {
        if (texture.Uploaded is not GpuTarget copy)
            texture.Uploaded = copy = Hold(texture, new GpuTarget(texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, false));
        return copy;
    }

    /// <summary>Loads what a renderer needs over the next frames. Otherwise the game would halt when the player first turns to it.</summary>
    public void Expect(Renderer renderer)
    {
        if (renderer.Mesh is { Uploaded: null } mesh)
        {
            mesh.Uploaded = Task.Run(() => new MeshLayout(mesh, _cluster));
            _expectedMeshes.Enqueue(mesh);
        }
        if (renderer.LightmapIndex >= 0 && renderer.LightmapIndex < Lighting.Lightmaps.Count) Expect(Lighting.Lightmaps[renderer.LightmapIndex].Color);
        foreach (var material in renderer.Materials)
        {
            Expect(material.Main);
            Expect(material.Normal);
        }
    }

    /// <summary>
    /// Begins to decode all pictures in view that aren't loaded yet, each on a thread of its own. Drawing needs them at once and
    /// would otherwise decode one after the other.
    /// </summary>
    public static void Hurry(CameraView view)
    {
        foreach (var item in view.Items)
        {
            foreach (var material in item.Materials)
            {
                Begin(material.Main);
                Begin(material.Normal);
            }
        }

        static void Begin(Texture? texture)
        {
            if (texture is { Uploaded: null } and not RenderTexture) texture.Expect();
        }
    }

    /// <summary>Whether a large picture of the interface is still being decoded. The game doesn't wait for it: the picture appears some frames later.</summary>
    public static bool IsComing(Texture? texture)
    {
        if (texture is not { Uploaded: null, Slow: true } || EngineHost.Current is not { Live: true }) return false;
        texture.Expect();
        return !texture.Ready;
    }

    /// <summary>Whether all that was expected is loaded.</summary>
    public bool Settled => _expected.Count == 0 && _expectedMeshes.Count == 0;

    /// <summary>Bytes of decoded pictures that became garbage once the graphics card had them.</summary>
    public long Discarded { get; set; }

    /// <summary>Uploads expected meshes and pictures that other threads have made ready, until the given time is over.</summary>
    public void LoadExpected(double milliseconds)
    {
        var start = Stopwatch.GetTimestamp();
        while (_expectedMeshes.TryPeek(out var mesh) && mesh.Uploaded is not Task { IsCompleted: false } && HasTime())
            Mesh(_expectedMeshes.Dequeue());
        DecodeNext();
        while (_expected.TryPeek(out var texture) && texture.Ready && HasTime())
        {
            _expected.Dequeue();
            Discarded += texture.Droppable;
            Bind(0, texture, repeat: true);
            DecodeNext();
        }

        bool HasTime() => Stopwatch.GetElapsedTime(start).TotalMilliseconds < milliseconds;
    }

    /// <summary>Frees copies whose original is gone. To save time it looks at a few copies in each frame.</summary>
    public void Sweep()
    {
        for (var i = 0; i < CheckedEachFrame && _held.Count > 0; i++)
        {
            if (_next >= _held.Count) _next = 0;
            var (original, copy) = _held[_next];
            var released = original.Target is RenderTexture { Released: true };
            if (original.IsAlive && !released)
            {
                _next++;
                continue;
            }
            if (original.Target is Texture texture) texture.Uploaded = null;
            copy.Dispose();
            _held[_next] = _held[^1];
            _held.RemoveAt(_held.Count - 1);
        }
    }

    public void Dispose()
    {
        foreach (var (original, copy) in _held)
        {
            if (original.Target is Texture texture) texture.Uploaded = null;
            if (original.Target is Mesh mesh) mesh.Uploaded = null;
            copy.Dispose();
        }
        _held.Clear();
    }

    private void Expect(Texture? texture)
    {
        if (texture is null or RenderTexture or { Uploaded: not null } || _expected.Contains(texture)) return;
        _expected.Enqueue(texture);
    }

    private void DecodeNext()
    {
        var next = 0;
        foreach (var texture in _expected)
        {
            if (next++ == _decodedAtOnce) return;
            if (texture.Uploaded == null) texture.Expect();
        }
    }

    private T Hold<T>(object original, T copy) where T : IDisposable
    {
        _held.Add((new WeakReference(original), copy));
        return copy;
    }
}
