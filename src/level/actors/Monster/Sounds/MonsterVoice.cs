namespace Noxel.Monster;

/// <summary>
/// One hears what it is about. It hums while it knows nothing; the song breaks off when it has heard something. It says one
/// thing at a time.
/// </summary>
public sealed class MonsterVoice : SceneComponent
{
    private const string Folder = "Audio/Sound/Monster";
    private const string Silence = "";
    private const float ScreamPause = 10;
    private const float ScreamTime = 2.5f;
    private const float NearHidingPlace = 5;

    /// <summary>Of giving up and the silence behind it.</summary>
    private const float LoseTime = 5;

    /// <summary>Of drawing in air.</summary>
    private const float NoticeTime = 1.7f;

    /// <summary>Seconds from the start of one song to that of the next. In between one listens for it.</summary>
    private const float ShortestPause = 17, LongestPause = 35;

    /// <summary>Metres at which it is far away, as on another floor, and how many songs of a hundred one hears from there: what never rests frightens nobody.</summary>
    private const int Far = 12, SongsFromAfar = 35;

    /// <summary>How far one hears it, in metres: what concerns the player carries farther.</summary>
    private const float Reach = 15, ReachOfWarning = 36;

    private static readonly string[] Songs = ["Hum1", "Hum2", "Hum3", "Hum4"];
    private static readonly string[] Searches = ["Search", "Search2"];
    private static readonly string[] Waits = ["Idle", "Idle2", Silence];

    private readonly Listening _listening = new();
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    private MonsterController _monster = null!;
    private SoundExtensionComponent _throat = null!;
    private SoundSource _source = null!;
    private MonsterState _state;
    private Action? _next;
    private float _nextTime, _nextSong, _screamed = float.NegativeInfinity;
    private string _song = "", _search = "", _wait = "";
    private bool _alarmed, _searched;

    /// <summary>The part that sounds.</summary>
    public SceneObject Throat { get; private set; } = null!;

    private bool Screams => Clock.Time < _screamed + ScreamTime;

    /// <summary>Called by its clip while it stands.</summary>
    public void OnWait()
    {
        if (_source is { Playing: false }) Say(_wait = Another(Waits, _wait));
    }

    protected override void OnStarted()
    {
        AppContext.Inject(this);
        _monster = Object.RequireComponent<MonsterController>();
        _throat = Throat.RequireComponent<SoundExtensionComponent>();
        _source = Throat.RequireComponent<SoundSource>();
        var world = _world.Require();
        _listening.To<PlayerEvent>(world, PlayerEvent.DIED, _ => _alarmed = false);
        _listening.To<MonsterStateEvent>(world, MonsterStateEvent.CHANGED, evt =>
        {
            if (evt.MonsterState != _state) Change(evt.MonsterState);
        });
    }

    protected override void OnUpdate()
    {
        if (!_searched && IsAboutToSearch())
        {
            _searched = true;
            Say(_search = Another(Searches, _search));
            _next = null;
        }
        if (_next is not { } next || Clock.Time < _nextTime) return;
        _next = null;
        next();
    }

    protected override void OnDestroyed() => _listening.End();

    /// <summary>Not by the game's dice: what one hears must not change what happens.</summary>
    private static string Another(string[] sounds, string last)
    {
        var others = Array.FindAll(sounds, sound => sound != last);
        return others[Random.Shared.Next(others.Length)];
    }

    private void Change(MonsterState state)
    {
        var before = _state;
        _state = state;
        _searched = false;
        _next = null;
        // Its blow has a scream of its own.
        if (!Screams || state == MonsterState.ATTACKING) _throat.StopSound();
        switch (state)
        {
            case MonsterState.PATROLLING when _alarmed:
                _alarmed = false;
                Say("Lose");
                Later(LoseTime, Hum);
                break;
            case MonsterState.PATROLLING: Later(MathF.Max(1.5f, _nextSong - Clock.Time), Hum); break;
            case MonsterState.SEARCHING: Say("Sniff"); break;
            case MonsterState.INVESTIGATING_NOIZE or MonsterState.HEARD_FOOTSTEP:
                // Whoever has shaken it off hears that, too.
                _alarmed = true;
                Say("Notice");
                _searched = true;
                Later(NoticeTime, () => _searched = false);
                break;
            case MonsterState.CHASING_PLAYER:
                _alarmed = true;
                Scream();
                break;
            // Within a frame it may lose the trail and find it again.
            case MonsterState.IDLE when _alarmed && before == MonsterState.NONE: Say("Sniff"); break;
        }
    }

    private void Scream()
    {
        if (Clock.Time > _screamed + ScreamPause)
        {
            Say("Scream");
            _screamed = Clock.Time;
        }
        Later(ScreamTime, Pant);
    }

    private void Pant()
    {
        Say("Pant");
        Later(2.1f, Pant);
    }

    private void Hum()
    {
        if (!IsFarAway() || Random.Shared.Next(100) < SongsFromAfar) Say(_song = Another(Songs, _song));
        _nextSong = Clock.Time + ShortestPause + (LongestPause - ShortestPause) * Random.Shared.NextSingle();
        Later(_nextSong - Clock.Time, Hum);
    }

    private bool IsFarAway() => _world.Require().Player is { } player
        && (NoxelWorld.IsDifferentFloor(player.Transform.Position, Transform.Position) || Vector3.Distance(player.Transform.Position, Transform.Position) > Far);

    /// <summary>Nails along the wood: whoever is inside still has a moment.</summary>
    private bool IsAboutToSearch()
    {
        var place = _state switch
        {
            MonsterState.SEARCH_SAFE_PLACE => _monster.Destination,
            MonsterState.PATROLLING or MonsterState.HEARD_FOOTSTEP or MonsterState.INVESTIGATING_NOIZE
                when _monster.CurrentWaypoint is { InteractObject: SafePlaceController } waypoint => waypoint.Transform.Position,
            _ => null,
        };
        return place is { } goal && _monster.IsNear(goal, NearHidingPlace);
    }

    private void Later(float seconds, Action action) => (_nextTime, _next) = (Clock.Time + seconds, action);

    /// <summary>Only a scream rings out, whatever comes behind it.</summary>
    private void Say(string what)
    {
        if (!Screams) _throat.StopSound();
        if (what == Silence) return;
        _source.Range = what is "Notice" or "Scream" ? ReachOfWarning : Reach;
        _throat.PlaySound(Folder + what);
    }
}
