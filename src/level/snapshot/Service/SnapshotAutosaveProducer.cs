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

    /// <summary>Seconds; without a period only what happens saves the game.</summary>
    private int _period;
    private float _sincePeriod;

    /// <summary>Real seconds until the save that something has asked for.</summary>
    private float? _askedIn;
    private bool _paused;

    public bool AutosaveEnabled { get; set; }

    /// <summary>A day runs.</summary>
    public bool AutosaveAvailable { get; private set; }

    /// <summary>
    /// Not in scenes that move the player, nor while he dies: he would wake up in the middle of them. Nor before the tutorial's
    /// first lesson: that evening begins anew.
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
        // Whoever closes the window in the scene stands before it again, and not where he was a minute ago.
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

    /// <summary>A day that is lost stays lost, and one that was bought for it stays bought.</summary>
    private void KeepLostDay()
    {
        if (!_tutorialService.Require().CanBeSaved) return;
        if (_sessionRepo.Require().IsOver()) _snapshotNetService.Delete().Done();
        else Save();
    }

    /// <summary>For a call that goes along with it. None when the game can't be saved now, or the player doesn't want it.</summary>
    public GameSnapshot? TakeSnapshot()
    {
        if (!AutosaveEnabled || _paused || !CanSaveGame) return null;
        (_askedIn, _sincePeriod) = (null, 0);
        return Create();
    }

    /// <summary>The game as it goes on once one more day is paid for.</summary>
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

    /// <summary>Whoever comes back to the window may close it next.</summary>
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

    /// <summary>The first snapshot of a run takes longer than a frame. This one is made while the loading picture still stands.</summary>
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
