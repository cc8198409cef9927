/*
 * Gathers boxes, capsules, convex bodies and triangle meshes as a flat list of solids for building
 * a mesh. Each Add method appends to All and to the shared lists Outlines and Corners, and the
 * solid remembers where its own range starts. Those starts must be read before the points are
 * appended, and entries must not be moved or removed later, or the ranges of other solids would
 * point at the wrong data. Boxes that stand upright need only an outline and two heights; tilted
 * boxes and capsules go through AddConvex, which derives the outline with AddHull.
 */
namespace Engine;

/// <summary>The solid shapes that a mesh is built from, in world metres.</summary>
internal sealed class NavSolids
{
    public enum Kind : byte
    {
        /// <summary>The same outline from bottom to top.</summary>
        Upright,

        /// <summary>Closed and convex: fills everything between its lowest and highest face.</summary>
        Convex,

        /// <summary>A single triangle.</summary>
        Face,
    }

    /// <summary>Outline and triangles are ranges of <see cref="Outlines"/> and <see cref="Corners"/>.</summary>
    public readonly record struct Solid(Kind Kind, byte Area, float Bottom, float Top,
        int Outline, int OutlineCount, int Corner, int CornerCount);

    // A thinner box could be lost between two cells.
    private const float MinThickness = 0.01f;

    /// <summary>
    /// Two triangles for each side, in the order -z, +z, -y, +y, -x, +x. In a corner's number, bit
    /// 0 stands for +x, bit 1 for +y and bit 2 for +z. The cross product of a triangle's first two
    /// edges points into the box, as it does for the triangles of AddCapsule; keep that when
    /// changing either.
    /// </summary>
    private static readonly int[] _boxFaces =
    [
        0, 1, 3, 0, 3, 2, 4, 6, 7, 4, 7, 5, 0, 4, 5, 0, 5, 1,
        2, 3, 7, 2, 7, 6, 0, 2, 6, 0, 6, 4, 1, 5, 7, 1, 7, 3,
    ];

    public List<Solid> All { get; } = [];
    public List<Vector2> Outlines { get; } = [];
    public List<Vector3> Corners { get; } = [];

    public void AddBox(Vector3 center, Vector3 size, Quaternion rotation, byte area = 0)
    {
        // The absolute value lets a mirrored scale, which makes sizes negative, still give a
        // proper box.
        var half = Vector3.Max(Vector3.Abs(size), new Vector3(MinThickness)) / 2;
        var up = Vector3.Transform(Vector3.UnitY, rotation);
        // True when the box leans by more than about a quarter of a degree. A box that is only
        // turned about the vertical, or upside down, stays upright.
        if (MathF.Abs(up.Y) < 0.99999f)
        {
            Span<Vector3> points = stackalloc Vector3[8];
            for (var i = 0; i < 8; i++)
            {
                // Reads the sides from the bits of i, to match the face table: 5 gives (1, -1, 1).
                var corner = new Vector3((i & 1) * 2 - 1, (i & 2) - 1, (i & 4) / 2 - 1) * half;
                points[i] = center + Vector3.Transform(corner, rotation);
            }
            AddConvex(points, _boxFaces, area);
            return;
        }
        var x = Flat(Vector3.Transform(Vector3.UnitX, rotation)) * half.X;
        var z = Flat(Vector3.Transform(Vector3.UnitZ, rotation)) * half.Z;
        var middle = Flat(center);
        var outline = Outlines.Count;
        // The corners must go round the box, so that each one and the next form an edge.
        Outlines.AddRange([middle - x - z, middle + x - z, middle + x + z, middle - x + z]);
        All.Add(new(Kind.Upright, area, center.Y - half.Y, center.Y + half.Y, outline, 4, 0, 0));
    }

