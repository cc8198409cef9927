using System.Numerics;

namespace Engine;

/// <summary>
/// Baked light at the points of a box, seen from six sides. The picture has a row for each y and z (y runs fastest) and
/// in it, for each x, six pixels: the light that comes from +x, -x, +y, -y, +z and -z. Channels and values are those
/// of a <see cref="Lightmap"/>.
/// </summary>
internal sealed class ProbeGrid
{
    public const int Sides = 6;

    // Light of a neighbouring room fades in over this many metres, so that nobody changes colour in a doorway at once.
    private const float Soft = 0.8f;

    private readonly Vector3 _from, _size;
    private readonly int _x, _y, _z;
    private readonly Vector4[] _light;

    public ProbeGrid(Texture picture, Vector3 from, Vector3 to, Vector3 count)
    {
        (_x, _y, _z) = ((int)count.X, (int)count.Y, (int)count.Z);
        if (picture.Width != _x * Sides || picture.Height != _y * _z)
            throw new ArgumentException($"The probes {picture.Name} should be a picture of {_x * Sides} x {_y * _z}, not {picture.Width} x {picture.Height}.");
        (_from, _size) = (from, Vector3.Max(to - from, new Vector3(0.001f)));
        var pixels = picture.Pixels;
        _light = new Vector4[pixels.Length / 4];
        for (var i = 0; i < _light.Length; i++)
            _light[i] = new Vector4(Decode(pixels[i * 4]), Decode(pixels[i * 4 + 1]), Decode(pixels[i * 4 + 2]), Decode(pixels[i * 4 + 3]));
    }

    public Vector3[] Groups { get; } = new Vector3[4];

    /// <summary>Adds the light at a point to six sides and answers how much this grid has to say there, from 0 to 1.</summary>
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
            var first = ((z + dz) * _y + y + dy) * _x * Sides + (x + dx) * Sides;
            for (var side = 0; side < Sides; side++)
            {
                var light = _light[first + side];
                sides[side] += part * (Groups[0] * light.X + Groups[1] * light.Y + Groups[2] * light.Z + Groups[3] * light.W);
            }
        }
        return weight;
    }

    private static float Decode(byte value) => MathF.Pow(value / 255f, 2.2f) * 4;
}
