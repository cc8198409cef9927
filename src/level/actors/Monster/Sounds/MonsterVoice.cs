namespace Noxel.Monster;

/// <summary>
/// Lets the player hear what the monster is doing. It hums while it knows nothing of him, and breaks off the song when it has heard
/// something. It makes one sound at a time.
/// </summary>
public sealed class MonsterVoice : SceneComponent
{
    private const string Folder = "Audio/Sound/Monster";
    private const string Silence = "", Warning = "Notice";
    private const float ScreamPause = 10;
    private const float ScreamTime = 3;

    /// <summary>Seconds of the sigh with which the monster gives up, and of the silence after it.</summary>
    private const float LoseTime = 5;

    /// <summary>Seconds from one pant of the hunting monster to the next.</summary>
    private const float PantTime = 2.1f;

    /// <summary>Seconds, a frame or two, in which the monster may still change its mind before a sound begins.</summary>
    private const float Moment = 0.03f;

    /// <summary>Seconds from the start of one song to the start of the next. In the silence between, the player listens for the monster.</summary>
    private const float ShortestPause = 17, LongestPause = 35;

    /// <summary>
    /// From more than so many metres away, or another floor, the player hears only so many percent of the monster's songs and breaths: sounds that
    /// never stop would frighten nobody.
    /// </summary>
    private const int Far = 12, HeardFromAfar = 35;

    /// <summary>Seconds between the breaths that the monster draws while it stands.</summary>
    private const float WaitPause = 11;

    /// <summary>
    /// Metres from which the player hears the monster. Sounds that concern him carry farther: from 13 metres, through two walls, he can still tell
    /// whether it hunts, searches or has given up.
    /// </summary>
    private const float Reach = 20, ReachOfHunt = 30, ReachOfWarning = 36;

    private static readonly string[] _songs = ["Hum1", "Hum2", "Hum3", "Hum4"];
    private static readonly string[] _searches = ["Search", "Search2"];
    private static readonly string[] _sniffs = ["Sniff", "Sniff2"];
    private static readonly string[] _screams = ["Scream", "Scream2"];
    private static readonly string[] _waits = ["Idle", "Idle2", Silence];

    private readonly Listening _listening = new();
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    private SoundExtensionComponent _throat = null!, _claws = null!;
    private SoundSource _source = null!;
    private MonsterState _state;
    private Action? _next;
    private float _nextTime, _nextSong, _nextWait, _screamEnds, _screamed = float.NegativeInfinity;
    private string _song = "", _search = "", _wait = "", _sniff = "", _scream = "";
    private bool _alarmed;

    /// <summary>The child object that plays the monster's voice.</summary>
    public SceneObject Throat { get; private set; } = null!;

    /// <summary>The child object at arm's length that plays the monster's nails, even while the voice still screams.</summary>
    public SceneObject Claws { get; private set; } = null!;

    private bool IsScreaming => Clock.Time < _screamEnds;

    private bool IsQuietFromAfar => IsFarAway() && Random.Shared.Next(100) >= HeardFromAfar;

    /// <summary>Called by the animation of the standing monster.</summary>
    public void OnWait()
    {
        if (_source.Playing || Clock.Time < _nextWait) return;
        _nextWait = Clock.Time + WaitPause;
        if (!IsQuietFromAfar && (_wait = Another(_waits, _wait)) != Silence) Say(_wait);
    }

    /// <summary>Plays the monster's nails on the wood of a hiding place, then a knock. Its voice falls silent for that, except for a scream.</summary>
    public void Scratch()
    {
        (_next, _nextWait) = (null, Clock.Time + WaitPause);
        if (!IsScreaming) _throat.StopSound();
        _claws.PlaySound(Folder + (_search = Another(_searches, _search)));
    }

