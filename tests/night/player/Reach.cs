namespace Noxel.Night;

/// <summary>Finds out where the player has to stand to reach a thing.</summary>
public static class Reach
{
    /// <summary>Heights of the player's eyes when he stands and when he crouches.</summary>
    private static readonly float[] _eyeHeights = [1.7f, 0.75f];

    private static readonly RayHit[] _nearest = new RayHit[1];

    /// <summary>Floors beside a place, the nearest first.</summary>
    public static IEnumerable<Vector3> FloorsAround(Vector3 place, float nearest = 0.7f, float farthest = 2.4f, float step = 0.3f)
    {
        for (var away = nearest; away < farthest; away += step)
        {
            for (var turn = 0; turn < 360; turn += 30)
            {
                var (sin, cos) = MathF.SinCos(float.DegreesToRadians(turn));
                var beside = place + new Vector3(sin, -1, cos) * new Vector3(away, 1, away);
                if (Nav.Nearest(beside, 1.2f, new NavFilter { Agent = "Humanoid" }, out var floor)) yield return floor;
            }
        }
    }

    /// <summary>A floor that can be walked to, and the point to look at from there. Null while something hides the thing.</summary>
    public static (Vector3 Feet, Vector3 Aim, bool Crouching)? FindStand(ISelectable thing, Predicate<Vector3> leads)
    {
        foreach (var height in _eyeHeights)
        {
            foreach (var aim in thing.Target.AllInChildren<Collider>().SelectMany(Aims))
            {
                foreach (var feet in FloorsAround(aim))
                {
                    if (IsInReach(thing, feet + new Vector3(0, height, 0), aim) && leads(feet)) return (feet, aim, height < 1);
                }
            }
        }
        return null;
    }

    /// <summary>The points of a thing at which the player may look. Tall things such as ladders can be used from above, too.</summary>
    private static Vector3[] Aims(Collider collider)
    {
        var (middle, top) = (collider.Bounds.Center, collider.Bounds.Max.Y - 0.05f);
        return top - middle.Y < 1 ? [middle] : [middle, middle with { Y = top }];
    }

    private static bool IsInReach(ISelectable thing, Vector3 eyes, Vector3 aim) => Physics.Ray(eyes, Vector3.Normalize(aim - eyes), 5, _nearest) > 0
        && _nearest[0].Object.InParents<ISelectable>() == thing && thing.IsReachable(_nearest[0].Distance);
}
