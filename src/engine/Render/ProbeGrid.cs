namespace Engine;

/// <summary>Light probes: baked light at the points of a box, seen from six sides (ambient cubes), see <see cref="BakedFacts.Grid"/>.</summary>
internal sealed class ProbeGrid
{
    public const int Sides = 6;

    // The light of a neighbouring room fades in over this many metres, so that the monster doesn't suddenly change colour in a doorway.
    private const float Soft = 0.8f;

    private readonly Vector3 _from, _size;
    private readonly int _x, _y, _z;
    private readonly Vector4[] _light;

    public ProbeGrid(BakedFacts.Grid grid)
    {
        (_x, _y, _z) = (grid.Count[0], grid.Count[1], grid.Count[2]);
        _from = new Vector3(grid.Low[0], grid.Low[1], grid.Low[2]);
        _size = Vector3.Max(new Vector3(grid.Step[0], grid.Step[1], grid.Step[2]) * new Vector3(_x - 1, _y - 1, _z - 1), new Vector3(0.001f));
        _light = new Vector4[grid.Light.Length / 4];
        for (var i = 0; i < _light.Length; i++)
            _light[i] = new Vector4(Decode(grid.Light[i * 4]), Decode(grid.Light[i * 4 + 1]), Decode(grid.Light[i * 4 + 2]), Decode(grid.Light[i * 4 + 3]));
    }

    public Vector3[] Groups { get; } = new Vector3[4];

    /// <summary>Adds this grid's light at a point to the six sides.</summary>
    /// <returns>The grid's weight there: 1 inside its box, and less the farther the point lies outside.</returns>
    public float Add(Vector3 point, Span<Vector3> sides)
    {
        var inside = Vector3.Clamp(point - _from, Vector3.Zero, _size);
        var weight = 1 - Vector3.Distance(point - _from, inside) / Soft;
        if (weight <= 0) return 0;
        var place = inside / _size * new Vector3(_x - 1, _y - 1, _z - 1);
        var (x, y, z) = (Math.Min((int)place.X, _x - 2), Math.Min((int)place.Y, _y - 2), Math.Min((int)place.Z, _z - 2));
        (x, y, z) = (Math.Max(x, 0), Math.Max(y, 0), Math.Max(z, 0));
        var share = place - new Vector3(x, y, z);
        for (var corner = 0; corner < 8; corner++)
        {
            var (dx, dy, dz) = (corner & 1, corner >> 1 & 1, corner >> 2);
            var part = weight * (dx == 1 ? share.X : 1 - share.X) * (dy == 1 ? share.Y : 1 - share.Y) * (dz == 1 ? share.Z : 1 - share.Z);
            if (part <= 0) continue;
            var first = (((y + dy) * _z + z + dz) * _x + x + dx) * Sides;
            for (var side = 0; side < Sides; side++)
            {
                var light = _light[first + side];
                sides[side] += part * (Groups[0] * light.X + Groups[1] * light.Y + Groups[2] * light.Z + Groups[3] * light.W);
            }
        }
        return weight;
    }

    private static float Decode(int value) => MathF.Pow(value / 255f, 2.2f) * 4;
}