    /// <param name="straight">Length of the straight part between the two round ends; 0 makes a ball.</param>
    public void AddCapsule(Vector3 center, float radius, float straight, Quaternion rotation, byte area = 0)
    {
        const int around = 12, half = 4, rings = 2 * half;
        var points = new Vector3[around * rings];
        var triangles = new List<int>();
        for (var ring = 0; ring < rings; ring++)
        {
            // Rings 0 to 3 form the lower half and 4 to 7 the upper one, so fromMiddle runs from
            // -3 to 0 and then from 0 to 3. Both middle rings have the full width, and the
            // straight part lies between them.
            var (up, fromMiddle) = ring < half ? (-1, ring - half + 1) : (1, ring - half);
            // Steps of 30 degrees from pole to pole: ring 1 is at -60 degrees, with height -0.87
            // and width 0.5. The end rings shrink to a point, so some of their triangles have no
            // area.
            var (height, width) = MathF.SinCos(MathF.PI / 2 * fromMiddle / (half - 1));
            for (var i = 0; i < around; i++)
            {
                var (x, z) = MathF.SinCos(MathF.Tau * i / around);
                points[ring * around + i] = center + Vector3.Transform(new(x * width * radius, height * radius + up * straight / 2, z * width * radius), rotation);
                if (ring == 0) continue;
                // The remainder closes the ring: for ring 1 and i = 11, a is 23 and b is 12, above
                // points 11 and 0.
                var (a, b) = (ring * around + i, ring * around + (i + 1) % around);
                triangles.AddRange([a, b, b - around, a, b - around, a - around]);
            }
        }
        AddConvex(points, triangles.ToArray(), area);
    }

    /// <summary>
    /// The points must be convex already and not empty: only the outline is computed, while the
    /// triangles are taken as given, three corners each.
    /// </summary>
    public void AddConvex(ReadOnlySpan<Vector3> points, ReadOnlySpan<int> triangles, byte area = 0)
    {
        var (corner, outline) = (Corners.Count, Outlines.Count);
        foreach (var i in triangles) Corners.Add(points[i]);
        AddHull(points);
        var (bottom, top) = Range(points);
        All.Add(new(Kind.Convex, area, bottom, top, outline, Outlines.Count - outline, corner, triangles.Length));
    }

    public void AddMesh(ReadOnlySpan<Vector3> points, ReadOnlySpan<int> triangles, byte area = 0)
    {
        // Indices left over after the last full triangle are ignored.
        for (var i = 0; i + 2 < triangles.Length; i += 3)
        {
            ReadOnlySpan<Vector3> face = [points[triangles[i]], points[triangles[i + 1]], points[triangles[i + 2]]];
            var (bottom, top) = Range(face);
            All.Add(new(Kind.Face, area, bottom, top, Outlines.Count, 3, Corners.Count, 3));
            foreach (var p in face)
            {
                Corners.Add(p);
                Outlines.Add(Flat(p));
            }
        }
    }

    public static Vector2 Flat(Vector3 v) => new(v.X, v.Z);

    private static (float Bottom, float Top) Range(ReadOnlySpan<Vector3> points)
    {
        var (bottom, top) = (float.MaxValue, float.MinValue);
        foreach (var p in points) (bottom, top) = (MathF.Min(bottom, p.Y), MathF.Max(top, p.Y));
        return (bottom, top);
    }

    /// <summary>Adds the convex outline of the points as seen from above.</summary>
    private void AddHull(ReadOnlySpan<Vector3> points)
    {
        var sorted = new List<Vector2>();
        foreach (var p in points) sorted.Add(Flat(p));
        sorted.Sort((a, b) => a.X != b.X ? a.X.CompareTo(b.X) : a.Y.CompareTo(b.Y));
        var hull = new List<Vector2>();
        // Builds the hull in two passes over the points sorted by x, then z: one along the low z
        // side, and one back along the other. A point is dropped when the line does not turn left
        // there, which also removes duplicates and points on a straight edge. A unit square gives
        // (0,0), (1,0), (1,1), (0,1).
        for (var side = 0; side < 2; side++)
        {
            var start = hull.Count;
            foreach (var p in sorted)
            {
                while (hull.Count >= start + 2 && Turn(hull[^2], hull[^1], p) <= 1e-9f) hull.RemoveAt(hull.Count - 1);
                hull.Add(p);
            }
            // The last point of a pass is the first of the next, so it would be in the outline
            // twice.
            hull.RemoveAt(hull.Count - 1);
            sorted.Reverse();
        }
        Outlines.AddRange(hull);
    }

    /// <summary>
    /// Positive when the way from a over b to c turns left, with z drawn upwards; zero when they
    /// are in one line.
    /// </summary>
    private static float Turn(Vector2 a, Vector2 b, Vector2 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
}
