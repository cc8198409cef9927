namespace Engine;

/// <summary>Turns in degrees: about x down, about y to the right, about z from the screen's x towards y.</summary>
public static class Angles
{
    private const float Degree = MathF.PI / 180;

    public static Quaternion FromEuler(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * Degree, degrees.X * Degree, degrees.Z * Degree);

    public static Quaternion FromEuler(float x, float y, float z) => FromEuler(new Vector3(x, y, z));

    /// <summary>Degrees from 0 to 360.</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        var right = Vector3.Transform(Vector3.UnitX, q);
        var up = Vector3.Transform(Vector3.UnitY, q);
        var forward = Vector3.Transform(Vector3.UnitZ, q);
        var x = MathF.Asin(Math.Clamp(-forward.Y, -1, 1));
        // Looking straight up or down, turns about y and z are the same; all of it counts as y.
        var steep = MathF.Abs(forward.Y) > 0.99999f;
        var y = steep ? MathF.Atan2(-right.Z, right.X) : MathF.Atan2(forward.X, forward.Z);
        var z = steep ? 0 : MathF.Atan2(right.Y, up.Y);
        return new Vector3(Positive(x), Positive(y), Positive(z));
    }

    /// <summary>The turn of somebody who looks along the direction without tilting his head. For a direction of length 0, no turn.</summary>
    public static Quaternion Look(Vector3 direction)
    {
        if (IsZero(direction)) return Quaternion.Identity;
        direction = Vector3.Normalize(direction);
        var yaw = MathF.Abs(direction.Y) > 0.999999f ? 0 : MathF.Atan2(direction.X, direction.Z);
        return Quaternion.CreateFromYawPitchRoll(yaw, MathF.Asin(Math.Clamp(-direction.Y, -1, 1)), 0);
    }

    public static bool Same(Vector3 a, Vector3 b) => IsZero(a - b);

    public static bool IsZero(Vector3 v) => v.LengthSquared() < 1e-10f;

    public static Vector3 Lerp(Vector3 a, Vector3 b, float t) => Vector3.Lerp(a, b, Math.Clamp(t, 0, 1));

    public static Quaternion Lerp(Quaternion a, Quaternion b, float t) => Quaternion.Lerp(a, b, Math.Clamp(t, 0, 1));

    public static Quaternion Slerp(Quaternion a, Quaternion b, float t) => Quaternion.Slerp(a, b, Math.Clamp(t, 0, 1));

    private static float Positive(float radians)
    {
        var degrees = radians / Degree;
        if (degrees < 0) degrees += 360;
        // Without this, a rounding error to the left would give almost 360.
        return degrees > 359.9999f || degrees < 0.0001f ? 0 : degrees;
    }
}
