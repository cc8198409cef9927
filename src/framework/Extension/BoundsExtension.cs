/*
 * Tests two axis-aligned boxes for overlap: their ranges must overlap on X, Y and Z alike, so one
 * separating axis gives false.
 */
namespace ZelkCommons.Extension;

public static class BoundsExtension
{
    /// <summary>Boxes that only touch don't intersect.</summary>
    public static bool IntersectsHard(this Bounds bounds, Bounds another) =>
        another.Min.X < bounds.Max.X && another.Max.X > bounds.Min.X
        && another.Min.Y < bounds.Max.Y && another.Max.Y > bounds.Min.Y
        && another.Min.Z < bounds.Max.Z && another.Max.Z > bounds.Min.Z;
}
