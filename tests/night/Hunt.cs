namespace Noxel.Night;

/// <summary>Records when the player and the monster see and hear each other.</summary>
internal sealed class Hunt
{
    /// <summary>Metres, and degrees to both sides, within which the player notices the monster, and metres of its way within which he hears its steps.</summary>
    private const float Sight = 15, HalfView = 50, Steps = 10;

    /// <summary>Seconds without sight after which the two meet anew, and after which a sound no longer counts as a warning.</summary>
    private const double Apart = 45, Warning = 2;

    /// <summary>Metres from a noise at which the monster has found its place, and seconds in which it answers a noise.</summary>
    private const float Found = 2.2f, Answers = 4;

    /// <summary>Seconds from one check of what the player hears to the next.</summary>
    private const double Listening = 0.2;

    private const int AllButBodies = ~(1 << (int)WorldLayers.IGNORE_RAYCAST | 1 << (int)WorldLayers.PLAYER);

    private readonly NoxelWorld _house;
    private readonly GameRecord _record;
    private readonly SoundService _sounds = AppContext.Resolve<SoundService>();
    private readonly RayHit[] _hits = new RayHit[1];
    private readonly NavPath _way = new();
    private double _met = double.NegativeInfinity, _heard, _nextListen, _quietSince;
    private readonly List<(Vector3 Place, double Time)> _noises = [];
    private List<Vector3>? _called;
    private MonsterState _state;
    private readonly Action<string> _tell;
    private bool _hunts;

    /// <param name="tell">Is told what the monster is doing, for a person who watches the game.</param>
    public Hunt(NoxelWorld house, GameRecord record, Action<string> tell)
    {
        _tell = tell;
        (_house, _record, Monster) = (house, record, house.Monster);
        house.AddListener<MonsterStateEvent>(MonsterStateEvent.CHANGED, OnMonsterChanged);
        house.AddListener<NoizeEvent>(NoizeEvent.SOUNDED, OnNoise);
    }

    public MonsterController Monster { get; }

    /// <summary>Whether the player has just heard that the monster is near: by its steps, or by his own frightened breath.</summary>
    public bool Warned => _record.Played - _heard <= Warning;

    public void BeginDay() => (_hunts, _heard, _quietSince) = (false, double.NegativeInfinity, _record.Played);

    public void Watch()
    {
        var (now, sees) = (_record.Played, Sees(_house.Player!));
        if (sees) _record.FirstSight ??= now;
        if (sees || _state == MonsterState.CHASING_PLAYER)
        {
            if (now - _met > Apart) _record.Meetings++;
            _met = now;
        }
        FollowNoise();
        if (now >= _nextListen)
        {
            _nextListen = now + Listening;
            if (Hears(_house.Player!)) _heard = now;
        }
        if (sees || _hunts || now - _heard < Listening) _quietSince = now;
        _record.LongestQuiet = Math.Max(_record.LongestQuiet, now - _quietSince);
    }

    private void OnNoise(NoizeEvent evt)
    {
        _noises.RemoveAll(noise => _record.Played - noise.Time > Answers || noise.Place == evt.NoizePoint);
        _noises.Add((evt.NoizePoint, _record.Played));
        // The monster may turn to a newer noise on its way.
        _called?.Add(evt.NoizePoint);
    }

    private void FollowNoise()
    {
        if (_called == null || !_called.Exists(place => MathF.Abs(place.Y - Monster.Transform.Position.Y) < 2.5f
                && Vector3.Distance(place with { Y = Monster.Transform.Position.Y }, Monster.Transform.Position) < Found)) return;
        (_record.Noises, _record.NoisesFound, _called) = (_record.Noises + 1, _record.NoisesFound + 1, null);
    }

    private void OnMonsterChanged(MonsterStateEvent evt)
    {
        if (evt.MonsterState == MonsterState.INVESTIGATING_NOIZE && _state != evt.MonsterState) _called = [.. _noises.Select(noise => noise.Place)];
        else if (evt.MonsterState is MonsterState.IDLE or MonsterState.PATROLLING && _called != null) (_record.Noises, _called) = (_record.Noises + 1, null);
        else if (evt.MonsterState != MonsterState.INVESTIGATING_NOIZE) _called = null;
        if (_state != evt.MonsterState) _tell($"    {evt.MonsterState} at {Monster.Transform.Position:0.0}, the player at {_house.Player!.Transform.Position:0.0}, {Vector3.Distance(Monster.Transform.Position, _house.Player.Transform.Position):0.0} m away");
        _state = evt.MonsterState;
        var hunts = _state is MonsterState.CHASING_PLAYER or MonsterState.ATTACKING or MonsterState.ATTACKED
            || _hunts && _state is MonsterState.PURSUE or MonsterState.SEARCH_SAFE_PLACE;
        if (hunts && !_hunts) _record.Chases++;
        _hunts = hunts;
    }

    private bool Hears(PlayerController player) => _sounds.IsClipPlaying(Sounds.BREATH.SoundName)
        || Monster.Moving && Vector3.Distance(Monster.Transform.Position, player.Transform.Position) < Steps
            && Nav.Path(player.Transform.Position, Monster.Transform.Position, Monster.NavFilter, _way) && _way.Length() < Steps;

    private bool Sees(PlayerController player)
    {
        if (!Monster.Object.Active) return false;
        var eyes = player.MainCameraContainer.Transform;
        var way = Monster.MonsterHead.Transform.Position - eyes.Position;
        var distance = way.Length();
        if (distance > Sight || Vector3.Dot(way / distance, eyes.Forward) < MathF.Cos(float.DegreesToRadians(HalfView))) return false;
        return Physics.Ray(eyes.Position, way / distance, distance, _hits, AllButBodies) == 0 || _hits[0].Object.InParents<MonsterController>() == Monster;
    }
}
