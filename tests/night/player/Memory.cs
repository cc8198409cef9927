namespace Noxel.Night;

/// <summary>A thing that the player has seen and can do something with.</summary>
public sealed class Sight(ISelectable thing)
{
    public ISelectable Thing => thing;

    /// <summary>The thing's name, which stays the same in a saved game.</summary>
    public string Name { get; } = thing.Target.Name;
    public Vector3 Place => thing.Target.Transform.Position;
    public int Tries { get; set; }
    public float TriedAt { get; set; }
    public bool IsThere => thing is SceneComponent { Alive: true } && thing.Target.ActiveInScene;
}

/// <summary>What the player knows of the house: only what he has seen.</summary>
/// <param name="before">What he knew of the same house in an earlier game, or before the program was closed.</param>
/// <param name="anew">True for a new game: all is shut again, and codes have changed.</param>
public sealed class Memory(Habits habits, Random chance, Memory? before = null, bool anew = false)
{
    private const float Interval = 0.3f, Sharp = 6;

    /// <summary>Metres from the obstacle that stops a standing player down to the middle of the hole below it, and from there to the hole's mouth.</summary>
    private const float HoleBelow = 0.7f, HoleDepth = 1;

    /// <summary>The cosine of half the angle that the player sees.</summary>
    private const float InPicture = 0.7f;

    private readonly Dictionary<ISelectable, Sight> _sights = [];
    private readonly HashSet<PlayerObstacleController> _lowPlaces = [];
    private readonly HashSet<RoomPrefabModel> _rooms = [];
    private readonly HashSet<string> _roomNames = [];
    private readonly RayHit[] _nearest = new RayHit[1];
    private bool _recalled = before == null;
    private float _next;

    public IEnumerable<Sight> Sights => _sights.Values.Where(sight => sight.IsThere);

    /// <summary>The codes that the player has read, by the locker that they open.</summary>
    public Dictionary<string, string> Codes { get; } = anew ? [] : before?.Codes ?? [];

    /// <summary>When the player last got further. What didn't work before may work now.</summary>
    public float Progress { get; private set; }

    public IEnumerable<SafePlaceController> HidingPlaces => Sights.Select(sight => sight.Thing).OfType<SafePlaceController>();

    public IEnumerable<Vector3> Traps =>
        _sights.Values.Where(sight => sight.Thing is TrapController { Activated: true } && sight.IsThere).Select(sight => sight.Place);

    /// <summary>Rooms where the player hasn't been. He sees their doors, and wants to know what lies behind.</summary>
    public IEnumerable<RoomPrefabModel> UnknownRooms => Body.House.Object.AllInChildren<RoomPrefabModel>().Where(room => !_rooms.Contains(room));
    public IEnumerable<RoomPrefabModel> KnownRooms => _rooms;

    /// <summary>Whether the player has seen a hole that he can crawl through.</summary>
    public bool Knows(PlayerObstacleController hole) => _lowPlaces.Contains(hole);

    public void Avoid(RoomPrefabModel room) => _rooms.Add(room);

    public void GotOn() => Progress = Clock.RealTime;

    public Sight Remember(ISelectable thing)
    {
        if (!_sights.TryGetValue(thing, out var sight)) _sights[thing] = sight = new Sight(thing);
        return sight;
    }

    /// <summary>Remembers what the player has before him.</summary>
    /// <returns>Whether the player has come into a new room.</returns>
    public bool LookAround()
    {
        if (Clock.RealTime < _next) return false;
        _next = Clock.RealTime + Interval;
        if (!_recalled) Recall();
        foreach (var thing in Body.House.GetObjectComponents<ISelectable>())
            if (!_sights.ContainsKey(thing) && IsInSight(thing) && chance.NextSingle() < habits.Notices)
                Remember(thing);
        foreach (var hole in Body.House.PlayerObstacles)
            if (!Knows(hole) && IsHoleInSight(hole.Transform.Position - new Vector3(0, HoleBelow, 0)) && chance.NextSingle() < habits.Notices)
                _lowPlaces.Add(hole);
        if (AppContext.Resolve<HouseRooms>().At(Body.Eyes.Position) is not { } room || !_rooms.Add(room)) return false;
        _roomNames.Add(room.RoomId);
        GotOn();
        return true;
    }

    private void Recall()
    {
        _recalled = true;
        var known = before!._sights.Values.ToLookup(sight => sight.Name);
        foreach (var thing in Body.House.GetObjectComponents<ISelectable>())
            if (known[thing.Target.Name].FirstOrDefault() is { } sight)
                Remember(thing).Tries = anew ? 0 : sight.Tries;
        _rooms.UnionWith(Body.House.Object.AllInChildren<RoomPrefabModel>().Where(room => before._roomNames.Contains(room.RoomId)));
    }

    private bool IsHoleInSight(Vector3 middle)
    {
        var way = middle - Body.Eyes.Position;
        var distance = way.Length();
        return distance < Sharp && Vector3.Dot(way, Body.Eyes.Forward) > InPicture * distance
            && (Physics.Ray(Body.Eyes.Position, way, distance, _nearest) == 0 || _nearest[0].Distance > distance - HoleDepth);
    }

    private bool IsInSight(ISelectable thing)
    {
        if (thing.Target is not { ActiveInScene: true } target || target.InChildren<Collider>() is not { } shape) return false;
        var way = shape.Bounds.Center - Body.Eyes.Position;
        var distance = way.Length();
        if (distance > Sharp || Vector3.Dot(way, Body.Eyes.Forward) < InPicture * distance) return false;
        return Physics.Ray(Body.Eyes.Position, way / distance, distance + 0.3f, _nearest) > 0 && _nearest[0].Object.InParents<ISelectable>() == thing;
    }
}
