/*
 * Finds the place on a mesh that is nearest to a point. Find first looks in the point's own column
 * and returns at once if a floor there is close in height. Otherwise it goes through square rings
 * of columns from the inside out, with TryColumn for each column. Both stages share best and
 * bestSquared, so a match from the first also limits the second, and the winner goes through hold
 * before it is returned.
 */
namespace Engine;

/// <summary>Finds the mesh near points of the world.</summary>
internal sealed class NavFinder(NavField field, NavHold hold)
{
    // A point this close in height to a floor, in metres, stands on it: then no nearer place needs to be looked for.
    private const float OnFloor = 0.3f;

    /// <summary>The nearest place on the mesh, at most so far away sideways and in height; or none.</summary>
    public NavSpot Find(Vector3 point, float sideways, float height, int areas = -1)
    {
        var (px, pz) = (field.ColumnX(point.X), field.ColumnZ(point.Z));
        var (best, bestSquared) = (NavSpot.None, float.MaxValue);
        if (px >= 0 && pz >= 0 && px < field.Width && pz < field.Depth)
        {
            var column = pz * field.Width + px;
            for (var cell = field.First[column]; cell < field.First[column + 1]; cell++)
            {
                var spot = new NavSpot(cell, point.X, point.Z);
                var dy = MathF.Abs(field.Height[cell] - point.Y);
                if (dy > height || dy * dy >= bestSquared || !Allowed(cell, areas) || !field.HasRoom(spot)) continue;
                (best, bestSquared) = (spot, dy * dy);
            }
            if (bestSquared <= OnFloor * OnFloor) return best;
        }

        var rings = (int)MathF.Ceiling(sideways / NavField.CellSize) + 1;
        for (var ring = 0; ring <= rings; ring++)
        {
            // The point may be at the edge of its column, so ring 3 can begin 0.2 m away, not 0.3.
            // Once that is no nearer than the best place, no further ring can win.
            var nearest = (ring - 1) * NavField.CellSize;
            if (nearest > 0 && nearest * nearest >= bestSquared) break;
            var (z0, z1) = (Math.Max(pz - ring, 0), Math.Min(pz + ring, field.Depth - 1));
            for (var z = z0; z <= z1; z++)
            {
                // The first and last rows of a ring are walked in full, the rows between only at
                // their two ends.
                var step = Math.Abs(z - pz) == ring ? 1 : Math.Max(ring * 2, 1);
                for (var x = px - ring; x <= px + ring; x += step)
                    if (x >= 0 && x < field.Width) TryColumn(x, z);
            }
        }
        if (!best.Exists) return NavSpot.None;
        var settled = best;
        // Settle works on a copy, so when it fails, its changes are dropped and the middle of the
        // best cell is used.
        return hold.Settle(ref settled) ? settled : new(best.Cell, field.MiddleX(best.Cell), field.MiddleZ(best.Cell));

        void TryColumn(int x, int z)
        {
            var column = z * field.Width + x;
            if (field.First[column] == field.First[column + 1]) return;
            var left = field.OriginX + x * NavField.CellSize;
            var near = field.OriginZ + z * NavField.CellSize;
            // The column's nearest point, kept 1 mm inside its borders so that rounding doesn't
            // move it into the next column.
            var (atX, atZ) = (Math.Clamp(point.X, left + 0.001f, left + NavField.CellSize - 0.001f), Math.Clamp(point.Z, near + 0.001f, near + NavField.CellSize - 0.001f));
            var flat = (atX - point.X) * (atX - point.X) + (atZ - point.Z) * (atZ - point.Z);
            if (flat > sideways * sideways || flat >= bestSquared) return;
            for (var cell = field.First[column]; cell < field.First[column + 1]; cell++)
            {
                var dy = MathF.Abs(field.Height[cell] - point.Y);
                if (dy > height || flat + dy * dy >= bestSquared || !field.IsFree(cell) || !Allowed(cell, areas)) continue;
                (best, bestSquared) = (new(cell, atX, atZ), flat + dy * dy);
            }
        }
    }

    /// <summary>
    /// Bit n stands for area n: a value of 5 allows areas 0 and 2, but not 1.
    /// </summary>
    private bool Allowed(int cell, int areas) => (areas >> field.Area[cell] & 1) != 0;
}
