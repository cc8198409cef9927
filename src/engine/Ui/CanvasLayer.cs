using System.Drawing;

namespace Engine;

/// <summary>The graphics that are sorted together with one canvas. Their triangles are kept until something changes.</summary>
internal sealed class CanvasLayer(Canvas canvas)
{
    // Most pixels per unit for letters on a canvas in the scene, however near the camera is.
    private const float FinestInScene = 1;

    private readonly List<Entry> _entries = [];
    private readonly List<UiBatch> _batches = [];
    private int _used;
    private int _glyphGeneration;
    private float _sceneFineness = FinestInScene;
    private bool _stale = true;

    public Canvas Canvas => canvas;
    public int Order { get; set; }
    public int Sequence { get; set; }

    private bool InWorld => canvas.Root.Mode == CanvasMode.World;

    public void Clear()
    {
        _entries.Clear();
        _stale = true;
    }

    public void Add(Graphic graphic, ClipArea? clip, Canvas owner) => _entries.Add(new Entry
    {
        Graphic = graphic,
        Rect = graphic.Rectangle!,
        Clip = clip,
        TakesHits = owner.Root.Mode != CanvasMode.World && owner.Object.Get<UiRaycaster>() is { Running: true },
    });

    public void Hit(Vector2 pixel, List<UiHit> hits)
    {
        for (var i = _entries.Count - 1; i >= 0; i--)
        {
            var entry = _entries[i];
            if (!entry.TakesHits || !entry.Graphic.TakesHits || !entry.Graphic.Alive) continue;
            if (CanvasTree.Covers(entry.Rect, pixel, entry.Graphic.HitScale) && (entry.Clip is not { } clip || clip.Contains(pixel)))
                hits.Add(new UiHit(entry.Graphic.Object, entry.Graphic));
        }
    }

    public void Draw(List<UiBatch> picture)
    {
        var refined = InWorld && Refine();
        if (refined || Changed()) Bake();
        for (var i = 0; i < _used; i++)
        {
            var batch = _batches[i];
            if (InWorld)
            {
                batch.World = canvas.Transform.Matrix;
                batch.Layer = canvas.Object.Layer;
            }
            picture.Add(batch);
        }
    }

    /// <summary>
    /// Letters in the scene are made in about the size in which the window shows them: larger ones would flicker, smaller
    /// ones are blurred.
    /// </summary>
    private bool Refine()
    {
        if (Camera.Current is not { } eye || FrameView.Next is not { } view) return false;
        var place = canvas.Transform.Matrix;
        var distance = MathF.Max(0.1f, Vector3.Distance(eye.Transform.Position, place.Translation));
        var unit = new Vector3(place.M11, place.M12, place.M13).Length();
        var shown = MathF.Min(FinestInScene, Display.Height * view.Fineness * unit / (2 * eye.View().Slope.Y * distance));
        // The steps overlap, so that the letters don't flicker between two sizes.
        if (shown <= _sceneFineness && shown > _sceneFineness * 0.6f) return false;
        _sceneFineness = MathF.Pow(2, MathF.Ceiling(MathF.Log2(shown) * 2) / 2);
        return true;
    }

    private bool Changed()
    {
        if (_stale || _glyphGeneration != GlyphAtlas.Generation) return true;
        foreach (var entry in _entries)
        {
            if (entry.Version != entry.Graphic.Version || entry.Moves != entry.Rect.MoveCount) return true;
            if (entry.Clip is { } clip && clip.Pixels != entry.Area) return true;
        }
        return false;
    }

    private void Bake()
    {
        _stale = false;
        _glyphGeneration = GlyphAtlas.Generation;
        _used = 0;
        UiBatch? batch = null;
        for (var i = 0; i < _entries.Count; i++)
        {
            var entry = _entries[i];
            var graphic = entry.Graphic;
            entry.Area = entry.Clip?.Pixels;
            var placed = Place(entry.Rect, graphic.OnWholePixels, out var pixelsPerUnit);
            var mesh = graphic.Mesh(pixelsPerUnit);
            (entry.Version, entry.Moves) = (graphic.Version, entry.Rect.MoveCount);
            _entries[i] = entry;
            if (entry.Area is { Width: <= 0 } or { Height: <= 0 }) continue;

            var start = 0;
            foreach (var (picture, end) in mesh.Parts)
            {
                // Plain surfaces use a white spot in the texture of the letters, so that both are drawn together.
                var texture = picture ?? (GlyphAtlas.Holds(batch?.Texture) ? batch!.Texture : GlyphAtlas.Page);
                if (batch == null || !ReferenceEquals(batch.Texture, texture) || !ReferenceEquals(batch.Material, graphic.Material) || batch.Clip != entry.Area)
                    batch = Open(texture, graphic.Material, entry.Area);
                foreach (var vertex in mesh.Vertices[start..end])
                    batch.Vertices.Add(new UiVertex(Vector2.Transform(vertex.Position, placed), picture == null ? GlyphAtlas.White : vertex.Uv, vertex.Color));
                start = end;
            }
        }
    }

    private UiBatch Open(Texture? texture, Material? material, RectangleF? clip)
    {
        if (_used == _batches.Count) _batches.Add(new UiBatch());
        var batch = _batches[_used++];
        batch.Vertices.Clear();
        (batch.Texture, batch.Material, batch.Clip, batch.World) = (texture, material, clip, null);
        return batch;
    }

    /// <summary>Converts a graphic's own units to window pixels, or to the units of a canvas in the scene.</summary>
    private Matrix3x2 Place(RectTransform rect, bool onWholePixels, out float pixelsPerUnit)
    {
        var origin = ToCanvas(rect, Vector3.Zero);
        var right = ToCanvas(rect, Vector3.UnitX) - origin;
        var up = ToCanvas(rect, Vector3.UnitY) - origin;
        if (InWorld)
        {
            pixelsPerUnit = _sceneFineness;
        }
        else
        {
            var scale = canvas.ScaleFactor;
            var atRest = MathF.Abs(right.X - scale) < 1e-3f && MathF.Abs(up.Y - scale) < 1e-3f && right.Y == 0;
            // While a graphic is rotated or scaled, letters of a similar size will do: making new ones for each frame would be slow.
            pixelsPerUnit = atRest ? scale : scale * MathF.Pow(2, MathF.Ceiling(MathF.Log2(MathF.Max(0.1f, right.Length() / scale)) * 2 - 0.01f) / 2);
            if (atRest && onWholePixels) origin = new Vector2(MathF.Round(origin.X), MathF.Round(origin.Y));
        }
        return new Matrix3x2(right.X, right.Y, up.X, up.Y, origin.X, origin.Y);
    }

    private Vector2 ToCanvas(RectTransform rect, Vector3 local)
    {
        var at = rect.ToWorld(local);
        if (InWorld) at = canvas.Transform.ToLocal(at);
        return new Vector2(at.X, at.Y);
    }

    private struct Entry
    {
        public Graphic Graphic;
        public RectTransform Rect;
        public ClipArea? Clip;
        public bool TakesHits;
        public int Version, Moves;
        public RectangleF? Area;
    }
}
