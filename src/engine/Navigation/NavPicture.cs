/*
 * Paints a navigation mesh and its surroundings into a texture. Draw first has Parts number the
 * groups of connected patches, then paints in layers: background, cells, colliders, bridges and
 * metre dots, where a later layer covers an earlier one. Cells are placed by their column and
 * lines and dots by world position, but all of them end in Fill, which clips to the picture and
 * turns the rows over so that z points up.
 */
namespace Engine;

/// <summary>
/// Draws a mesh over a plan of the level, for those who build levels. All floor that one can reach without a break has one
/// colour. Grey floor is too near to a wall, red floor is blocked by obstacles. White lines are colliders, blue ones links, and
/// there is a dot at each metre.
/// </summary>
public static class NavPicture
{
    private const int PixelsPerCell = 4;

    private static readonly Rgba _noFloor = new(0.12f, 0.12f, 0.14f);
    private static readonly Rgba _nearWall = new(0.35f, 0.35f, 0.35f);
    private static readonly Rgba _blocked = new(0.8f, 0.15f, 0.1f);
    private static readonly Rgba _linkLine = new(0.2f, 0.4f, 1, 1);

    /// <summary>The floors between two heights, seen from above with z upwards; null when the agent has no mesh.</summary>
    public static Texture? Draw(string agent, float fromHeight, float toHeight)
    {
        if (NavigationSystem.Current?.MeshOf(NavKind.Of(agent)) is not { } mesh) return null;
        _ = mesh.Version;
        var field = mesh.Field;
        var parts = Parts(mesh);
        var picture = new Texture(field.Width * PixelsPerCell, field.Depth * PixelsPerCell);
        // Fill paints squares, so the longer side is needed to cover the whole picture; what
        // sticks out is clipped there.
        Fill(picture, 0, 0, Math.Max(picture.Width, picture.Height), _noFloor);
        for (var cell = 0; cell < field.Count; cell++)
        {
            if (field.Floor[cell] < fromHeight || field.Floor[cell] > toHeight) continue;
            var free = field.IsFree(cell);
            // A cell that is not free is tested again with the distance to walls alone. If it
            // passes, only an obstacle can have closed it, hence red; otherwise a wall is too
            // near. The lookup in parts relies on each free cell having a patch, since Parts
            // leaves out negative numbers.
            var color = free ? ColorOf(parts[mesh.Graph.PatchOf[cell]]) : field.IsFree(cell, field.WallDistance) ? _blocked : _nearWall;
            // A column is x + z × width: with a width of 10, column 23 is x 3, z 2, and its square
            // starts at pixel 12, 8. Cells above one another share a column, so the last one
            // within the heights is seen.
            Fill(picture, field.Column[cell] % field.Width * PixelsPerCell, field.Column[cell] / field.Width * PixelsPerCell, PixelsPerCell, color);
        }
        foreach (var collider in PhysicsSystem.Current?.Colliders ?? [])
            if (collider is BoxCollider { IsTrigger: false } box && box.Bounds.Min.Y < toHeight && box.Bounds.Max.Y > fromHeight + NavKind.StepHeight) Outline(box);
        foreach (var bridge in mesh.Bridges)
            if (bridge.Enabled && bridge.Start.Y >= fromHeight && bridge.Start.Y <= toHeight) Line(bridge.Start, bridge.End, _linkLine);
        for (var x = MathF.Ceiling(field.OriginX); x < field.OriginX + field.Width * NavField.CellSize; x++)
            for (var z = MathF.Ceiling(field.OriginZ); z < field.OriginZ + field.Depth * NavField.CellSize; z++)
                Dot(x, z, x == 0 && z == 0 ? 6 : x % 5 == 0 && z % 5 == 0 ? 4 : 2, Rgba.Black);
        return picture;

        void Outline(BoxCollider box)
        {
            var (half, center) = (box.Size / 2, box.Center);
            ReadOnlySpan<Vector3> corners = [new(-half.X, 0, -half.Z), new(half.X, 0, -half.Z), new(half.X, 0, half.Z), new(-half.X, 0, half.Z)];
            for (var i = 0; i < 4; i++) Line(box.Transform.ToWorld(center + corners[i]), box.Transform.ToWorld(center + corners[(i + 1) % 4]), Rgba.White);
        }

        void Line(Vector3 from, Vector3 to, Rgba color)
        {
            // The added step keeps neighbouring points less than a pixel apart, and avoids a
            // division by zero when both ends are the same. Height counts in the distance, so a
            // steep line only gets more points than it needs.
            var steps = (int)(Vector3.Distance(from, to) * PixelsPerCell / NavField.CellSize) + 1;
            for (var i = 0; i <= steps; i++)
            {
                var at = Vector3.Lerp(from, to, (float)i / steps);
                Dot(at.X, at.Z, 1, color);
            }
        }

        void Dot(float x, float z, int size, Rgba color) =>
            Fill(picture, (int)((x - field.OriginX) / NavField.CellSize * PixelsPerCell), (int)((z - field.OriginZ) / NavField.CellSize * PixelsPerCell), size, color);
    }