    protected override void OnStarted()
    {
        AppContext.Inject(this);
        _throat = Throat.RequireComponent<SoundExtensionComponent>();
        _source = Throat.RequireComponent<SoundSource>();
        _claws = Claws.RequireComponent<SoundExtensionComponent>();
        var world = _world.Require();
        _listening.To<PlayerEvent>(world, PlayerEvent.DIED, _ => _alarmed = false);
        _listening.To<MonsterStateEvent>(world, MonsterStateEvent.CHANGED, evt =>
        {
            if (evt.MonsterState != _state) Change(evt.MonsterState);
        });
    }

    protected override void OnUpdate()
    {
        if (_next is not { } next || Clock.Time < _nextTime) return;
        _next = null;
        next();
    }

    protected override void OnDestroyed() => _listening.End();

    /// <summary>Doesn't draw from the game's own random numbers: which sound is played must not change what happens.</summary>
    private static string Another(string[] sounds, string last)
    {
        var others = Array.FindAll(sounds, sound => sound != last);
        return others[Random.Shared.Next(others.Length)];
    }

    private void Change(MonsterState state)
    {
        var before = _state;
        _state = state;
        _claws.StopSound();
        // The monster still hunts a player who has got out of its sight, and goes on panting.
        if (state is MonsterState.PURSUE or MonsterState.SEARCH_SAFE_PLACE) return;
        _next = null;
        switch (state)
        {
            // The animations of these states play their own sounds.
            case MonsterState.ATTACKING or MonsterState.STUNNED or MonsterState.VICTORY:
                _throat.StopSound();
                _screamEnds = 0;
                break;
            case MonsterState.PATROLLING when _alarmed:
                _alarmed = false;
                Say("Lose", LoseTime, Hum);
                break;
            case MonsterState.PATROLLING: Later(MathF.Max(1.5f, _nextSong - Clock.Time), Hum); break;
            case MonsterState.SEARCHING: Say(_sniff = Another(_sniffs, _sniff)); break;
            case MonsterState.INVESTIGATING_NOIZE or MonsterState.HEARD_FOOTSTEP:
                // An alarmed monster sighs when it gives up, so that the player hears that he has shaken it off.
                _alarmed = true;
                Say(Warning);
                break;
            case MonsterState.CHASING_PLAYER:
                _alarmed = true;
                // If the monster strikes at once, the player hears only the blow.
                Later(Moment, Hunt);
                break;
            // The monster has lost the trail. It sniffs only now, since after NONE it may find the trail again within a frame.
            case MonsterState.IDLE when _alarmed && before == MonsterState.NONE: Say(_sniff = Another(_sniffs, _sniff)); break;
        }
    }

    private void Hunt()
    {
        if (Clock.Time > _screamed + ScreamPause)
        {
            Say(_scream = Another(_screams, _scream));
            (_screamed, _screamEnds) = (Clock.Time, Clock.Time + ScreamTime);
        }
        Pant();
    }

    private void Pant() => Say("Pant", PantTime, Pant);

    private void Hum()
    {
        var pause = ShortestPause + (LongestPause - ShortestPause) * Random.Shared.NextSingle();
        _nextSong = Clock.Time + pause;
        if (IsQuietFromAfar) Later(pause, Hum);
        else Say(_song = Another(_songs, _song), pause, Hum);
    }

    private bool IsFarAway() => _world.Require().Player is { } player
        && (NoxelWorld.IsDifferentFloor(player.Transform.Position, Transform.Position) || Vector3.Distance(player.Transform.Position, Transform.Position) > Far);

    private void Later(float seconds, Action action) => (_nextTime, _next) = (Clock.Time + seconds, action);

    /// <summary>A warning or a scream breaks off every sound but a scream. All other sounds wait until the monster is silent.</summary>
    private void Say(string what, float pause = 0, Action? next = null)
    {
        var warns = what == Warning || _screams.Contains(what);
        if (IsScreaming || _source.Playing && !warns)
        {
            Later(Moment, () => Say(what, pause, next));
            return;
        }
        _throat.StopSound();
        _source.Range = what == Warning || _screams.Contains(what) ? ReachOfWarning : _songs.Contains(what) || _waits.Contains(what) ? Reach : ReachOfHunt;
        _throat.PlaySound(Folder + what);
        if (next != null) Later(pause, next);
    }
}
