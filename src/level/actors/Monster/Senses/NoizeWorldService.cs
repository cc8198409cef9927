namespace Noxel.Monster;

/// <summary>The monster's hearing: keeps the noises that things made since it last listened, such as a door or a vase that breaks.</summary>
public sealed class NoizeWorldService : SceneComponent, IWorldServiceInitiable
{
    /// <summary>Metres within which the monster ignores the sound of a door: most likely it has opened that door itself.</summary>
    private const float DistanceHearingDoor = 2;
    private const float MaxDistanceToNavmesh = 2;

    /// <summary>Seconds after which a noise is forgotten if the monster was too busy to listen.</summary>
    private const float EchoTime = 3;

    private readonly record struct NoisyObject(float NoizeLevel, SceneObject? Target, Vector3 NoizePoint, float Time);

    private readonly Listening _listening = new();
    private readonly NavPath _path = new();
    private readonly List<NoisyObject> _noisyObjects = [];
    private readonly List<WorldObjectType> _ignoredWorldObjectTypes = [];
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private SessionRepository _sessionRepo = null!;

    public void Init()
    {
        _listening.To<NoizeEvent>(_world.Require(), NoizeEvent.SOUNDED, OnSounded);
        _listening.To<PlayerEvent>(_world.Require(), PlayerEvent.DIED, _ => _noisyObjects.Clear());
        if (!_sessionRepo.Require().HasOption(LevelOption.MONSTER_CAN_HEAR_DOORS)) _ignoredWorldObjectTypes.Add(WorldObjectType.DOOR);
    }

    /// <summary>Where the monster hears something. Only the first noise that counts is considered, and all are forgotten then.</summary>
    public Vector3? CheckNoize(MonsterController monster, float distance)
    {
        if (_noisyObjects.Count == 0) return null;
        Vector3? heard = null;
        foreach (var noise in _noisyObjects)
        {
            if (Clock.Time > noise.Time + EchoTime || noise.Target is not { Alive: true } source || CantBeHeard(source) || DoorCantBeHeard(source, monster)) continue;
            var length = CalculatePath(monster, noise.NoizePoint);
            if (length >= 0 && length < noise.NoizeLevel * distance) heard = noise.NoizePoint;
            break;
        }
        _noisyObjects.Clear();
        return heard;
    }

    protected override void OnDestroyed() => _listening.End();

    private static bool DoorCantBeHeard(SceneObject source, MonsterController monster) =>
        source.Get<IDoorController>() != null && monster.IsNear(source.Transform.Position, DistanceHearingDoor);

    private bool CantBeHeard(SceneObject source) => source.Get<IWorldObject>() is { } thing && _ignoredWorldObjectTypes.Contains(thing.ObjectType);

    private void OnSounded(NoizeEvent evt)
    {
        var noise = new NoisyObject(evt.NoizeLevel, evt.Target, evt.NoizePoint, Clock.Time);
        if (!_noisyObjects.Contains(noise)) _noisyObjects.Add(noise);
    }

    /// <summary>Length of the way to the noise, or to the floor nearest to it, in metres; -1 when no way leads there.</summary>
    private float CalculatePath(MonsterController monster, Vector3 point)
    {
        var start = monster.Transform.Position;
        if (Nav.Path(start, point, monster.NavFilter, _path)) return _path.Length();
        return Nav.Nearest(point, MaxDistanceToNavmesh, monster.NavFilter, out var near) && Nav.Path(start, near, monster.NavFilter, _path)
            ? _path.Length()
            : -1;
    }
}

/// <summary>The monster's ear for steps: keeps the player's last step for a moment, so a player who stands still is soon silent.</summary>
public sealed class FootstepsNoizeWorldService : SceneComponent, IWorldServiceInitiable
{
    private const float PlayerFootstepsEchoTime = 0.5f;

    /// <summary>A shut door on the way muffles a step like so many metres more.</summary>
    private const float Door = 2.5f;

    private readonly Listening _listening = new();
    private readonly NavPath _path = new();
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private SafePlaceWorldService _safePlaceWorldService = null!;
    private Vector3 _position;
    private float _noizeLevel;
    private float? _soundTime;

    public void Init() => _listening.To<PlayerFootstepsEvent>(_world.Require(), PlayerFootstepsEvent.SOUNDED, evt =>
        (_position, _noizeLevel, _soundTime) = (evt.Target!.Transform.Position, evt.NoizeLevel, Clock.Time));

    public Vector3? CheckNoize(MonsterController monster) => CanHearPlayersFootsteps(monster) ? _position : null;

    public bool IsEchoTimeExpired() => _soundTime is not { } time || time + PlayerFootstepsEchoTime < Clock.Time;

    public bool CanHearPlayersFootsteps(MonsterController monster)
    {
        if (IsEchoTimeExpired() || _safePlaceWorldService.IsPlayerInSafePlace()) return false;
        var (ears, earshot) = (monster.Transform.Position, monster.HearingPlayerDistance * _noizeLevel);
        // No way is shorter than the straight line, so steps far away need no search for a way.
        return Vector3.Distance(ears, _position) < earshot
            && monster.FindWayTo(_position, _path) && _path.Length() + _path.ClosedLinks * Door < earshot;
    }

    protected override void OnDestroyed() => _listening.End();
}
