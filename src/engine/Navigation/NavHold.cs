namespace Engine;

/// <summary>Moves walkers over the mesh. They slide along walls and never cross one, however far they are pushed.</summary>
internal sealed class NavHold(NavField field)
{
    // In metres. With longer steps a walker slips sideways when it enters a corner.
    private const float StepLength = 0.0125f;
    private const float MaxPushOut = 0.05f;
    private const int MaxPushes = 6;

    // A walker that an obstacle has closed over is pushed towards a cell this far along its way out, so that it goes around corners.
    private const int LookAhead = 3;

    private readonly int[] _cameFrom = new int[field.Count];
    private readonly int[] _queue = new int[Math.Min(field.Count, 16384)];

    public void Move(ref NavSpot spot, float dx, float dz)
    {
        if (field.HasRoom(spot)) Slide(ref spot, dx, dz, field.Distance);
        else PushOut(ref spot);
    }

    /// <summary>Moves a point that is too near to a wall away from it, by up to one radius. False when there is no room.</summary>
    public bool Settle(ref NavSpot spot) => Settle(ref spot, field.Distance);

    private bool Settle(ref NavSpot spot, float[] distance)
    {
        for (var i = 0; ; i++)
        {
            var missing = field.Kind.Radius - field.DistanceAt(spot, distance, out var slopeX, out var slopeZ);
            if (missing <= NavField.Tolerance) return true;
            var slope = MathF.Sqrt(slopeX * slopeX + slopeZ * slopeZ);
            if (i == MaxPushes || slope < 1e-6f) return false;
            spot.X += slopeX / slope * missing;
            spot.Z += slopeZ / slope * missing;
            spot.Cell = field.Follow(spot.Cell, spot.X, spot.Z);
            if (!spot.Exists) return false;
        }
    }

    private void Slide(ref NavSpot spot, float dx, float dz, float[] distance)
    {
        var steps = (int)MathF.Ceiling(MathF.Sqrt(dx * dx + dz * dz) / StepLength);
        var (stepX, stepZ) = (dx / steps, dz / steps);
        for (var i = 0; i < steps; i++)
        {
            var (x, z) = (spot.X + stepX, spot.Z + stepZ);
            var next = new NavSpot(field.Follow(spot.Cell, x, z), x, z);
            if (!next.Exists || !Settle(ref next, distance)) return;
            var backwards = (next.X - spot.X) * stepX + (next.Z - spot.Z) * stepZ < 0;
            if (backwards) return;
            spot = next;
        }
    }

    /// <summary>Moves a point that an obstacle has closed over a little towards the nearest free place on the same side of the walls.</summary>
    private void PushOut(ref NavSpot spot)
    {
        var settled = spot;
        if (Settle(ref settled, field.Distance) && Distance(settled, spot) <= MaxPushOut)
        {
            spot = settled;
            return;
        }
        var aim = WayOut(field.FreeCellAt(spot, field.WallDistance));
        if (aim < 0) return;
        var (dx, dz) = (field.MiddleX(aim) - spot.X, field.MiddleZ(aim) - spot.Z);
        var length = MathF.Sqrt(dx * dx + dz * dz);
        if (length > MaxPushOut) (dx, dz) = (dx / length * MaxPushOut, dz / length * MaxPushOut);
        Slide(ref spot, dx, dz, field.WallDistance);
    }

    private int WayOut(int start)
    {
        if (start < 0) return NavField.None;
        var (read, written, found) = (0, 0, NavField.None);
        _queue[written++] = start;
        _cameFrom[start] = start + 1;
        while (read < written && found < 0)
        {
            var cell = _queue[read++];
            if (field.IsFree(cell)) found = cell;
            for (var side = 0; side < 4 && written < _queue.Length; side++)
            {
                var next = field.Neighbours[cell * 4 + side];
                if (next < 0 || _cameFrom[next] != 0 || !field.IsFree(next, field.WallDistance)) continue;
                _cameFrom[next] = cell + 1;
                _queue[written++] = next;
            }
        }
        var aim = found;
        if (found >= 0)
        {
            var steps = 0;
            for (var cell = found; cell != start; cell = _cameFrom[cell] - 1) steps++;
            for (; steps > LookAhead; steps--) aim = _cameFrom[aim] - 1;
        }
        for (var i = 0; i < written; i++) _cameFrom[_queue[i]] = 0;
        return aim;
    }

    private static float Distance(NavSpot a, NavSpot b) => MathF.Sqrt((a.X - b.X) * (a.X - b.X) + (a.Z - b.Z) * (a.Z - b.Z));
}
