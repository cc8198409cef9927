namespace Noxel.Night;

/// <summary>Leads the player past traps on the floor.</summary>
public static class Pitfalls
{
    /// <summary>Metres from the middle of a trap: where it may catch, where it surely does, where the player begins to walk round it, and his next step.</summary>
    private const float Jaws = 0.6f, Least = 0.5f, Ahead = 2, Step = 0.9f;

    /// <summary>Metres beside a trap at which the player passes it, in a room and in a corridor.</summary>
    private static readonly float[] _beside = [0.8f, 0.55f];

    /// <summary>Where to go first on the way to a corner. If a trap fills the way, the player has to risk it.</summary>
    public static Vector3 StepAround(Vector3 feet, Vector3 corner, IEnumerable<Vector3> traps)
    {
        var way = corner - feet with { Y = corner.Y };
        foreach (var trap in traps)
        {
            var off = trap - feet;
            if (MathF.Abs(off.Y) > 1) continue;
            off.Y = 0;
            if (off.Length() > Ahead || Vector3.Dot(off, way) <= 0 || Gap(off, way) > Jaws) continue;
            var aside = Vector3.Normalize(new Vector3(way.Z, 0, -way.X));
            if (Vector3.Dot(aside, off) > 0) aside = -aside;
            return _beside.SelectMany(far => new[] { trap + aside * far, trap - aside * far }).Where(place => IsFloor(place) && Gap(off, place - feet with { Y = place.Y }) > Least)
                .FirstOrDefault(corner);
        }
        return corner;
    }

    /// <summary>Where the player steps aside if he is about to tread on a trap: -1 to the left, 1 to the right, 0 without a trap or without room.</summary>
    public static int Dodge(Vector3 feet, Vector3 ahead, IEnumerable<Vector3> traps)
    {
        ahead = Vector3.Normalize(ahead with { Y = 0 });
        var right = new Vector3(ahead.Z, 0, -ahead.X);
        foreach (var trap in traps)
        {
            var off = trap - feet;
            if (MathF.Abs(off.Y) > 1 || Vector3.Dot(off, ahead) is <= 0 or > Step || MathF.Abs(Vector3.Dot(off, right)) > Least) continue;
            var away = Vector3.Dot(off, right) > 0 ? -1 : 1;
            return IsFloor(feet + right * away * 0.2f) ? away : 0;
        }
        return 0;
    }

    /// <summary>True where a trap would catch the player.</summary>
    public static bool IsCaught(Vector3 feet, IEnumerable<Vector3> traps) => traps.Any(trap => Vector3.Distance(trap, feet) < Jaws);

    public static bool LieOn(IReadOnlyList<Vector3> way, IEnumerable<Vector3> traps) =>
        traps.Any(trap => Enumerable.Range(1, Math.Max(0, way.Count - 1)).Any(i => Gap(trap - way[i - 1], way[i] - way[i - 1]) < Jaws));

    /// <summary>Metres from a point to a way that begins at the player's feet.</summary>
    private static float Gap(Vector3 point, Vector3 way) =>
        Vector3.Distance(point, way * Math.Clamp(Vector3.Dot(point, way) / MathF.Max(way.LengthSquared(), 0.01f), 0, 1));

    private static bool IsFloor(Vector3 place) => Nav.Nearest(place, 0.3f, new NavFilter { Agent = "Humanoid" }, out var floor)
        && Vector2.Distance(new Vector2(floor.X, floor.Z), new Vector2(place.X, place.Z)) < 0.05f;
}
