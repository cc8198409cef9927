/*
 * Measure first looks at every side of a cell that has no neighbour and offers the cell the wall
 * found there, either the solid in the next column or the cell's own border. Offer keeps a wall
 * only if it is nearer than the one known, and queues the cell. Spread then works through the
 * queue and offers each cell's wall to the cells around it. Walls are referred to by their index
 * in a list that only grows. In all 2D vectors here Y holds the world's z.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Makes a distance field: how far each floor cell is from the nearest wall. It measures to the wall's true outline, not to the cells that it fills.</summary>
internal sealed class NavWalls
{
    /// <summary>A piece of wall within one column: a box along the axes, or a convex outline.</summary>
    private readonly record struct Wall(Vector2 Min, Vector2 Max, int Start, int Count);

    private readonly NavField _field;
    private readonly NavSolids _solids;
    private readonly NavColumns _columns;
    /// <summary>
    /// Box walls have a Count of 0; other walls own Count points in _outlines from Start on.
    /// </summary>
    private readonly List<Wall> _walls = [];
    private readonly List<Vector2> _outlines = [];
    /// <summary>
    /// Index of the span's wall plus 1; 0 means not cut yet, so cells that share a span cut it
    /// once.
    /// </summary>
    private readonly int[] _wallOfSpan;
    /// <summary>
    /// Means something only for cells that have accepted an offer; Spread reads it for no others.
    /// </summary>
    private readonly int[] _nearest;
    private readonly Queue<int> _changed = new();
    private readonly bool[] _waiting;
    /// <summary>
    /// For a convex outline each of the four cuts adds at most one point, so 40 is enough for up to
    /// 36 points.
    /// </summary>
    private readonly Vector2[] _spare = new Vector2[40];
    private readonly Vector2[] _clipped = new Vector2[40];

    private NavWalls(NavField field, NavSolids solids, NavColumns columns)
    {
        (_field, _solids, _columns) = (field, solids, columns);
        _wallOfSpan = new int[columns.SpanCount];
        _nearest = new int[field.Count];
        _waiting = new bool[field.Count];
    }

    public static void Measure(NavField field, NavSolids solids, NavColumns columns)
    {
        // The starting value is also the limit: walls at this distance or beyond are refused,
        // which ends the spreading there.
        Array.Fill(field.WallDistance, field.Reach);
        var walls = new NavWalls(field, solids, columns);
        for (var cell = 0; cell < field.Count; cell++)
            for (var side = 0; side < 4; side++)
                if (field.Neighbours[cell * 4 + side] < 0) walls.AddBeside(cell, side);
        walls.Spread();
    }

    private void AddBeside(int cell, int side)
    {
        var column = _field.Column[cell];
        var (x, z) = (column % _field.Width + (side == 0 ? -1 : side == 1 ? 1 : 0), column / _field.Width + (side == 2 ? -1 : side == 3 ? 1 : 0));
        var found = false;
        if (x >= 0 && z >= 0 && x < _field.Width && z < _field.Depth)
        {
            var beside = z * _field.Width + x;
            var (from, to) = (_field.Floor[cell] + NavKind.StepHeight, _field.Floor[cell] + _field.Kind.Clearance);
            var index = _columns.IndexOfFirst(beside);
            foreach (ref readonly var span in _columns.At(beside))
            {
                // Only a solid that rises above step height and starts below head height is a wall
                // for a walker on this floor.
                if (span.Top > from && span.Bottom < to)
                {
                    if (_wallOfSpan[index] == 0) _wallOfSpan[index] = Cut(span) + 1;
                    Offer(cell, _wallOfSpan[index] - 1);
                    found = true;
                }
                // Must advance for skipped spans too, as it has to stay in step with the loop.
                index++;
            }
        }
        if (found) return;

        // There is a drop beside the cell: its border counts as the wall.
        var (middle, half) = (new Vector2(_field.MiddleX(cell), _field.MiddleZ(cell)), NavField.CellSize / 2);
        // Sides 0 to 3 give (-1, 0), (1, 0), (0, -1) and (0, 1). The wall becomes a box without
        // thickness along that border, half a cell from the middle.
        var toSide = side < 2 ? new Vector2(side * 2 - 1, 0) : new Vector2(0, side * 2 - 5);
        var along = new Vector2(MathF.Abs(toSide.Y), MathF.Abs(toSide.X));
        _walls.Add(new(middle + (toSide - along) * half, middle + (toSide + along) * half, 0, 0));
        Offer(cell, _walls.Count - 1);
    }

    /// <summary>The outline of a solid within one column.</summary>
    private int Cut(in NavColumns.Span span)
    {
        var solid = _solids.All[span.Solid];
        var min = new Vector2(_field.OriginX + span.Column % _field.Width * NavField.CellSize, _field.OriginZ + span.Column / _field.Width * NavField.CellSize);
        var max = min + new Vector2(NavField.CellSize);
        var outline = CollectionsMarshal.AsSpan(_solids.Outlines).Slice(solid.Outline, solid.OutlineCount);
        // The four cuts take turns with the two buffers, since Clip can't write to the array it
        // reads. The last result lies in _clipped.
        var count = Clip(outline, _spare, 0, min.X, 1);
        count = Clip(_spare.AsSpan(0, count), _clipped, 0, max.X, -1);
        count = Clip(_clipped.AsSpan(0, count), _spare, 1, min.Y, 1);
        count = Clip(_spare.AsSpan(0, count), _clipped, 1, max.Y, -1);
        // With nothing left to measure to, the column's whole square stands in for the solid.
        if (count == 0)
        {
            _walls.Add(new(min, max, 0, 0));
            return _walls.Count - 1;
        }
        var (low, high) = (_clipped[0], _clipped[0]);
        var alongAxes = true;
        for (var i = 0; i < count; i++)
        {
            (low, high) = (Vector2.Min(low, _clipped[i]), Vector2.Max(high, _clipped[i]));
            var edge = Vector2.Abs(_clipped[(i + 1) % count] - _clipped[i]);
            // If every edge runs along an axis, the bounding box is the outline itself, and the
            // cheaper box distance will do.
            alongAxes &= MathF.Min(edge.X, edge.Y) < 1e-4f;
        }
        _walls.Add(new(low, high, _outlines.Count, alongAxes ? 0 : count));
        if (!alongAxes) _outlines.AddRange(_clipped.AsSpan(0, count));
        return _walls.Count - 1;
    }

    /// <summary>
    /// Keeps the part of a convex outline on one side of a line: side 1 keeps values from "at"
    /// upwards, -1 those up to it. Returns the number of points written.
    /// </summary>
    private static int Clip(ReadOnlySpan<Vector2> shape, Vector2[] result, int axis, float at, float side)
    {
        if (shape.Length == 0) return 0;
        var count = 0;
        var a = shape[^1];
        var before = (a[axis] - at) * side;
        foreach (var b in shape)
        {
            var after = (b[axis] - at) * side;
            // An edge from 1 to 3 cut at 2 has before -1 and after 1, so the new point lies at -1
            // / -2 = 0.5 of the way. The signs differ, so the divisor is never 0.
            if (before < 0 != after < 0) result[count++] = a + (b - a) * (before / (before - after));
            if (after >= 0) result[count++] = b;
            (a, before) = (b, after);
        }
        return count;
    }

    /// <summary>Passes on each cell's nearest wall to the cells around it, until no cell finds a nearer one.</summary>
    private void Spread()
    {
        while (_changed.TryDequeue(out var cell))
        {
            // Cleared before the offers, so that the cell can be queued again if it finds a nearer
            // wall later.
            _waiting[cell] = false;
            var wall = _nearest[cell];
            for (var side = 0; side < 4; side++)
            {
                var next = _field.Neighbours[cell * 4 + side];
                if (next < 0) continue;
                Offer(next, wall);
                // Sides 0, 1, 2, 3 turn to 2, 3, 1, 0, which reaches each of the four diagonals
                // once.
                var diagonal = _field.Neighbours[next * 4 + (side < 2 ? 2 + side : 3 - side)];
                if (diagonal >= 0) Offer(diagonal, wall);
            }
        }
    }

    private void Offer(int cell, int wall)
    {
        var distance = Distance(_walls[wall], new(_field.MiddleX(cell), _field.MiddleZ(cell)));
        // The small margin keeps rounding differences between equally near walls from queueing
        // cells again.
        if (distance >= _field.WallDistance[cell] - 1e-5f) return;
        _field.WallDistance[cell] = distance;
        _nearest[cell] = wall;
        // A cell already in the queue will pass on the newer wall when its turn comes.
        if (_waiting[cell]) return;
        _waiting[cell] = true;
        _changed.Enqueue(cell);
    }

    private float Distance(in Wall wall, Vector2 point)
    {
        var toBox = Vector2.Max(Vector2.Max(wall.Min - point, point - wall.Max), Vector2.Zero);
        if (wall.Count == 0) return toBox.Length();
        var best = float.MaxValue;
        var outline = CollectionsMarshal.AsSpan(_outlines).Slice(wall.Start, wall.Count);
        var a = outline[^1];
        foreach (var b in outline)
        {
            var edge = b - a;
            // The lower limit avoids dividing by zero when two points coincide; t is then 0 and
            // the distance is that to the point.
            var t = Math.Clamp(Vector2.Dot(point - a, edge) / MathF.Max(edge.LengthSquared(), 1e-12f), 0, 1);
            best = MathF.Min(best, Vector2.DistanceSquared(point, a + edge * t));
            a = b;
        }
        return MathF.Sqrt(best);
    }
}
