namespace Noxel.Snapshot.Service;

/// <summary>
/// Decides when the game saves itself: every so often, shortly after something worth it, and whenever closing the window would
/// undo what has just happened to the player.
/// </summary>
public sealed class SnapshotAutosaveProducer : SceneComponent, IWorldServiceInitiable
{
    private const float QuestAutosaveTimeout = 3;
    private const float ButtonTakeTimeout = 2;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<SnapshotAutosaveProducer>();

    private readonly Listening _listening = new();
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private IoCProvider<TutorialService> _tutorialService = null!;
    [Inject] private QuestManager _questManager = null!;
    [Inject] private ButtonService _buttonService = null!;
    [Inject] private PlayerService _playerService = null!;
    [Inject] private SpawnService _spawnService = null!;
    [Inject] private SnapshotSpawnService _snapshotSpawnService = null!;
    [Inject] private IterationService _iterationService = null!;
    [Inject] private SessionService _sessionService = null!;
    [Inject] private NoxelSnapshotService _snapshotService = null!;
    [Inject] private SnapshotNetService _snapshotNetService = null!;
    [Inject] private EarningService _earningService = null!;
    [Inject] private SnapshotAutosaveRepository _autosaveRepository = null!;
    [Inject] private TechSettingsService _techSettingsService = null!;
    [Inject] private SessionRepository _sessionRepo = null!;

    /// <summary>Seconds from one save to the next. With 0, only events save the game.</summary>
    private int _period;
    private float _sincePeriod;

    /// <summary>Real seconds until the save that an event has asked for.</summary>
    private float? _askedIn;
    private bool _paused;

    public bool AutosaveEnabled { get; set; }

    /// <summary>True while a day is played.</summary>
    public bool AutosaveAvailable { get; private set; }

    /// <summary>
    /// False in scenes that move the player and while he dies, or he would resume in the middle of them. Also false before the
    /// tutorial's first lesson: a game left there begins anew.
    /// </summary>
    public bool CanSaveGame => AutosaveAvailable && _world.Get().OrNull() is not null && _playerService.IsPlayerAlive() && !_playerService.AnimationPlaying
        && !_sessionRepo.Require().DayLost && _tutorialService.Require().CanBeSaved;

    private bool IsDue => !_earningService.Waits && (_askedIn <= 0 || (_period > 0 && _sincePeriod >= _period));

    public void Init()
    {
        AutosaveEnabled = _techSettingsService.CurrentTechSettings.AutosaveEnabled;
        var world = _world.Require();
        _listening.To<SettingsEvent>(
            _techSettingsService, SettingsEvent.CHANGED, _ => AutosaveEnabled = _techSettingsService.CurrentTechSettings.AutosaveEnabled);
        _listening.To<SessionFinishedEvent>(_sessionService, SessionFinishedEvent.FINISHED, _ => Suspend());
        _listening.To<SpawnEvent>(_spawnService, SpawnEvent.FINISHED, _ => WarmUp());
        _listening.To<SnapshotEvent>(_snapshotSpawnService, SnapshotEvent.OBJECTS_CREATED, _ => WarmUp());
        _listening.To<IterationEvent>(_iterationService, IterationEvent.START_COMPLETED, OnStartCompleted);
        _listening.To<IterationEvent>(_iterationService, IterationEvent.LOST, _ => KeepLostDay());
        // A scene takes control of the player. If he closes the window during it, he resumes right before it, and not where he was a minute ago.
        _listening.To<PlayerEvent>(world, PlayerEvent.CARRIED, _ =>
        {
            if (CanSaveGame) Save();
        });
        _listening.To<IterationFinishedEvent>(_iterationService, IterationFinishedEvent.FINISHED, _ => Suspend());
        _listening.To<WorldEvent>(world, WorldEvent.PAUSED, _ => _paused = true);
        _listening.To<WorldEvent>(world, WorldEvent.UNPAUSED, _ => _paused = false);
        _listening.To<QuestEvent>(_questManager, QuestEvent.COMPLETED, _ => Ask(QuestAutosaveTimeout));
        _listening.To<QuestStepEvent>(_questManager, QuestStepEvent.STEP_COMPLETED, _ => Ask(QuestAutosaveTimeout));
        _listening.To<ButtonEvent>(_buttonService, ButtonEvent.BUTTON_TAKEN, _ => Ask(ButtonTakeTimeout));
    }

    /// <summary>Saves a lost day at once. Closing the window must neither undo the death nor lose a day that the player has bought.</summary>
    private void KeepLostDay()
    {
        if (!_tutorialService.Require().CanBeSaved) return;
        if (_sessionRepo.Require().IsOver()) _snapshotNetService.Delete().Done();
        else Save();
    }

    /// <summary>A snapshot to send along with a call. Null when the game can't be saved now, or when the player has switched saving off.</summary>
    public GameSnapshot? TakeSnapshot()
    {
        var lost = _sessionRepo.Require() is { DayLost: true } session && !session.IsOver() && _tutorialService.Require().CanBeSaved;
        if (!lost && (!AutosaveEnabled || _paused || !CanSaveGame)) return null;
        (_askedIn, _sincePeriod) = (null, 0);
        return Create();
    }

    /// <summary>The game as it will be once the player has paid for one more day.</summary>
    public GameSnapshot? TakeSnapshotWithBonusLife()
    {
        if (!_tutorialService.Require().CanBeSaved) return null;
        var session = _sessionRepo.Require();
        session.WriteOffBonusLife();
        var game = Create();
        session.ReturnBonusLife();
        return game;
    }

    protected override void OnUpdate()
    {
        _sincePeriod += Clock.Delta;
        if (_askedIn is { } left) _askedIn = left - Clock.RealDelta;
        if (IsDue && AutosaveEnabled && !_paused && CanSaveGame) Save();
    }

    /// <summary>Saves the game when the player comes back to the window, since he may close it next.</summary>
    protected override void OnAppPause(bool paused)
    {
        if (paused || !CanSaveGame) return;
        _snapshotNetService.Save(_snapshotService.CreateSnapshot()).Done(
            saved =>
            {
                if (!saved) _logger.Error("Save gameSnapshot error");
            },
            error =>
            {
                if (error is NetworkAccessException) _logger.Warn("Save gameSnapshot error, network not reachable", error);
                else _logger.Error("Save gameSnapshot error", error);
            });
    }

    protected override void OnDestroyed() => _listening.End();

    private void OnStartCompleted(IterationEvent evt)
    {
        AutosaveAvailable = true;
        _period = Config.AutosaveTimeout;
        if (!evt.Resumed) Ask(0);
    }

    private void Suspend() => (AutosaveAvailable, _askedIn) = (false, null);

    private void Ask(float seconds)
    {
        if (AutosaveAvailable) _askedIn ??= seconds;
    }

    private void Save()
    {
        (_askedIn, _sincePeriod) = (null, 0);
        if (Create() is { } game) _autosaveRepository.Set(game);
    }

    /// <summary>Makes a snapshot behind the loading picture, since the first one of a run takes longer than a frame.</summary>
    private void WarmUp() => Create();

    private GameSnapshot? Create()
    {
        try
        {
            return _snapshotService.CreateSnapshot();
        }
        catch (Exception error)
        {
            _logger.Error("create snapshot error", error);
            return null;
        }
    }
}
