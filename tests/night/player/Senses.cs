namespace Noxel.Night;

/// <summary>What he hears and sees of the monster. Breath says that it is near, the heart that it hunts him, steps where it is.</summary>
public sealed class Senses(Habits habits, Random chance)
{
    /// <summary>Metres.</summary>
    public const float Sight = 15;

    private const float Interval = 0.2f, StepsHeard = 10, Fastest = 3, GaspHeard = 20;

    /// <summary>Seconds and metres in which a noise tells where he is.</summary>
    private const float Echo = 15, Beside = 2.5f;

    /// <summary>Cosine of half the picture's width.</summary>
    private const float InPicture = 0.64f;

    private readonly RayHit[] _nearest = new RayHit[1];
    private readonly NavPath _way = new();
    private MonsterController? _monster;
    private float _next, _near, _alarm = float.MaxValue, _heard = float.NegativeInfinity, _gasp = float.MaxValue;
    private bool _heedsGasp;
    private Vector3 _noise;
    private float _noiseAt = float.NegativeInfinity;

    public bool Breath { get; private set; }
    public bool Heart { get; private set; }
    public bool Sees { get; private set; }

    /// <summary>Where it was when he last saw or heard it.</summary>
    public Vector3? Known { get; private set; }
    public float SeenAt { get; private set; } = float.NegativeInfinity;

    /// <summary>Since then there was nothing to fear.</summary>
    public float QuietSince { get; private set; }

    /// <summary>Metres to the monster, as far as he can tell.</summary>
    public float Near => Clock.RealTime - _heard < 1.5f ? _near : Breath ? StepsHeard : 99;

    /// <summary>Metres a second that it was seen or heard to go.</summary>
    public float Pace { get; private set; } = 2;

    /// <summary>What he hears grows louder.</summary>
    public bool Approaches { get; private set; }

    /// <summary>It has drawn in its breath and listens. Whoever knows that keeps still.</summary>
    public bool Gasps => _heedsGasp && !Danger && Clock.RealTime - _gasp > habits.Reaction;
    public bool Danger => Heart || Sees && _near < (habits.Sneaks ? 4 : 9) * Fear;

    /// <summary>Share of the usual distances at which he minds it.</summary>
    public float Fear { get; set; } = 1;

    /// <summary>It is about, but doesn't know of him.</summary>
    public bool Wary => (Breath || Sees) && (habits.Sneaks || Near < habits.Heeds);

    /// <summary>He has been in danger long enough to have understood.</summary>
    public bool Alarmed => Danger && Clock.RealTime - _alarm > habits.Reaction;

    /// <summary>Something sounded there just now. It comes, and looks into what stands beside it.</summary>
    public bool IsGivenAway(Vector3 place) => Clock.RealTime - _noiseAt < Echo && Vector3.Distance(place, _noise) < Beside;

    public void Wake()
    {
        (Breath, Heart, Sees, Known, _alarm, QuietSince) = (false, false, false, null, float.MaxValue, Clock.RealTime);
    }

    public void Feel()
    {
        if (Clock.RealTime < _next) return;
        _next = Clock.RealTime + Interval;
        var sounds = AppContext.Resolve<SoundService>();
        (Breath, Heart) = (sounds.IsClipPlaying(Sounds.BREATH.SoundName), sounds.IsClipPlaying(Sounds.HEART_ATTACK.SoundName));
        if (_monster is not { Alive: true })
        {
            _monster = Body.House.FindComponent<MonsterController>();
            Body.House.AddListener<NoizeEvent>(NoizeEvent.SOUNDED, evt => (_noise, _noiseAt) = (evt.NoizePoint, Clock.RealTime));
        }
        if (_monster is { Object.Active: true }) Notice(_monster);
        else Sees = false;
        var gasps = _monster is { Object.Active: true, Listens: true } && Vector3.Distance(_monster.Transform.Position, Body.Feet) < GaspHeard;
        if (!gasps) _gasp = float.MaxValue;
        else if (_gasp == float.MaxValue) (_gasp, _heedsGasp) = (Clock.RealTime, chance.NextSingle() < habits.Freezes);
        if (Danger || Wary) QuietSince = Clock.RealTime;
        if (!Danger) _alarm = float.MaxValue;
        else if (_alarm == float.MaxValue) _alarm = Clock.RealTime;
    }

    private void Notice(MonsterController monster)
    {
        var way = monster.MonsterHead.Transform.Position - Body.Eyes.Position;
        var distance = way.Length();
        Sees = distance < Sight && IsInSight(monster, way / distance, distance);
        if (Sees) SeenAt = Clock.RealTime;
        // It walks or hums.
        if (!Sees && distance > StepsHeard) return;
        // Through a floor it sounds another way, and is as far off as the stairs.
        if (!Sees && NoxelWorld.IsDifferentFloor(Body.Feet, monster.Transform.Position)) distance = MathF.Max(distance, WayTo(monster));
        Approaches = distance < _near;
        if (Known is { } before && Clock.RealTime - _heard is < 0.3f and var time) Pace = Math.Clamp(Vector3.Distance(before, monster.Transform.Position) / time, Pace, Fastest);
        (Known, _near, _heard) = (monster.Transform.Position, distance, Clock.RealTime);
    }

    private float WayTo(MonsterController monster) =>
        Nav.Path(Body.Feet, monster.Transform.Position, monster.NavFilter, _way) ? NavMeshPathExtension.Length(_way) : float.MaxValue;

    /// <summary>Who is afraid looks over his shoulder.</summary>
    private bool IsInSight(MonsterController monster, Vector3 way, float distance)
    {
        if (Vector3.Dot(way, Body.Eyes.Forward) < InPicture && !(Heart || Breath && chance.NextSingle() < 0.25f)) return false;
        return Physics.Ray(Body.Eyes.Position, way, distance, _nearest) == 0 || _nearest[0].Object.InParents<MonsterController>() == monster;
    }
}
