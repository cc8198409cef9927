namespace Noxel.Location;

/// <summary>Finds the floor below things.</summary>
public sealed class NavMeshUtils
{
    private const float MaxRaycastDistance = 3;
    private const float ApproximatedDistanceFromRaycastToNavmesh = 1.5f;

    private readonly RayHit[] _hits = new RayHit[1];

    /// <summary>Null if there is no floor near the object, or if the object has no active renderer.</summary>
    public Vector3? GetNearestPointOnNavMesh(SceneObject obj, int areaMask) =>
        obj.InChildren<Renderer>() is { } renderer ? GetNearestPointOnNavMesh(renderer.Bounds.Center, areaMask) : null;

    public Vector3? GetNearestPointOnNavMesh(Vector3 source, int areaMask)
    {
        if (Physics.Ray(source, -Vector3.UnitY, MaxRaycastDistance, _hits, 1 << (int)WorldLayers.GEOMETRY) > 0) source = _hits[0].Point;
        var filter = new NavFilter { Areas = areaMask };
        return Nav.Nearest(source, ApproximatedDistanceFromRaycastToNavmesh, filter, out var point) ? point : null;
    }
}
