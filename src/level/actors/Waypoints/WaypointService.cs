namespace Noxel.Monster;

/// <summary>Chooses where the monster goes: among the active waypoints on its rounds, among all of them when something calls it.</summary>
public sealed class WaypointService : SceneComponent, IWorldServiceInitiable
{
    private const float NearMesh = 1.5f;

    /// <summary>Metres from a hiding place's door within which a sound came from there, and from a lead within which the monster searches other places.</summary>
    private const float AtDoor = 1.6f, Around = 9;

    /// <summary>When the monster is to come nearer, it goes to waypoints between so many metres from the player: near him, but not right upon him.</summary>
    private const float Closest = 4, Farthest = 12;

    /// <summary>Metres from its bed within which the monster walks in the morning.</summary>
    private const float Home = 4;

    private readonly NavPath _path = new();
    private readonly NavFilter _ways = new() { Areas = 1 << Nav.AreaNumber("Walkable") | 1 << Nav.AreaNumber("Jump") | 1 << Nav.AreaNumber("Door") };
    [Inject] private IoCProvider<NoxelWorld> _noxelWorld = null!;
    private List<WaypointController>? _waypointControllers;

    public List<WaypointController> Waypoints => All.FindAll(waypoint => waypoint.Running);

    private List<WaypointController> All => _waypointControllers ??= _noxelWorld.Require().Waypoints;

    public void Init()
    {
    }

    public WaypointController? GetWayPointByName(string name) => Waypoints.Find(waypoint => waypoint.Name == name);

    public WaypointController? GetRandomWaypoint() => Waypoints is { Count: > 0 } all ? all[Rng.Below(all.Count)] : null;

    /// <summary>A waypoint that the monster can walk to. If the active ones are cut off, it gets an inactive one, so that it doesn't stand still.</summary>
    public WaypointController? GetRandomWaypoint(MonsterController monster)
    {
        if (GetRandomWaypoint() is { } open && monster.HasPath(open.Transform.Position)) return open;
        return Draw(monster, waypoint => waypoint.Running) ?? Draw(monster, _ => true);
    }

    /// <summary>The next place on the monster's rounds: nearer to the player, away from him, or any.</summary>
    public WaypointController? ChooseRound(MonsterController monster, Vector3 player, SuspenseWish wish) => wish switch
    {
        SuspenseWish.COME_NEARER => Draw(monster, waypoint => !NoxelWorld.IsDifferentFloor(waypoint.Transform.Position, player)
            && Vector3.Distance(waypoint.Transform.Position, player) is > Closest and < Farthest),
        SuspenseWish.STAY_HOME => Draw(monster, waypoint => monster.Home is { } bed && !NoxelWorld.IsDifferentFloor(waypoint.Transform.Position, bed)
            && Vector3.Distance(waypoint.Transform.Position, bed) < Home),
        SuspenseWish.GO_AWAY => Draw(monster, waypoint => NoxelWorld.IsDifferentFloor(waypoint.Transform.Position, player)),
        _ => null,
    } ?? GetRandomWaypoint(monster);

    /// <summary>Another waypoint on the same floor, near that place.</summary>
    public WaypointController? GetWaypointNear(Vector3 place, MonsterController monster) => Draw(monster, waypoint =>
        !NoxelWorld.IsDifferentFloor(waypoint.Transform.Position, place) && Vector3.Distance(waypoint.Transform.Position, place) < Around);

    /// <summary>The waypoint from which the monster searches the hiding place with that door.</summary>
    public WaypointController? FindHidingPlace(Vector3 door) => All.Find(waypoint =>
        waypoint.InteractObject is SafePlaceController { ExitPosition: { } exit } && Vector3.Distance(exit.Coords, door) < AtDoor);

    /// <summary>The waypoint with the shortest way to the position. If no way leads there, the nearest on the same floor.</summary>
    public WaypointController? FindNearestWaypointToPosition(Vector3 position)
    {
        var all = All;
        if (all.Count == 0) return null;
        var goal = Nav.Nearest(position, NearMesh, _ways, out var onMesh) ? onMesh : position;
        return Nearest(all, goal, waypoint => WayTo(waypoint, goal))
            ?? Nearest(all, position, waypoint => NoxelWorld.IsDifferentFloor(waypoint.Transform.Position, position)
                ? null
                : Vector3.Distance(waypoint.Transform.Position, position))
            ?? all[0];
    }

    public void SetWaypointCurrent(WaypointController waypoint) => UpdateWaypointStatus(waypoint, WaypointStatus.CURRENT);

    public void SetWaypointReached(WaypointController waypoint) => UpdateWaypointStatus(waypoint, WaypointStatus.NONE);

    public void UpdateWaypointStatus(WaypointController waypoint, WaypointStatus status) => waypoint.Status = status;

    public void MarkWaypointsAsPath(List<WaypointController> waypoints) => waypoints.ForEach(waypoint => waypoint.Status = WaypointStatus.BUSY);

    public void ClearAllWaypointsStatus() => Waypoints.ForEach(waypoint => waypoint.Status = WaypointStatus.NONE);

    /// <summary>A random waypoint that fits and that the monster can walk to, except the one where it stands.</summary>
    private WaypointController? Draw(MonsterController monster, Predicate<WaypointController> fits)
    {
        var all = All.ToArray();
        Rng.Shuffle(all);
        return Array.Find(all, waypoint => !monster.IsNear(waypoint.Transform.Position, 2) && fits(waypoint) && monster.HasPath(waypoint.Transform.Position));
    }

    private static WaypointController? Nearest(List<WaypointController> waypoints, Vector3 goal, Func<WaypointController, float?> distance)
    {
        WaypointController? nearest = null;
        var shortest = float.MaxValue;
        foreach (var waypoint in waypoints.OrderBy(waypoint => Vector3.DistanceSquared(waypoint.Transform.Position, goal)))
        {
            // The waypoints are sorted by the straight line, and no way is shorter than that: all others are farther.
            if (Vector3.Distance(waypoint.Transform.Position, goal) >= shortest) break;
            if (distance(waypoint) is not { } length || length >= shortest) continue;
            (nearest, shortest) = (waypoint, length);
        }
        return nearest;
    }

    private float? WayTo(WaypointController waypoint, Vector3 goal) =>
        Nav.Path(waypoint.Transform.Position, goal, _ways, _path) && _path.Status == PathStatus.Complete ? _path.Length() : null;
}
