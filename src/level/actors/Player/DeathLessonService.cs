namespace Noxel.Player;

/// <summary>Whoever was killed reads in the morning what gave him away, and where his things lie.</summary>
public sealed class DeathLessonService : SceneComponent, IWorldServiceInitiable
{
    /// <summary>Seconds from being found in hiding to the end. Who lives longer got away.</summary>
    private const float Death = 10;

    /// <summary>Seconds in which the monster makes up its mind about a trap's noise.</summary>
    private const float Snap = 2;

    /// <summary>Of a lesson over the house. He looks around meanwhile.</summary>
    private const int ReadTime = 9;

    private const string Trap = "#death_trap", Seen = "#death_seen";

    /// <summary>How a hunt begins.</summary>
    private static readonly Dictionary<MonsterState, string> _leads = new()
    {
        [MonsterState.CHASING_PLAYER] = Seen,
        [MonsterState.ATTACKING] = Seen,
        [MonsterState.HEARD_FOOTSTEP] = "#death_steps",
        [MonsterState.INVESTIGATING_NOIZE] = "#death_noise",
    };

    /// <summary>What it is about when it looks into a hiding place.</summary>
    private static readonly Dictionary<MonsterState, string> _searches = new()
    {
        [MonsterState.SEARCH_SAFE_PLACE] = "#hiding_seen",
        [MonsterState.HEARD_FOOTSTEP] = "#hiding_steps",
        [MonsterState.INVESTIGATING_NOIZE] = "#hiding_noise",
        [MonsterState.PATROLLING] = "#hiding_rounds",
    };

    private readonly Listening _listening = new();
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private IoCProvider<ToolService> _toolService = null!;
    [Inject] private SuggestMessageService _suggestMessageService = null!;
    [Inject] private L10nService _l10nService = null!;
    [Inject] private IterationService _iterationService = null!;
    [Inject] private NotificationService _notificationService = null!;
    private readonly Dictionary<string, int> _learned = [];
    private MonsterState _monsterState;
    private string? _lead, _found, _reason;
    private float _foundTime, _trapTime = float.NegativeInfinity;
    private Vector3? _things;

    /// <summary>Not read yet.</summary>
    public string Lesson
    {
        get
        {
            List<string> lines = [];
            if (_reason is { } reason) lines.Add(_l10nService.Message(Continue(reason)));
            if (_things is { } place)
                lines.Add(_l10nService.Message("#death_things", new Dictionary<string, string> { ["room"] = _suggestMessageService.NameRoom(place) }));
            return string.Join('\n', lines);
        }
    }

    public void Init()
    {
        var world = _world.Require();
        _listening.To<MonsterStateEvent>(world, MonsterStateEvent.CHANGED, evt => Follow(evt.MonsterState));
        _listening.To<HitEvent>(world, HitEvent.CRITICAL_HIT, _ => (_reason, _lead) = (_found != null && Clock.Time < _foundTime + Death ? _found : _lead, null));
        _listening.To<TrapEvent>(world, TrapEvent.TRAP_CAPTURED, _ =>
        {
            _trapTime = Clock.Time;
            if (_monsterState == MonsterState.INVESTIGATING_NOIZE) _lead = Trap;
        });
        _listening.To<TrapEvent>(world, TrapEvent.TRAP_CRITICAL_HIT, _ => _reason = "#death_inTrap");
        _listening.To<ToolEvent>(_toolService.Require(), ToolEvent.DROPPED, evt =>
        {
            if (world.Player is { AnimationPlaying: true }) _things = evt.Tool?.Target.Transform.Position;
        });
        // What he had no time to read in the dark.
        _listening.To<IterationEvent>(_iterationService, IterationEvent.START_COMPLETED, _ =>
        {
            if (TakeLesson() is { Length: > 0 } lesson)
                _notificationService.ShowAlertNotification(AlertNotification.Create(lesson).Controller(typeof(LessonNotificationPanel)).Timeout(ReadTime).Get());
        });
    }

    /// <summary>The monster has looked into the player's hiding place.</summary>
    public void Remember() =>
        (_found, _foundTime) = (_monsterState == MonsterState.INVESTIGATING_NOIZE && _lead == Trap ? Trap : _searches.GetValueOrDefault(_monsterState), Clock.Time);

    /// <summary>A line for each, once; empty after a night without a death.</summary>
    public string TakeLesson()
    {
        var lesson = Lesson;
        if (_reason is { } reason) _learned[reason] = _learned.GetValueOrDefault(reason) + 1;
        (_reason, _found, _things) = (null, null, null);
        return lesson;
    }

    protected override void OnDestroyed() => _listening.End();

    /// <summary>First what gave him away, then by turns what would have helped.</summary>
    private string Continue(string reason)
    {
        var times = _learned.GetValueOrDefault(reason);
        return times == 0 ? reason : reason + (times % 2 == 1 ? "2" : "3");
    }

    private void Follow(MonsterState state)
    {
        // Whom it saw climb in, it pulls out without looking.
        if (_monsterState == MonsterState.SEARCH_SAFE_PLACE && state == MonsterState.CHASING_PLAYER) Remember();
        _monsterState = state;
        if (state == MonsterState.INVESTIGATING_NOIZE && Clock.Time < _trapTime + Snap) _lead = Trap;
        else if (state == MonsterState.PATROLLING) _lead = null;
        // The monster sees everybody whom it kills. If a sound led it to him, that is the reason.
        else if (_lead is null or Seen) _lead = _leads.GetValueOrDefault(state, _lead!);
    }
}
