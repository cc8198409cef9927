namespace Engine;

/// <summary>A place on the mesh: a floor cell and a point above it.</summary>
internal struct NavSpot(int cell, float x, float z)
{
    public int Cell = cell;
    public float X = x;
    public float Z = z;

    public readonly bool Exists => Cell >= 0;

    public static NavSpot None => new(-1, 0, 0);
}

/// <summary>The floor cells of one kind of walker: where they are, which ones join, and how far the walls are.</summary>
internal sealed class NavField(NavKind kind, float originX, float originZ, int width, int depth, int[] first)
{
    public const float CellSize = 0.1f;

    /// <summary>In metres. Without this tolerance, cells that lie exactly one radius from a wall drop out.</summary>
    public const float Tolerance = 0.001f;

    public const int None = -1;

    public NavKind Kind { get; } = kind;
    public float OriginX { get; } = originX;
    public float OriginZ { get; } = originZ;
    public int Width { get; } = width;
    public int Depth { get; } = depth;
    public int Count { get; } = first[^1];

    /// <summary>Distances to walls are measured only up to this one, in metres.</summary>
    public float Reach { get; } = kind.Radius + 0.17f;

    /// <summary>The lowest cell of each column. The cells above it have the next numbers.</summary>
    public int[] First { get; } = first;
    public int[] Column { get; } = new int[first[^1]];
    public float[] Floor { get; } = new float[first[^1]];
    public float[] Ceiling { get; } = new float[first[^1]];

    /// <summary>The floor's height with stairs smoothed to ramps. Walkers follow this one.</summary>
    public float[] Height { get; } = new float[first[^1]];
    public byte[] Area { get; } = new byte[first[^1]];

    /// <summary>Four neighbours of each cell: towards -x, +x, -z, +z.</summary>
    public int[] Neighbours { get; } = new int[first[^1] * 4];

    /// <summary>From the middle of each cell to the nearest wall.</summary>
    public float[] WallDistance { get; } = new float[first[^1]];

    /// <summary>From the middle of each cell to the nearest wall or obstacle.</summary>
    public float[] Distance { get; } = new float[first[^1]];

    public float MiddleX(int cell) => OriginX + (Column[cell] % Width + 0.5f) * CellSize;

    public float MiddleZ(int cell) => OriginZ + (Column[cell] / Width + 0.5f) * CellSize;

    public bool IsFree(int cell) => IsFree(cell, Distance);

    public bool IsFree(int cell, float[] distance) => distance[cell] >= Kind.Radius - Tolerance;

    public Vector3 Point(NavSpot spot) => new(spot.X, HeightAt(spot), spot.Z);

    /// <summary>Goes from a cell to the one under a point, over cells that are joined. None when no joined cells lead there.</summary>
    public int Follow(int cell, float x, float z)
    {
        var column = Column[cell];
        var (dx, dz) = (ColumnX(x) - column % Width, ColumnZ(z) - column / Width);
        while (dx != 0 || dz != 0)
        {
            var alongX = dx != 0 ? Neighbours[cell * 4 + (dx > 0 ? 1 : 0)] : None;
            var alongZ = dz != 0 ? Neighbours[cell * 4 + (dz > 0 ? 3 : 2)] : None;
            var preferX = alongX >= 0 && (alongZ < 0 || Math.Abs(dx) >= Math.Abs(dz));
            if (preferX) (cell, dx) = (alongX, dx - Math.Sign(dx));
            else if (alongZ >= 0) (cell, dz) = (alongZ, dz - Math.Sign(dz));
            else return None;
        }
        return cell;
    }

    /// <summary>The distance to the nearest wall, and the direction in which it grows.</summary>
    public float DistanceAt(NavSpot spot, float[] distance, out float slopeX, out float slopeZ)
    {
        Around(spot, out var quad, out var fx, out var fz);
        var d00 = distance[spot.Cell];
        var d10 = quad.X < 0 ? 0 : distance[quad.X];
        var d01 = quad.Z < 0 ? 0 : distance[quad.Z];
        var d11 = quad.Both < 0 ? 0 : distance[quad.Both];
        slopeX = ((d10 - d00) * (1 - fz) + (d11 - d01) * fz) * quad.SideX;
        slopeZ = ((d01 - d00) * (1 - fx) + (d11 - d10) * fx) * quad.SideZ;
        return (d00 * (1 - fx) + d10 * fx) * (1 - fz) + (d01 * (1 - fx) + d11 * fx) * fz;
    }

    /// <summary>Whether a walker fits at the spot. False close to a wall, and where an obstacle has closed over the spot.</summary>
    public bool HasRoom(NavSpot spot) => Kind.Radius - DistanceAt(spot, Distance, out _, out _) <= Tolerance;

    public float HeightAt(NavSpot spot)
    {
        Around(spot, out var quad, out var fx, out var fz);
        var h00 = Height[spot.Cell];
        var h10 = quad.X < 0 ? h00 : Height[quad.X];
        var h01 = quad.Z < 0 ? h00 : Height[quad.Z];
        var h11 = quad.Both < 0 ? h10 + h01 - h00 : Height[quad.Both];
        return (h00 * (1 - fx) + h10 * fx) * (1 - fz) + (h01 * (1 - fx) + h11 * fx) * fz;
    }

    /// <summary>A free cell among the four whose middles surround the spot, or none.</summary>
    public int FreeCellAt(NavSpot spot, float[] distance)
    {
        if (IsFree(spot.Cell, distance)) return spot.Cell;
        Around(spot, out var quad, out var fx, out var fz);
        var (near, far) = fx > fz ? (quad.X, quad.Z) : (quad.Z, quad.X);
        if (near >= 0 && IsFree(near, distance)) return near;
        if (far >= 0 && IsFree(far, distance)) return far;
        return quad.Both >= 0 && IsFree(quad.Both, distance) ? quad.Both : None;
    }

    public int ColumnX(float x) => (int)MathF.Floor((x - OriginX) / CellSize);

    public int ColumnZ(float z) => (int)MathF.Floor((z - OriginZ) / CellSize);

    private struct Quad
    {
        public int X, Z, Both;
        public float SideX, SideZ;
    }

    /// <summary>For interpolation: the three other cells whose middles surround the spot, and how far it lies towards them, from 0 to 0.5.</summary>
    private void Around(NavSpot spot, out Quad quad, out float fx, out float fz)
    {
        var column = Column[spot.Cell];
        var x = (spot.X - OriginX) / CellSize - column % Width - 0.5f;
        var z = (spot.Z - OriginZ) / CellSize - column / Width - 0.5f;
        var (sideX, sideZ) = (x < 0 ? 0 : 1, z < 0 ? 2 : 3);
        quad.X = Neighbours[spot.Cell * 4 + sideX];
        quad.Z = Neighbours[spot.Cell * 4 + sideZ];
        quad.Both = quad.X >= 0 ? Neighbours[quad.X * 4 + sideZ] : None;
        if (quad.Both < 0 && quad.Z >= 0) quad.Both = Neighbours[quad.Z * 4 + sideX];
        (quad.SideX, quad.SideZ) = (sideX * 2 - 1, sideZ * 2 - 5);
        (fx, fz) = (MathF.Abs(x), MathF.Abs(z));
    }
}
