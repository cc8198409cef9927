namespace Noxel.Night;

/// <summary>What the player hears and sees of the monster. His breath says that it is near, his heart that it hunts him, its steps where it is.</summary>
public sealed class Senses(Habits habits, Random chance)
{
    /// <summary>Metres within which the player can see the monster.</summary>
    public const float Sight = 15;

    private const float Interval = 0.2f, StepsHeard = 10, Fastest = 3, GaspHeard = 20;

    /// <summary>For so many seconds, and within so many metres, a noise tells the monster where the player is.</summary>
    private const float Echo = 15, Beside = 2.5f;

    /// <summary>The cosine of half the angle that the player sees.</summary>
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

    /// <summary>Where the monster was when the player last saw or heard it.</summary>
    public Vector3? Known { get; private set; }
    public float SeenAt { get; private set; } = float.NegativeInfinity;

    /// <summary>When the player last had something to fear.</summary>
    public float QuietSince { get; private set; }

    /// <summary>Metres to the monster, as far as the player can tell.</summary>
    public float Near => Clock.RealTime - _heard < 1.5f ? _near : Breath ? StepsHeard : 99;

    /// <summary>Metres a second at which the player saw or heard the monster go.</summary>
    public float Pace { get; private set; } = 2;

    /// <summary>The monster comes nearer: what the player hears grows louder.</summary>
    public bool Approaches { get; private set; }

    /// <summary>The monster has gasped and listens. A player who knows that sound keeps still.</summary>
    public bool Gasps => _heedsGasp && !Danger && Clock.RealTime - _gasp > habits.Reaction;
    public bool Danger => Heart || Sees && _near < (habits.Sneaks ? 4 : 9) * Fear;

    /// <summary>Share of the usual distances at which the player minds the monster.</summary>
    public float Fear { get; set; } = 1;

    /// <summary>The monster is near, but doesn't know of the player.</summary>
    public bool Wary => (Breath || Sees) && (habits.Sneaks || Near < habits.Heeds);

    /// <summary>The player has been in danger long enough to have understood.</summary>
    public bool Alarmed => Danger && Clock.RealTime - _alarm > habits.Reaction;

    /// <summary>A noise has just sounded at that place. The monster comes, and searches the hiding places beside it.</summary>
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
        // Beyond StepsHeard metres the player hears neither the monster's steps nor its humming.
        if (!Sees && distance > StepsHeard) return;
        // The monster sounds different through a floor, so the player knows that its way leads over the stairs.
        if (!Sees && NoxelWorld.IsDifferentFloor(Body.Feet, monster.Transform.Position)) distance = MathF.Max(distance, WayTo(monster));
        Approaches = distance < _near;
        if (Known is { } before && Clock.RealTime - _heard is < 0.3f and var time) Pace = Math.Clamp(Vector3.Distance(before, monster.Transform.Position) / time, Pace, Fastest);
        (Known, _near, _heard) = (monster.Transform.Position, distance, Clock.RealTime);
    }

    private float WayTo(MonsterController monster) =>
        Nav.Path(Body.Feet, monster.Transform.Position, monster.NavFilter, _way) ? NavMeshPathExtension.Length(_way) : float.MaxValue;

    /// <summary>A frightened player also looks over his shoulder.</summary>
    private bool IsInSight(MonsterController monster, Vector3 way, float distance)
    {
        if (Vector3.Dot(way, Body.Eyes.Forward) < InPicture && !(Heart || Breath && chance.NextSingle() < 0.25f)) return false;
        return Physics.Ray(Body.Eyes.Position, way, distance, _nearest) == 0 || _nearest[0].Object.InParents<MonsterController>() == monster;
    }
}
