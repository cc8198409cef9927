namespace Noxel.Monster;

/// <summary>
/// If the player left the game during a hunt, the hunt goes on when he resumes it: the monster is near, but out of his sight, and he has some seconds
/// to look around before it comes.
/// </summary>
public sealed class InterruptedHunt : SceneComponent, IWorldServiceInitiable
{
    /// <summary>Metres that the monster has to walk to the player at least.</summary>
    private const float HeadStart = 10;

    /// <summary>Metres from the player within which to look for floor that the monster can walk on. He may stand closer to a wall than the monster can.</summary>
    private const float NearMesh = 2;

    /// <summary>Metres above the floor: the player's eyes, and the parts of the monster that he could see.</summary>
    private const float Eyes = 1.6f, Head = 1.8f, Chest = 1.1f;

    private static readonly int _walls = HouseRules.Mask(WorldLayers.GEOMETRY, WorldLayers.DOOR);

    private readonly Listening _listening = new();
    private readonly NavPath _path = new();
    private readonly RayHit[] _hit = new RayHit[1];
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private IterationService _iterationService = null!;
    [Inject] private MonsterService _monsterService = null!;
    [Inject] private SafePlaceWorldService _safePlaceWorldService = null!;

    public void Init() => _listening.To<IterationEvent>(_iterationService, IterationEvent.START_COMPLETED, evt =>
    {
        // Only now do all doors stand as they did when the game was saved.
        if (evt.Resumed && _monsterService.MonsterController is { LeftAt: { } left } monster) GoOn(monster, left);
    });

    protected override void OnDestroyed() => _listening.End();

    private void GoOn(MonsterController monster, Vector3 left)
    {
        var lead = monster.Lead ?? left;
        if (!monster.IsMovementLocked && !monster.Stunned && FindPlace(monster.NavFilter, left) is { } place) monster.Spawn(new Position(place.X, place.Y, place.Z));
        _monsterService.ResumeHunt(lead);
    }

    /// <summary>The monster's old place if that is far enough away and out of sight. Otherwise the nearest waypoint that is, if possible on his floor.</summary>
    private Vector3? FindPlace(NavFilter ways, Vector3 left)
    {
        var player = _safePlaceWorldService.PlayerDoorstep;
        if (!Nav.Nearest(player, NearMesh, ways, out var goal)) return null;
        if (WayFrom(left) >= HeadStart && !IsInSight(left)) return left;
        return _world.Require().Waypoints.Select(waypoint => waypoint.Transform.Position)
            .Select(place => (Place: place, Way: WayFrom(place)))
            .Where(each => each.Way >= HeadStart && !IsInSight(each.Place))
            .OrderBy(each => NoxelWorld.IsDifferentFloor(each.Place, player)).ThenBy(each => each.Way)
            .Select(each => (Vector3?)each.Place).FirstOrDefault();

        float WayFrom(Vector3 place) => Nav.Path(place, goal, ways, _path) && _path.Status == PathStatus.Complete ? _path.Length() : 0;

        bool IsInSight(Vector3 place) => IsFree(player, place, Head) || IsFree(player, place, Chest);
    }

    private bool IsFree(Vector3 player, Vector3 place, float height)
    {
        var eyes = player + new Vector3(0, Eyes, 0);
        var way = place + new Vector3(0, height, 0) - eyes;
        return Physics.Ray(eyes, way, way.Length(), _hit, _walls) == 0;
    }
}
