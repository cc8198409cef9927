namespace ZelkCommons.Extension;

public static class CameraExtension
{
    private const float RayLength = 100;

    /// <summary>The point of the object that lies behind a point of the screen; zero when the object isn't there.</summary>
    public static Vector3 PositionAtObject(this Camera? camera, SceneObject? targetObject, Vector2 screenPosition)
    {
        if (camera == null || targetObject == null) return Vector3.Zero;
        return Physics.RayAll(camera.ScreenRay(screenPosition), RayLength).Find(hit => hit.Object == targetObject).Point;
    }
}

/// <summary>Sorts nearer hits first, and null before all hits. Hits at nearly the same distance are equal.</summary>
public sealed class RaycastHitSorter : IComparer<RayHit?>
{
    private const float SameDistance = 0.001f;

    public int Compare(RayHit? x, RayHit? y)
    {
        if (x is not { } a || y is not { } b) return x.HasValue.CompareTo(y.HasValue);
        return MathF.Abs(a.Distance - b.Distance) < SameDistance ? 0 : a.Distance.CompareTo(b.Distance);
    }
}
