namespace Noxel.Tutorial;

/// <summary>Leads the player through his first game, one step after the other.</summary>
public sealed class TutorialService : GameEventDispatcher
{
    public const string START_TUTORIAL_ID = "startTutorial";
    public const string TUTORIAL_WORLD_CONTAINER = "TutorialWorldContainer";

    /// <summary>The step in which the monster gets its game brain and hunts.</summary>
    private const string HuntStep = "danger";

    /// <summary>Seconds that loading may wait for the first step.</summary>
    private const float LongestStart = 10;

    /// <summary>Seconds that a later step may wait for the player to come to a thing.</summary>
    private const float LongestWait = 120;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<TutorialService>();

    [Inject] private DescriptorCollection<TutorialDescriptor> _tutorialDescriptors = null!;
    [Inject] private ScreenStructureManager _screenStructureManager = null!;
    [Inject] private StatsService _statsService = null!;
    [Inject] private FacebookDriver _facebookDriver = null!;
    [Inject] private TutorialUIManager _tutorialUIManager = null!;
    [Inject] private TutorialHold _hold = null!;
    [Inject] private TutorialDeeds _deeds = null!;
    [Inject] private TechSettingsService _techSettingsService = null!;
    [Inject] private AudioService _audioService = null!;
    [Inject] private IoCProvider<MonsterService> _monsterService = null!;
    [Inject] private IoCProvider<TutorialMonsterService> _tutorialMonsterService = null!;
    [Inject] private PlayerService _playerService = null!;
    [Inject] private RightMenuManager _rightMenuManager = null!;
    [Inject] private LeftMenuManager _leftMenuManager = null!;
    [Inject] private ObjectAdviceInfoService _objectAdviceInfoService = null!;
    private TutorialStep? _step;
    private SceneObject? _tutorialWorldContainer;
    private Promise? _inited;
    private string? _tutorialId;

    public bool TutorialActive => _step != null;

    /// <summary>The id of the running step; null between two steps.</summary>
    public string? StepId => _step?.Id;

    /// <summary>The step with which a game that is saved now goes on; null without a tutorial.</summary>
    public string? ResumeStepId => _step is { } step ? TutorialDescriptor.GetResumeStep(step.Id)?.TutorialStepId : null;

    /// <summary>False until the player is on his feet: before that, the tutorial can only begin anew.</summary>
    public bool CanBeSaved => !TutorialActive || ResumeStepId != null;

    /// <summary>Holds what the tutorial puts into the house.</summary>
    public SceneObject? TutorialWorldContainer => _tutorialWorldContainer.OrNull();

    public TutorialDescriptor TutorialDescriptor => _tutorialDescriptors.Require(_tutorialId ?? "");

    /// <summary>Resolves when the first step has started, or when there will be no tutorial. Until then, all is silent.</summary>
    public IPromise Run()
    {
        var inited = _inited = new Promise();
        _audioService.Mute();
        Begin([], () => StartStep(START_TUTORIAL_ID, null));
        return inited.Then(_audioService.UnMute);
    }

    /// <summary>Resumes the tutorial in a saved game. The house is new, so lasting actions of earlier steps are executed again.</summary>
    public void Resume(string stepId, IEnumerable<TutorialDeed> done) => Begin(done, () =>
    {
        _tutorialId = START_TUTORIAL_ID;
        foreach (var step in TutorialDescriptor.TutorialSteps.TakeWhile(step => step.TutorialStepId != stepId))
            foreach (var action in step.TutorialActions.ConvertAll(TutorialActionFactory.CreateAction).Where(action => action is TutorialStepAction { Lasts: true }))
                action.Execute();
        StartStep(START_TUTORIAL_ID, stepId);
    });

    /// <param name="stepId">Null starts with the first step.</param>
    public void StartStep(string tutorialId, string? stepId)
    {
        _tutorialId = tutorialId;
        var tutorial = TutorialDescriptor;
        _step = new TutorialStep(stepId == null ? tutorial.GetFirstStep() : tutorial.Require(stepId));
        _logger.Debug($"TutorialService Start tutorialId={tutorialId} stepId={_step.Id}");
    }

