namespace Noxel.Util;

public static class NavMeshPathExtension
{
    /// <summary>Metres along the path.</summary>
    public static float Length(this NavPath path)
    {
        var length = 0f;
        for (var i = 1; i < path.Corners.Count; i++) length += Vector3.Distance(path.Corners[i - 1], path.Corners[i]);
        return length;
    }
}

public static class Vector3Extension
{
    /// <summary>The point as seen from above.</summary>
    public static Vector2 ToPositionVector2(this Vector3 point) => new(point.X, point.Z);
}