    /// <summary>Numbers the parts of a mesh between which no way leads.</summary>
    private static Dictionary<int, int> Parts(NavMesh mesh)
    {
        // Maps each patch to the number of its part. A flood fill starts at each patch that has no
        // number yet, and the count rises only once the stack is empty. If patches 0 and 1 are
        // joined and 2 stands alone, the result is 0, 0 and 1.
        var parts = new Dictionary<int, int>();
        var open = new Stack<int>();
        var count = 0;
        foreach (var start in mesh.Graph.PatchOf)
        {
            if (start < 0 || parts.ContainsKey(start)) continue;
            Reach(start);
            while (open.TryPop(out var patch))
            {
                for (var join = mesh.Graph[patch].FirstJoin; join >= 0; join = mesh.Graph.JoinAt(join).Next) Reach(mesh.Graph.JoinAt(join).Other);
                foreach (var bridge in mesh.Bridges)
                {
                    // The mask -1 has all bits set, so no area is excluded; the joins above are
                    // not filtered by area either.
                    if (!bridge.Usable(-1)) continue;
                    var (near, far) = (PatchAt(bridge.StartSpot), PatchAt(bridge.EndSpot));
                    if (near == patch) Reach(far);
                    if (far == patch) Reach(near);
                }
            }
            count++;
        }
        return parts;

        void Reach(int patch)
        {
            // A patch gets its number when it is first met, so it is pushed only once and rings of
            // patches cannot keep the loop running.
            if (parts.TryAdd(patch, count)) open.Push(patch);
        }

        int PatchAt(NavSpot spot) => mesh.Graph.PatchOf[mesh.Field.FreeCellAt(spot, mesh.Field.Distance)];
    }

    /// <summary>Colours that differ for each number.</summary>
    private static Rgba ColorOf(int part)
    {
        // Each number moves on by 0.618 of the colour circle, so that consecutive parts look
        // different: parts 0, 1 and 2 get the hues 1.8, 5.5 and 3.2 out of 6.
        var hue = (0.3f + part * 0.618f) % 1 * 6;
        return new(Channel(hue + 2), Channel(hue), Channel(hue + 4), 1);

        // Gives 0.85 up to hue 1 and from 5 on, 0.35 between 2 and 4, and a slope between. As the
        // three channels are 2 apart, one is always full and one always low, so no part can look
        // grey.
        static float Channel(float hue) => 0.35f + 0.5f * Math.Clamp(MathF.Abs(hue % 6 - 3) - 1, 0, 1);
    }

    private static void Fill(Texture picture, int x, int z, int size, Rgba color)
    {
        for (var row = z; row < z + size; row++)
        {
            for (var column = x; column < x + size; column++)
            {
                if (column < 0 || row < 0 || column >= picture.Width || row >= picture.Height) continue;
                // Row 0 is the lowest z but belongs at the bottom, which is the last row in
                // memory. In a picture of 8 by 8, row 0 and column 1 give (7 × 8 + 1) × 4 = 228.
                var pixel = ((picture.Height - 1 - row) * picture.Width + column) * 4;
                (picture.Pixels[pixel], picture.Pixels[pixel + 1], picture.Pixels[pixel + 2], picture.Pixels[pixel + 3]) = Bytes(color);
            }
        }
    }

    private static (byte, byte, byte, byte) Bytes(Rgba c) => ((byte)(c.R * 255), (byte)(c.G * 255), (byte)(c.B * 255), 255);
}
