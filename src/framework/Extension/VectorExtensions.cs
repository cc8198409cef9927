namespace ZelkCommons.Extension;

public static class Vector2Extension
{
    public const float EPSILON = 0.001f;

    public static Vector2 Abs(this Vector2 v) => Vector2.Abs(v);

    /// <summary>Rounds each part to a whole number, and halves to the even one.</summary>
    public static Vector2 Round(this Vector2 v) => new(MathF.Round(v.X), MathF.Round(v.Y));

    public static Vector2 RoundByBasis(this Vector2 v, float basis) =>
        new(MathUtils.RoundByBasis(v.X, basis), MathUtils.RoundByBasis(v.Y, basis));

    public static bool FuzzyEquals(this Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < EPSILON;

    /// <summary>In radians.</summary>
    public static Vector2 RotateByAngle(this Vector2 v, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        return new Vector2(v.X * cos - v.Y * sin, v.X * sin + v.Y * cos);
    }
}

public static class Vector3Extension
{
    public static Vector3 Abs(this Vector3 v) => Vector3.Abs(v);

    public static Vector3 Ceil(this Vector3 v) => new(MathF.Ceiling(v.X), MathF.Ceiling(v.Y), MathF.Ceiling(v.Z));

    public static Vector3 Floor(this Vector3 v) => new(MathF.Floor(v.X), MathF.Floor(v.Y), MathF.Floor(v.Z));

    /// <summary>Rounds each part to a whole number, and halves to the even one.</summary>
    public static Vector3 Round(this Vector3 v) => new(MathF.Round(v.X), MathF.Round(v.Y), MathF.Round(v.Z));

    public static Vector3 RoundByBasis(this Vector3 v, float basis) => MathUtils.RoundByBasis(v, basis);
}
