/*
 * Cuts solids into a grid of upright columns and tells for each column which heights are filled.
 * The constructor does the work: it sizes the grid from the outlines, Fill sends each solid to the
 * method for its kind, and Sort groups the spans by column. Until then the spans gather in _found,
 * and the filling methods share the buffers _row, _cell, _spare and _block, so they can't run side
 * by side. Afterwards At, IndexOfFirst and SpanCount only read the sorted arrays.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Solid shapes cut into upright columns, a heightfield: each column knows the heights that are filled, from below.</summary>
internal sealed class NavColumns
{
    /// <summary>
    /// Column is z * Width + x, and Solid is an index into NavSolids.All. Flat tells whether the
    /// surface at Top is at most about 45 degrees steep.
    /// </summary>
    public record struct Span(int Column, float Bottom, float Top, int Solid, bool Flat);

    // A shape that only touches a column from the side doesn't fill it.
    private const float Touch = 0.001f;

    // Of 45 degrees.
    private const float MaxSlopeCosine = 0.7070f;
    private const int MaxWidth = 8000;

    private readonly NavSolids _solids;
    private readonly List<Span> _found = [];
    private readonly int[] _first;
    private readonly Span[] _spans;
    /// <summary>
    /// Clipping a triangle at one plane adds at most one corner, so the four borders of a column
    /// leave at most 3 + 4 = 7.
    /// </summary>
    private readonly Vector3[] _row = new Vector3[12];
    private readonly Vector3[] _cell = new Vector3[12];
    private readonly Vector3[] _spare = new Vector3[12];
    private Span[] _block = [];

    public NavColumns(NavSolids solids)
    {
        _solids = solids;
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var p in CollectionsMarshal.AsSpan(solids.Outlines)) (min, max) = (Vector2.Min(min, p), Vector2.Max(max, p));
        if (solids.All.Count == 0) (min, max) = (Vector2.Zero, Vector2.Zero);
        // The grid starts one column before the lowest point, and the + 2 below leaves room behind
        // the highest: x from 0 to 1 gives an origin of -0.1 and a width of 1.1 / 0.1 + 2 = 13.
        // Upright faces can reach just over a border, and the filling methods don't check their
        // indexes.
        OriginX = (MathF.Floor(min.X / NavField.CellSize) - 1) * NavField.CellSize;
        OriginZ = (MathF.Floor(min.Y / NavField.CellSize) - 1) * NavField.CellSize;
        var (width, depth) = ((max.X - OriginX) / NavField.CellSize + 2, (max.Y - OriginZ) / NavField.CellSize + 2);
        // Written as a negation so that a NaN size, for which both comparisons are false, throws
        // as well.
        if (!(width < MaxWidth && depth < MaxWidth))
            throw new InvalidOperationException($"The level is too wide for navigation: from {min} to {max}");
        (Width, Depth) = ((int)width, (int)depth);

        for (var i = 0; i < solids.All.Count; i++) Fill(i, solids.All[i]);
        (_first, _spans) = Sort();
    }

    public float OriginX { get; }
    public float OriginZ { get; }
    public int Width { get; }
    public int Depth { get; }

    public ReadOnlySpan<Span> At(int column) => _spans.AsSpan(_first[column], _first[column + 1] - _first[column]);

    public int IndexOfFirst(int column) => _first[column];

    public int SpanCount => _spans.Length;

    private void Fill(int index, NavSolids.Solid solid)
    {
        switch (solid.Kind)
        {
            case NavSolids.Kind.Upright: FillUpright(index, solid); break;
            case NavSolids.Kind.Convex: FillConvex(index, solid); break;
            default: FillFace(index, solid.Corner); break;
        }
    }

    private void FillUpright(int index, NavSolids.Solid solid)
    {
        var outline = CollectionsMarshal.AsSpan(_solids.Outlines).Slice(solid.Outline, solid.OutlineCount);
        var (low, high) = (float.MaxValue, float.MinValue);
        foreach (var p in outline) (low, high) = (MathF.Min(low, p.Y), MathF.Max(high, p.Y));
        // Both ends move inwards by Touch, or a shape that ends on a border would fill the next
        // row too. With the origin at 0, a shape from 0.2 to 0.3 gives 0.201 and 0.299, so only
        // row 2.
        var (z0, z1) = (Cell(low + Touch - OriginZ), Cell(high - Touch - OriginZ));
        for (var z = z0; z <= z1; z++)
        {
            var (left, right) = Extent(outline, OriginZ + z * NavField.CellSize + Touch, OriginZ + (z + 1) * NavField.CellSize - Touch);
            var (x0, x1) = (Cell(left + Touch - OriginX), Cell(right - Touch - OriginX));
            for (var x = x0; x <= x1; x++) _found.Add(new(z * Width + x, solid.Bottom, solid.Top, index, true));
        }
    }

    /// <summary>How far the outline reaches in x between two values of z.</summary>
    private static (float Left, float Right) Extent(ReadOnlySpan<Vector2> outline, float from, float to)
    {
        var (left, right) = (float.MaxValue, float.MinValue);
        var a = outline[^1];
        foreach (var b in outline)
        {
            if (b.Y >= from && b.Y <= to) (left, right) = (MathF.Min(left, b.X), MathF.Max(right, b.X));
            Cross(from);
            Cross(to);
            a = b;

            void Cross(float z)
            {
                // An edge with both ends on the same side of z doesn't cross it. This also skips
                // edges that run along z, which would divide by zero below.
                if (a.Y < z == b.Y < z) return;
                var x = a.X + (b.X - a.X) * (z - a.Y) / (b.Y - a.Y);
                (left, right) = (MathF.Min(left, x), MathF.Max(right, x));
            }
        }
        return (left, right);
    }

    /// <summary>
    /// Lets FillFace cut each triangle, then merges the spans of each column into one, from the
    /// lowest bottom to the highest top, so that the inside is filled and not just the skin. The
    /// merged spans then replace the single ones in _found.
    /// </summary>
    private void FillConvex(int index, NavSolids.Solid solid)
    {
        var outline = CollectionsMarshal.AsSpan(_solids.Outlines).Slice(solid.Outline, solid.OutlineCount);
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var p in outline) (min, max) = (Vector2.Min(min, p), Vector2.Max(max, p));
        // Widened by Touch because FillFace reaches that far out for upright faces; their columns
        // must have a place in the block.
        var (x0, z0) = (Cell(min.X - OriginX - Touch), Cell(min.Y - OriginZ - Touch));
        var width = Cell(max.X - OriginX + Touch) - x0 + 1;
        var size = width * (Cell(max.Y - OriginZ + Touch) - z0 + 1);
        if (_block.Length < size) _block = new Span[size];
        _block.AsSpan(0, size).Fill(new(-1, float.MaxValue, float.MinValue, index, false));
        var start = _found.Count;
        for (var i = 0; i < solid.CornerCount; i += 3) FillFace(index, solid.Corner + i);
        foreach (var face in CollectionsMarshal.AsSpan(_found)[start..])
        {
            ref var whole = ref _block[(face.Column / Width - z0) * width + face.Column % Width - x0];
            // The highest face decides whether the top is flat, and within Touch a flat face wins.
            // Where the side and the lid of a box both end at 1.0, the column is flat in whichever
            // order they come.
            var flat = face.Top > whole.Top + Touch || (face.Top > whole.Top - Touch && face.Flat) ? face.Flat : whole.Flat;
            whole = new(face.Column, MathF.Min(whole.Bottom, face.Bottom), MathF.Max(whole.Top, face.Top), index, flat);
        }
        _found.RemoveRange(start, _found.Count - start);
        foreach (var span in _block.AsSpan(0, size))
            if (span.Column >= 0) _found.Add(span);
    }

    private void FillFace(int index, int corner)
    {
        var face = CollectionsMarshal.AsSpan(_solids.Corners).Slice(corner, 3);
        var normal = Vector3.Cross(face[1] - face[0], face[2] - face[0]);
        var length = normal.Length();
        if (length < 1e-12f) return;
        normal /= length;
        var flat = MathF.Abs(normal.Y) >= MaxSlopeCosine;
        // An upright face exactly between two columns belongs to both, or a wall would be lost.
        var touch = MathF.Abs(normal.Y) < 0.01f ? -Touch : Touch;
        var (low, high) = (MathF.Min(face[0].Z, MathF.Min(face[1].Z, face[2].Z)), MathF.Max(face[0].Z, MathF.Max(face[1].Z, face[2].Z)));
        for (var z = Cell(low + touch - OriginZ); z <= Cell(high - touch - OriginZ); z++)
        {
            var from = OriginZ + z * NavField.CellSize;
            var count = Clip(face, _spare, 2, from + touch, 1);
            count = Clip(_spare.AsSpan(0, count), _row, 2, from + NavField.CellSize - touch, -1);
            if (count == 0) continue;
            var (left, right) = (float.MaxValue, float.MinValue);
            foreach (var p in _row.AsSpan(0, count)) (left, right) = (MathF.Min(left, p.X), MathF.Max(right, p.X));
            for (var x = Cell(left + touch - OriginX); x <= Cell(right - touch - OriginX); x++)
            {
                var start = OriginX + x * NavField.CellSize;
                var inside = Clip(_row.AsSpan(0, count), _spare, 0, start + touch, 1);
                inside = Clip(_spare.AsSpan(0, inside), _cell, 0, start + NavField.CellSize - touch, -1);
                if (inside == 0) continue;
                var (bottom, top) = (float.MaxValue, float.MinValue);
                foreach (var p in _cell.AsSpan(0, inside)) (bottom, top) = (MathF.Min(bottom, p.Y), MathF.Max(top, p.Y));
                if (flat)
                {
                    // On a slope the middle of the column counts, not its highest corner.
                    var (dx, dz) = (start + NavField.CellSize / 2 - face[0].X, from + NavField.CellSize / 2 - face[0].Z);
                    // Solves the face's plane for the height at the middle: a slope from 1.0 to
                    // 1.1 across the column gives 1.05. The clamp matters where the face covers
                    // only part of the column and the middle lies beside it.
                    top = Math.Clamp(face[0].Y - (normal.X * dx + normal.Z * dz) / normal.Y, bottom, top);
                }
                _found.Add(new(z * Width + x, bottom, top, index, flat));
            }
        }
    }

    /// <summary>Keeps the part of a flat shape on one side of a plane across an axis.</summary>
    private static int Clip(ReadOnlySpan<Vector3> shape, Vector3[] result, int axis, float at, float side)
    {
        // Side 1 keeps what lies at or above the value on the axis, -1 what lies at or below it.
        // The result must be another array than the shape, which is still being read.
        if (shape.Length == 0) return 0;
        var count = 0;
        var a = shape[^1];
        var before = (a[axis] - at) * side;
        foreach (var b in shape)
        {
            var after = (b[axis] - at) * side;
            // The signs differ here, so the divisor isn't zero. From -0.02 to 0.06, the cut is at
            // -0.02 / -0.08 = 0.25 of the edge.
            if (before < 0 != after < 0) result[count++] = a + (b - a) * (before / (before - after));
            if (after >= 0) result[count++] = b;
            (a, before) = (b, after);
        }
        return count;
    }

    /// <summary>
    /// A counting sort: the spans of column c are counted at c + 1, and the running sum turns the
    /// counts into the index where each column starts. The extra last entry closes the last column.
    /// Within a column, spans are inserted by Bottom, which callers rely on to walk upwards.
    /// </summary>
    private (int[] First, Span[] Spans) Sort()
    {
        var first = new int[Width * Depth + 1];
        var found = CollectionsMarshal.AsSpan(_found);
        foreach (ref readonly var span in found) first[span.Column + 1]++;
        for (var i = 1; i < first.Length; i++) first[i] += first[i - 1];
        var spans = new Span[found.Length];
        var count = new int[Width * Depth];
        foreach (ref readonly var span in found)
        {
            var start = first[span.Column];
            var place = start + count[span.Column]++;
            for (; place > start && spans[place - 1].Bottom > span.Bottom; place--) spans[place] = spans[place - 1];
            spans[place] = span;
        }
        return (first, spans);
    }

    private static int Cell(float local) => (int)MathF.Floor(local / NavField.CellSize);
}
