namespace Noxel.Player;

/// <summary>How often the player has read a lesson on each cause of death, in all his games.</summary>
public sealed class LearnedLessonsRepository() : DereDud.Repository.LocalPrefsSingleRepository<Dictionary<string, int>>("learnedLessons");

/// <summary>Tells a killed player in the morning what gave him away, and where his things lie.</summary>
public sealed class DeathLessonService : SceneComponent, IWorldServiceInitiable
{
    /// <summary>A player who dies within so many seconds after the monster found him in hiding died of that. If he lives longer, he got away.</summary>
    private const float Death = 10;

    /// <summary>If the monster follows a noise within so many seconds after a trap has snapped, the trap was the noise.</summary>
    private const float Snap = 2;

    /// <summary>Seconds for which the lesson is shown while the player looks around.</summary>
    private const int ReadTime = 9;

    private const string Trap = "#death_trap", Seen = "#death_seen";

    /// <summary>The text for what started a hunt, by the monster's first state in it.</summary>
    private static readonly Dictionary<MonsterState, string> _leads = new()
    {
        [MonsterState.CHASING_PLAYER] = Seen,
        [MonsterState.ATTACKING] = Seen,
        [MonsterState.HEARD_FOOTSTEP] = "#death_steps",
        [MonsterState.INVESTIGATING_NOIZE] = "#death_noise",
    };

    /// <summary>The text for why the monster looked into the player's hiding place, by its state at the time.</summary>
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
    [Inject] private LearnedLessonsRepository _learnedLessons = null!;
    private MonsterState _monsterState;
    private string? _lead, _found, _reason;
    private float _foundTime, _trapTime = float.NegativeInfinity;
    private Vector3? _things;

    /// <summary>Where the monster had last noticed the player when the game was left in the middle of its hunt.</summary>
    private Vector3? _oldLead;

    /// <summary>The text that the player hasn't read yet.</summary>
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
        // The black screen shows no lesson to a player who knows mornings, and another player may have skipped it.
        _listening.To<IterationEvent>(_iterationService, IterationEvent.START_COMPLETED, evt =>
        {
            _oldLead = evt.Resumed ? world.Monster.Lead : null;
            if (TakeLesson() is { Length: > 0 } lesson)
                _notificationService.ShowAlertNotification(AlertNotification.Create(lesson).Controller(typeof(LessonNotificationPanel)).Timeout(ReadTime).Get());
        });
    }

    /// <summary>The monster has looked into the player's hiding place.</summary>
    public void Remember()
    {
        // The noise may have been a trap, or no noise at all.
        var known = _monsterState == MonsterState.INVESTIGATING_NOIZE && _lead is Trap or Seen;
        (_found, _foundTime) = (known ? _lead : _searches.GetValueOrDefault(_monsterState), Clock.Time);
    }

    /// <summary>Returns the lesson once, a line for each part; empty after a day without a death.</summary>
    public string TakeLesson()
    {
        var lesson = Lesson;
        if (_reason is { } reason)
        {
            var learned = _learnedLessons.Get() ?? [];
            learned[reason] = learned.GetValueOrDefault(reason) + 1;
            _learnedLessons.Set(learned);
        }
        (_reason, _found, _things) = (null, null, null);
        return lesson;
    }

    protected override void OnDestroyed() => _listening.End();

    /// <summary>The first text for a reason says what gave the player away. Later ones say by turns what would have helped.</summary>
    private string Continue(string reason)
    {
        var times = _learnedLessons.Get()?.GetValueOrDefault(reason) ?? 0;
        return times == 0 ? reason : reason + (times % 2 == 1 ? "2" : "3");
    }

    private void Follow(MonsterState state)
    {
        // The monster saw the player hide and drags him out at once: remember that as the cause of death.
        if (_monsterState == MonsterState.SEARCH_SAFE_PLACE && state == MonsterState.CHASING_PLAYER) Remember();
        _monsterState = state;
        if (state == MonsterState.INVESTIGATING_NOIZE && Clock.Time < _trapTime + Snap) _lead = Trap;
        else if (state == MonsterState.PATROLLING) _lead = null;
        // In a resumed hunt the monster goes to its old lead as if it had heard a noise there.
        else if (state == MonsterState.INVESTIGATING_NOIZE && _oldLead != null && _world.Require().Monster.Lead == _oldLead) _lead ??= Seen;
        // The monster always sees the player before it kills him. If a sound had led it there, the sound is the reason.
        else if (_lead is null or Seen) _lead = _leads.GetValueOrDefault(state, _lead!);
    }
}
