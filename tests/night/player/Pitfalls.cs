using System.Numerics;
using Engine;

namespace Noxel.Night;

/// <summary>The way beside a trap on the floor.</summary>
public static class Pitfalls
{
    /// <summary>Metres from the middle of a trap: what it catches, where one passes, and from where one makes for that.</summary>
    private const float Jaws = 0.47f, Beside = 0.5f, Ahead = 2;

    /// <summary>Where to go first on the way to a corner; none where the trap fills the way.</summary>
    public static Vector3? StepAround(Vector3 feet, Vector3 corner, IEnumerable<Vector3> traps)
    {
        var way = corner - feet with { Y = corner.Y };
        foreach (var trap in traps)
        {
            var off = trap - feet;
            if (MathF.Abs(off.Y) > 1) continue;
            off.Y = 0;
            var share = Math.Clamp(Vector3.Dot(off, way) / way.LengthSquared(), 0, 1);
            if (off.Length() > Ahead || Vector3.Distance(off, way * share) > Jaws) continue;
            var aside = Vector3.Normalize(new Vector3(way.Z, 0, -way.X)) * Beside;
            if (Vector3.Dot(aside, off) > 0) aside = -aside;
            return IsFloor(trap + aside) ? trap + aside : IsFloor(trap - aside) ? trap - aside : null;
        }
        return corner;
    }

    private static bool IsFloor(Vector3 place) => Nav.Nearest(place, 0.3f, new NavFilter { Agent = "Humanoid" }, out var floor)
        && Vector2.Distance(new Vector2(floor.X, floor.Z), new Vector2(place.X, place.Z)) < 0.05f;
}
