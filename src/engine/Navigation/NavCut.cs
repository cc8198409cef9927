namespace Engine;

/// <summary>An upright box that blocks part of a mesh, from <see cref="NavMesh.Add(NavCut)"/> until it is removed again.</summary>
internal sealed class NavCut
{
    private Vector2 _center, _axisX, _axisZ, _half;

    public float Bottom { get; private set; }
    public float Top { get; private set; }
    public Vector2 Min { get; private set; }
    public Vector2 Max { get; private set; }

    /// <summary>For a tilted box, the upright box around it blocks the mesh.</summary>
    public void Place(Vector3 center, Vector3 size, Quaternion rotation)
    {
        var x = Vector3.Transform(Vector3.UnitX, rotation) * size.X / 2;
        var y = Vector3.Transform(Vector3.UnitY, rotation) * size.Y / 2;
        var z = Vector3.Transform(Vector3.UnitZ, rotation) * size.Z / 2;
        var heading = NavSolids.Flat(z.LengthSquared() > x.LengthSquared() ? z : x);
        _axisX = heading.LengthSquared() > 1e-12f ? Vector2.Normalize(heading) : Vector2.UnitX;
        _axisZ = new(-_axisX.Y, _axisX.X);
        _center = NavSolids.Flat(center);
        _half = new(Extent(_axisX), Extent(_axisZ));
        var height = MathF.Abs(x.Y) + MathF.Abs(y.Y) + MathF.Abs(z.Y);
        (Bottom, Top) = (center.Y - height, center.Y + height);
        var reach = Vector2.Abs(_axisX) * _half.X + Vector2.Abs(_axisZ) * _half.Y;
        (Min, Max) = (_center - reach, _center + reach);

        float Extent(Vector2 axis) =>
            MathF.Abs(Vector2.Dot(NavSolids.Flat(x), axis)) + MathF.Abs(Vector2.Dot(NavSolids.Flat(y), axis)) + MathF.Abs(Vector2.Dot(NavSolids.Flat(z), axis));
    }

    /// <summary>Metres from the box to a point; negative inside the box.</summary>
    public float Distance(float x, float z)
    {
        var point = new Vector2(x, z) - _center;
        var beyond = new Vector2(MathF.Abs(Vector2.Dot(point, _axisX)), MathF.Abs(Vector2.Dot(point, _axisZ))) - _half;
        return Vector2.Max(beyond, Vector2.Zero).Length() + MathF.Min(MathF.Max(beyond.X, beyond.Y), 0);
    }
}
