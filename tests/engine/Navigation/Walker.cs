namespace Engine.Tests.Navigation;

internal static class Walker
{
    /// <summary>Goes straight from corner to corner, as an agent does. False when it gets stuck.</summary>
    public static bool Walk(this NavMesh mesh, ref NavSpot spot, NavPath path)
    {
        foreach (var corner in path.Corners)
        {
            for (var steps = 0; ; steps++)
            {
                var way = NavSolids.Flat(corner) - new Vector2(spot.X, spot.Z);
                if (way.Length() <= 0.01f) break;
                if (steps == 1000) return false;
                var step = way * MathF.Min(1, 0.05f / way.Length());
                mesh.Move(ref spot, step.X, step.Y);
            }
        }
        return true;
    }
}
