/*
 * An axis-aligned box held as its two extreme corners; the tests and unions rely on Min being at
 * most Max on each axis.
 */
namespace Engine;

public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    public Vector3 Center => (Min + Max) / 2;
    public Vector3 Size => Max - Min;

    public static Bounds Around(Vector3 center, Vector3 size) => new(center - size / 2, center + size / 2);

    public Bounds With(Vector3 point) => new(Vector3.Min(Min, point), Vector3.Max(Max, point));

    public Bounds With(Bounds other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public bool Contains(Vector3 p) =>
        p.X >= Min.X && p.Y >= Min.Y && p.Z >= Min.Z && p.X <= Max.X && p.Y <= Max.Y && p.Z <= Max.Z;

    /// <summary>
    /// The ranges must meet on all three axes. Touching counts: 0 to 1 overlaps 1 to 2.
    /// </summary>
    public bool Overlaps(Bounds o) =>
        o.Min.X <= Max.X && o.Min.Y <= Max.Y && o.Min.Z <= Max.Z && o.Max.X >= Min.X && o.Max.Y >= Min.Y && o.Max.Z >= Min.Z;
}
