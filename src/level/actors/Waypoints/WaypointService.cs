namespace Noxel.Monster;

/// <summary>Chooses among the places that the monster may visit now: the active ones.</summary>
public sealed class WaypointService : SceneComponent, IWorldServiceInitiable
{
    private const float NearMesh = 1.5f;

    private readonly NavPath _path = new();
    private readonly NavFilter _ways = new() { Areas = 1 << Nav.AreaNumber("Walkable") | 1 << Nav.AreaNumber("Jump") | 1 << Nav.AreaNumber("Door") };
    [Inject] private IoCProvider<NoxelWorld> _noxelWorld = null!;
    private List<WaypointController>? _waypointControllers;

    public List<WaypointController> Waypoints =>
        (_waypointControllers ??= _noxelWorld.Require().Waypoints).FindAll(waypoint => waypoint.Running);

    public void Init()
    {
    }

    public WaypointController? GetWayPointByName(string name) => Waypoints.Find(waypoint => waypoint.Name == name);

    public WaypointController? GetRandomWaypoint() => Waypoints is { Count: > 0 } active ? active[Rng.Below(active.Count)] : null;

    /// <summary>One that the monster can walk to: rather a closed one than to stand still where the open ones are cut off.</summary>
    public WaypointController? GetRandomWaypoint(MonsterController monster)
    {
        if (GetRandomWaypoint() is { } open && monster.HasPath(open.Transform.Position)) return open;
        var all = _noxelWorld.Require().Waypoints.ToArray();
        Rng.Shuffle(all);
        return Array.Find(all, waypoint => waypoint.Running && monster.HasPath(waypoint.Transform.Position))
            ?? Array.Find(all, waypoint => !monster.IsNear(waypoint.Transform.Position, 2) && monster.HasPath(waypoint.Transform.Position));
    }

    /// <summary>By the way there. Where none leads there, the nearest on the same floor.</summary>
    public WaypointController? FindNearestWaypointToPosition(Vector3 position)
    {
        var active = Waypoints;
        if (active.Count == 0) return null;
        var goal = Nav.Nearest(position, NearMesh, _ways, out var onMesh) ? onMesh : position;
        return Nearest(active, goal, waypoint => WayTo(waypoint, goal))
            ?? Nearest(active, position, waypoint => NoxelWorld.IsDifferentFloor(waypoint.Transform.Position, position)
                ? null
                : Vector3.Distance(waypoint.Transform.Position, position))
            ?? active[0];
    }

    public void SetWaypointCurrent(WaypointController waypoint) => UpdateWaypointStatus(waypoint, WaypointStatus.CURRENT);

    public void SetWaypointReached(WaypointController waypoint) => UpdateWaypointStatus(waypoint, WaypointStatus.NONE);

    public void UpdateWaypointStatus(WaypointController waypoint, WaypointStatus status) => waypoint.Status = status;

    public void MarkWaypointsAsPath(List<WaypointController> waypoints) => waypoints.ForEach(waypoint => waypoint.Status = WaypointStatus.BUSY);

    public void ClearAllWaypointsStatus() => Waypoints.ForEach(waypoint => waypoint.Status = WaypointStatus.NONE);

    private static WaypointController? Nearest(List<WaypointController> waypoints, Vector3 goal, Func<WaypointController, float?> distance)
    {
        WaypointController? nearest = null;
        var shortest = float.MaxValue;
        foreach (var waypoint in waypoints.OrderBy(waypoint => Vector3.DistanceSquared(waypoint.Transform.Position, goal)))
        {
            // No way is shorter than the straight one.
            if (Vector3.Distance(waypoint.Transform.Position, goal) >= shortest) break;
            if (distance(waypoint) is not { } length || length >= shortest) continue;
            (nearest, shortest) = (waypoint, length);
        }
        return nearest;
    }

    private float? WayTo(WaypointController waypoint, Vector3 goal) =>
        Nav.Path(waypoint.Transform.Position, goal, _ways, _path) && _path.Status == PathStatus.Complete ? _path.Length() : null;
}
