/*
 * Converts between quaternions and angles about single axes. GetSignedAngleXZ compares two
 * headings, which HeadingDegrees gets by rotating the Z axis and ignoring the height of the
 * result.
 */
namespace ZelkCommons.Extension;

/// <summary>Angles in radians, unless a summary says otherwise.</summary>
public static class QuaternionExtension
{
    private const float DegreesPerRadian = 57.29578f;

    public static Quaternion FromAngleY(float angle) => new(0, MathF.Sin(angle / 2), 0, MathF.Cos(angle / 2));

    public static float ToAngleX(this Quaternion q) => MathF.Atan2(2 * q.W * q.X - 2 * q.Y * q.Z, 1 - 2 * q.X * q.X - 2 * q.Z * q.Z);

    public static float ToAngleY(this Quaternion q) => MathF.Atan2(2 * q.W * q.Y - 2 * q.X * q.Z, 1 - 2 * q.Y * q.Y - 2 * q.Z * q.Z);

    /// <summary>
    /// The arcsine limits the result to a quarter turn either way.
    /// </summary>
    public static float ToAngleZ(this Quaternion q) => MathF.Asin(2 * q.X * q.Y + 2 * q.Z * q.W);

    /// <summary>How far the view direction turns about the vertical, in degrees from -180 to 180.</summary>
    public static float GetSignedAngleXZ(Quaternion from, Quaternion to)
    {
        var difference = HeadingDegrees(to) - HeadingDegrees(from);
        // Wraps the difference into one full turn: from 170 to -170 it is -340, which becomes 20.
        // A difference of -90 becomes 270, and the next line turns that back into -90.
        var turn = Math.Clamp(difference - MathF.Floor(difference / 360) * 360, 0, 360);
        return turn > 180 ? turn - 360 : turn;
    }

    private static float HeadingDegrees(Quaternion q)
    {
        var forward = Vector3.Transform(Vector3.UnitZ, q);
        return MathF.Atan2(forward.X, forward.Z) * DegreesPerRadian;
    }
}
