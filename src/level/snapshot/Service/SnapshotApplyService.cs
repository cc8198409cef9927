namespace Noxel.Snapshot.Service;

/// <summary>Brings a saved game back: the house as it was left, and the player in it.</summary>
public sealed class SnapshotApplyService
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<SnapshotApplyService>();

    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private IoCProvider<ObjectSnapshotMapper> _mapper = null!;
    [Inject] private IoCProvider<QuestManager> _questManager = null!;
    [Inject] private IoCProvider<ToolService> _toolService = null!;

    // This service is created before the game's data are loaded. These two need the data, so they are created on demand.
    [Inject] private IoCProvider<SessionBuilder> _sessionBuilder = null!;
    [Inject] private IoCProvider<INavigation> _navigation = null!;
    [Inject] private IoCProvider<TutorialService> _tutorialService = null!;
    [Inject] private SuggestRuleRepository _suggestRuleRepository = null!;
    [Inject] private SuggestRulesService _suggestRulesService = null!;
    [Inject] private SessionService _sessionService = null!;
    [Inject] private IterationService _iterationService = null!;
    [Inject] private SessionTimeService _sessionTimeService = null!;
    [Inject] private SnapshotNetService _snapshotNetService = null!;
    [Inject] private OverlayManager _overlayManager = null!;

    /// <summary>
    /// Resolves when the player can move, or when he is asked how to go on after his death. If the game can't be restored, the player comes back to the
    /// menu, and the promise rejects.
    /// </summary>
    public IPromise ApplySnapshot(GameSnapshot snapshot)
    {
        // Until all things are restored, nothing may fall, spring or be touched.
        Physics.Held = true;
        return Promise.Resolved()
            .Then(() => _sessionService.CreateSnapshotSession(_sessionBuilder.Require().BuildSnapshotSession(snapshot.GameSessionSnapshot)))
            .Then(() => Restore(snapshot).Catch(BackToMenu))
            .Catch(error =>
            {
                Physics.Held = false;
                return Promise.Rejected(error);
            });
    }

    private IPromise BackToMenu(Exception error)
    {
        _logger.Error("The saved game can't be restored", error);
        _sessionService.CloseSession();
        return _snapshotNetService.CheckAgain()
            .Then(() => _navigation.Require().LoadMenuScreen(showAd: false, showAdvice: false))
            .Then(() =>
            {
                _overlayManager.HidePreloader();
                return Promise.Rejected(error);
            });
    }

    private IPromise Restore(GameSnapshot snapshot) => Promise.Resolved()
        .Then(() =>
        {
            if (_world.Require().Object.Get<PrefabHouseModel>()?.Version != snapshot.Version) throw new InvalidDataException("The game was saved in another house");
            ApplyHouseSnapshot(snapshot.HouseSnapshot);
            ApplyQuestsSnapshot(snapshot.QuestSnapshots);
            ApplySuggestRuleSnapshot(snapshot.SuggestRuleSnapshot);
            ApplyInventorySnapshot(snapshot.SessionInventorySnapshot);
            CountLocks();
            CountTraps();
            Physics.Held = false;
            var session = snapshot.GameSessionSnapshot;
            _sessionTimeService.Restore(session.SessionDuration, session.IterationDuration);
            if (session.TutorialStep is { } step) _tutorialService.Require().Resume(step, session.TutorialDeeds);
            if (!session.DayLost) return _iterationService.StartSnapshotIteration();
            _sessionService.ResumeLostDay();
            return Promise.Resolved();
        });

    private void ApplyHouseSnapshot(HouseSnapshot house)
    {
        var (world, mapper) = (_world.Require(), _mapper.Require());
        RemoveGameObjectsFromHouse(house);
        var restored = new HashSet<string>();
        foreach (var record in house.ObjectSnapshots)
        {
            if (!restored.Add(record.SnapshotId))
            {
                _logger.Error($"Two things of the saved game have one id, {SnapshotSpawnService.Describe(record)}");
                continue;
            }
            if (world.GetObjectBySnapshotId<IWorldObject>(record.SnapshotId) is not { } thing)
            {
                _logger.Error($"Not found gameObject by SnapshotId:= {record.SnapshotId} .Prefab name = {record.Name}");
                continue;
            }
            try
            {
                mapper.ApplySnapshot(thing, record);
            }
            catch (Exception error)
            {
                _logger.Error($"Can't apply snapshot, {SnapshotSpawnService.Describe(record)}", error);
            }
        }
        world.RecacheComponents();
    }

    /// <summary>Removes the things of a new house that were used up or destroyed in the saved game.</summary>
    private void RemoveGameObjectsFromHouse(HouseSnapshot house)
    {
        var (world, mapper) = (_world.Require(), _mapper.Require());
        var saved = house.ObjectSnapshots.Select(record => record.SnapshotId).ToHashSet();
        foreach (var model in world.GetCachedComponents<PrefabModel>())
        {
            if (saved.Contains(model.SnapshotId) || model.Object.Get<IWorldObject>() is not { } thing || !mapper.HasMapper(thing)) continue;
            model.Object.Active = false;
            world.DestroyThing(model.Object);
        }
    }

    private void ApplyQuestsSnapshot(List<QuestSnapshot> saved)
    {
        foreach (var quest in _questManager.Require().Quests)
        {
            if (saved.Find(record => record.QuestType == quest.QuestType.GetName()) is not { } record)
            {
                _logger.Error($"Can't find questType in questSnapshots. QuestType= {quest.QuestType}");
                continue;
            }
            if (record.Completed) quest.Complete();
            foreach (var step in quest.Steps)
            {
                var savedStep = record.QuestStepSnapshots.Find(other => other.TargetId == step.TargetId && other.TargetState == step.TargetState.GetName());
                // The saved game may not know the step. Then the thing itself tells whether it is done.
                step.Completed = savedStep?.Completed ?? _world.Require().GetStateObjectControllerById(step.TargetId)?.HasReached(step.TargetState) == true;
                step.Seen = savedStep is { Unseen: false };
            }
        }
    }

    private void ApplySuggestRuleSnapshot(SuggestRuleSnapshot? saved)
    {
        // The game was saved before there was a first hint.
        if (saved is null or { CurrentRuleId: null, RuleHistorySnapshots.Count: 0 })
        {
            _suggestRulesService.CheckRuleRelevance();
            return;
        }
        _suggestRuleRepository.Set(new SuggestRule
        {
            RuleHistory = saved.RuleHistorySnapshots.ConvertAll(history => new SuggestRuleHistory { RuleId = history.RuleId, Steps = [.. history.Steps] }),
            CurrentRuleId = saved.CurrentRuleId,
            CurrentStep = saved.CurrentStep,
            Shown = saved.Shown,
        });
    }

    private void ApplyInventorySnapshot(List<SessionInventorySlotSnapshot> slots)
    {
        foreach (var slot in slots)
            if (_world.Require().GetObjectBySnapshotId<IToolController>(slot.ToolId) is { } tool)
                _toolService.Require().Restore(slot.Id, tool, slot.Selected);
    }

    /// <summary>
    /// Counts the locks of what really holds the player now. The saved counts may include scenes that are long over, whose locks
    /// nothing would release.
    /// </summary>
    private void CountLocks()
    {
        var world = _world.Require();
        var player = world.Player ?? throw new InvalidOperationException("The saved game has no player");
        var traps = world.GetControllers<IHolder>().Count(trap => ReferenceEquals(trap.Victim, player));
        player.MovementLockCount = traps + (player.HiddenInSafePlace ? 1 : 0);
        player.RotationLockCount = 0;
    }

    /// <summary>Takes the traps that stand in the house from those that the monster may still set.</summary>
    private void CountTraps()
    {
        var world = _world.Require();
        if (world.FindComponent<MonsterModel>() is { } monster)
            monster.TrapsCount = Math.Max(0, monster.TrapsCount - world.GetControllers<TrapController>().Count);
    }
}
