namespace Noxel.Session.Service;

/// <summary>
/// Runs a game from its start to its end, and announces both. The part of the game that surrounds the house listens: it decorates,
/// asks how a lost game goes on, and shows the result.
/// </summary>
public sealed class SessionService : GameEventDispatcher, IConfigurable
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<SessionService>();

    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private IoCProvider<SpawnService> _spawnService = null!;
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private IoCProvider<NotificationManager> _notificationManager = null!;
    [Inject] private IoCProvider<SessionCutscenePresentator> _cutscenePresentator = null!;
    [Inject] private IoCProvider<PauseService> _pauseService = null!;
    [Inject] private TechSettingsService _techSettingsService = null!;
    [Inject] private IoCProvider<INavigation> _navigation = null!;
    [Inject] private WatchdogService _watchdogService = null!;
    [Inject] private IoCProvider<NoxelBuilderManager> _builderManager = null!;
    [Inject] private IterationService _iterationService = null!;
    [Inject] private SessionRepository _sessionRepo = null!;
    [Inject] private IoCProvider<TutorialService> _tutorialService = null!;
    [Inject] private AudioService _audioService = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [Inject] private DialogService _dialogService = null!;
    [Inject] private SnapshotSpawnService _snapshotSpawnService = null!;
    [Inject] private SnapshotNetService _snapshotNetService = null!;
    private bool _loading;

    public GameSession GameSession => _sessionRepo.Require();

    public void Configure() =>
        _iterationService.AddListener<IterationFinishedEvent>(IterationFinishedEvent.FINISHED, OnIterationFinished);

    /// <summary>Opens the house for a new game. Does nothing while another game is loading.</summary>
    public void CreateSession(GameSession session)
    {
        if (_loading) return;
        _logger.Debug("Create Session");
        Load(session, CreateNewWorld).Catch(_ => _dialogService.ShowDefaultError(null)).Done();
    }

    /// <summary>Opens the house for a saved game. When this resolves, the things are there, but not yet in their saved states.</summary>
    public IPromise CreateSnapshotSession(GameSession session)
    {
        if (_loading) return Promise.Rejected(new InvalidOperationException("Another level is loading"));
        _logger.Debug("Create Snapshot Session");
        return Load(session, async () =>
        {
            try
            {
                await CreateSnapshotWorld();
            }
            catch
            {
                await _snapshotNetService.CheckAgain().AsTask();
                throw;
            }
        });
    }

    /// <summary>Starts the same game again from its first day, without the tutorial.</summary>
    public void ReplaySession()
    {
        _logger.Debug("Replay Session");
        var session = GameSession;
        session.Reset();
        session.NeedTutorial = session.BeganTaught = false;
        CreateSession(session);
    }

    /// <summary>Starts the next day, which costs a life.</summary>
    public IPromise StartIteration()
    {
        _logger.Debug("Start Iteration");
        GameSession.WriteOffLife();
        return _iterationService.StartIteration();
    }

    /// <summary>Resumes a saved game whose day was lost, and goes on with what follows a death.</summary>
    public void ResumeLostDay()
    {
        _iterationService.ResumeLostDay();
        LoseIteration();
    }

    public void LoseGame()
    {
        _logger.Debug("Lose");
        Finish(FinishReason.DIE, QuestType.MAIN_DOOR, _cutscenePresentator.Require().ShowDieCutscene);
    }

    /// <summary>The player leaves the house. The caller opens the menu.</summary>
    public void CloseSession()
    {
        _logger.Debug("Close Session");
        // A player who leaves during his morning has not finished loading, and never will.
        _loading = false;
        _world.Require().WorldEnabled = false;
        _iterationService.CloseIteration();
        DispatchFinished(FinishReason.EXIT, QuestType.MAIN_DOOR);
    }

    public void RemoveAllPlayerLives() => GameSession.ForceDie();

    /// <summary>Loads a level. If that fails, the player comes back to the menu.</summary>
    private IPromise Load(GameSession session, Func<Task> createWorld)
    {
        _loading = true;
        _sessionRepo.Set(session);
        return _navigation.Require().LoadLocationScreen()
            .Then(() =>
            {
                _techSettingsService.KeepFirstGame(session.NeedTutorial);
                _techSettingsService.IncreasePlayCount();
                _audioService.Mute();
                // The last level may have ended in a pause.
                _pauseService.Require().PrepareLevel();
                return createWorld().AsPromise();
            })
            .Then(() => { _loading = false; })
            .Catch(error =>
            {
                _loading = false;
                _logger.Error("The level can't be loaded", error);
                _overlayManager.HidePreloader();
                _audioService.UnMute();
                return _navigation.Require().LoadMenuScreen(showAd: false, showAdvice: false).Then(() => Promise.Rejected(error));
            });
    }

    /// <summary>Builds the house over several frames, so that the loading picture keeps moving.</summary>
    private async Task CreateNewWorld()
    {
        await Frames.Next();
        await BuildWorld();
        Dispatch(new SessionStartEvent(SessionStartEvent.HOUSE_BUILT, resumed: false));
        SpawnStarts();
        await _spawnService.Require().SpawnScenarioObjects();
        await Frames.Next();
        await Nav.BuildBeside();
        if (GameSession.NeedTutorial) await _tutorialService.Require().Run().AsTask();
        // The day and the game start in the same frame, since a listener to the day's start may ask how long the game has been played.
        await StartIteration().Then(() => DispatchStarted(resumed: false)).AsTask();
    }

    private async Task CreateSnapshotWorld()
    {
        await Frames.Next();
        await BuildWorld();
        SpawnStarts();
        await _snapshotSpawnService.SpawnObjectsBySnapshots().AsTask();
        // From here on nothing may wait for a frame: the monster has its brain already, but isn't yet in its saved place.
        _world.Require().RebuildNavMesh();
        _pauseService.Require().ResumeGame();
        DispatchStarted(resumed: true);
    }

    private async Task BuildWorld()
    {
        await _builderManager.Require().CreateDefault().Prefab(GameSession.Prefab).Build();
        await Frames.Next();
    }

    private void SpawnStarts()
    {
        _watchdogService.CompleteStage(WatchdogStage.SESSION_SPAWN_START);
        _spawnService.Require().InitScenario(GameSession.SessionSpawnScenario);
    }

    private void DispatchStarted(bool resumed)
    {
        Dispatch(new SessionStartEvent(SessionStartEvent.STARTED, resumed));
        _watchdogService.CompleteStage(WatchdogStage.LOCATION_LOAD_COMPLETED);
    }

    private void OnIterationFinished(IterationFinishedEvent evt)
    {
        if (evt.FinishReason == FinishReason.EXIT) return;
        // Waits a frame, since other listeners have not heard yet that the day is over.
        Frames.Next().AsPromise().Then(() =>
        {
            if (evt.FinishReason == FinishReason.WIN) Finish(FinishReason.WIN, evt.WinQuest, () => _cutscenePresentator.Require().ShowWinCutscene(evt.WinQuest));
            else LoseIteration();
        }).Done();
    }

    private void LoseIteration()
    {
        // A dialog that the player had open would keep the next one waiting.
        _dialogManager.Require().HideAll();
        Dispatch(new DayLostEvent(DayLostEvent.LOST));
    }

    /// <summary>The result counts before the last scene, so a player who closes the window during the scene has still won, or lost.</summary>
    private void Finish(FinishReason reason, QuestType winQuest, Func<IPromise> lastScene)
    {
        DispatchFinished(reason, winQuest);
        _snapshotNetService.Delete().Done();
        _techSettingsService.KeepFirstGame(false);
        // Notifications would cover the scene and the result. The next screen has its own.
        _notificationManager.Require().MuteNotifications([]);
        ShowCutscene(lastScene).Then(() =>
        {
            _world.Require().WorldEnabled = false;
            Dispatch(new SessionFinishedEvent(SessionFinishedEvent.RESULT, reason, winQuest));
        }).Done();
    }

    /// <summary>Resolves even if the scene fails, since the result must follow.</summary>
    private IPromise ShowCutscene(Func<IPromise> show)
    {
        // A dialog that is still open would cover the scene, and keep the result waiting.
        _dialogManager.Require().HideAll();
        if (!GameSession.ShowCutscene) return Promise.Resolved();
        return Promise.Resolved().Then(show).Catch(error => _logger.Error("The last scene can't be shown", error));
    }

    private void DispatchFinished(FinishReason reason, QuestType winQuest) =>
        Dispatch(new SessionFinishedEvent(SessionFinishedEvent.FINISHED, reason, winQuest));
}