    public void RunNextStep(string previousStepId)
    {
        _logger.Debug($"NextStep for tutorialId={_tutorialId} '{previousStepId}'");
        var tutorial = TutorialDescriptor;
        var next = tutorial.IsLastStep(previousStepId) ? null : tutorial.GetNextStep(previousStepId);
        LogCompleteTutorialStep(tutorial.Get(previousStepId)?.StatStep);
        if (next != null) StartStep(_tutorialId!, next.TutorialStepId);
        else SendFinishTutorial(_tutorialId!);
    }

    public void LogCompleteTutorialStep(string? statStep) =>
        _statsService.LogEvent(StatsEvent.TUTORIAL_STEP, new Dictionary<string, object> { [StatsFields.STEP] = statStep! });

    public void LogCompleteTutorial(string tutorialId)
    {
        _statsService.LogEvent(StatsEvent.TUTORIAL_COMPLETE, new Dictionary<string, object> { [StatsFields.TUTORIAL_ID] = tutorialId });
        _facebookDriver.SendEvent("fb_mobile_tutorial_completion");
    }

    public void SendFinishTutorial(string tutorialId)
    {
        _logger.Debug("SendFinishTutorial for step=" + tutorialId);
        LogCompleteTutorial(tutorialId);
        FinishTutorial();
    }

    public void FinishTutorial()
    {
        var step = _step;
        (_step, _tutorialId) = (null, null);
        _deeds.End();
        _techSettingsService.KeepFirstGame(false);
        // A scene may have switched off the texts about things.
        _objectAdviceInfoService.Enabled = true;
        Dispatch(new TutorialEvent(TutorialEvent.FINISHED));
        step?.Finish();
        _hold.ReleasePlayer();
        Destroy(TutorialWorldContainer);
    }

    protected override void OnUpdate()
    {
        // When the player leaves, the house is gone a little before the screen.
        if (_step is not { } step || _playerService.Player.OrNull() == null) return;
        try
        {
            if (step.Complete)
            {
                _step = null;
                RunNextStep(step.Id);
                return;
            }
            if (_tutorialMonsterService.Require().Hunts && step.Id != HuntStep && TutorialDescriptor.Get(HuntStep) != null)
            {
                step.Finish();
                StartStep(_tutorialId!, HuntStep);
                return;
            }
            step.Tick();
            if (step.Started) Release();
            else if (step.SecondsWaited > (_inited == null ? LongestWait : LongestStart)) throw new TimeoutException($"Step='{step.Id}' can't start");
        }
        catch (Exception error)
        {
            GiveUp(error);
        }
    }

    /// <summary>Ends the step when the player leaves, since some of its effects reach beyond the level.</summary>
    protected override void OnDestroyed()
    {
        if (!GameApplication.AppQuitting) _step?.Finish();
        _step = null;
    }

    /// <summary>A game without its tutorial is better than none, so everything that the steps may have changed is put right.</summary>
    private void GiveUp(Exception error)
    {
        _logger.Error("The tutorial ends early", error);
        _step?.Finish();
        _hold.RestoreObjects();
        _tutorialUIManager.HideOverlay();
        _monsterService.Require().ChangeBrain(MonsterBrainType.GAME_BRAIN);
        _audioService.UnMute();
        if (_leftMenuManager.LeftPanelEnabled) _rightMenuManager.ButtonsEnabled = true;
        else if (!_playerService.AnimationPlaying) _playerService.ShowGameInterface(selectionEnabled: true);
        FinishTutorial();
        Release();
    }

    private void Release()
    {
        var inited = _inited;
        _inited = null;
        inited?.Resolve();
    }

    private void Begin(IEnumerable<TutorialDeed> done, Action startStep)
    {
        Dispatch(new TutorialEvent(TutorialEvent.STARTED));
        CreateContainer();
        _deeds.Begin(done);
        _tutorialUIManager.CreateTutorialUiContainer().Done();
        try
        {
            startStep();
        }
        catch (Exception error)
        {
            GiveUp(error);
        }
    }

    private void CreateContainer()
    {
        _tutorialWorldContainer = new SceneObject(TUTORIAL_WORLD_CONTAINER);
        _tutorialWorldContainer.Transform.SetParent(_screenStructureManager.ScreenWorldViewContainer!.Transform, false);
    }
}
