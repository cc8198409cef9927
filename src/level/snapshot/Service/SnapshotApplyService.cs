namespace Noxel.Snapshot.Service;

/// <summary>Brings a saved game back: the house as it was left, and the player in it.</summary>
public sealed class SnapshotApplyService
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<SnapshotApplyService>();

    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private IoCProvider<ObjectSnapshotMapper> _mapper = null!;
    [Inject] private IoCProvider<QuestManager> _questManager = null!;
    [Inject] private IoCProvider<ToolService> _toolService = null!;

    // This service is made before the game's data are there. Made with it, these two would stay without them.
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

    /// <summary>Resolves when the player is free, or learns how it goes on after his death. A game that can't be restored leads back to the menu, and rejects.</summary>
    public IPromise ApplySnapshot(GameSnapshot snapshot)
    {
        // Until all is as it was, nothing may fall, spring or be touched.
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

    /// <summary>What was used up or destroyed in the saved game stands again in a new house.</summary>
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
                // A step that is newer than the saved game: the thing itself tells whether it is done.
                step.Completed = savedStep?.Completed ?? _world.Require().GetStateObjectControllerById(step.TargetId)?.HasReached(step.TargetState) == true;
                step.Seen = savedStep is { Unseen: false };
            }
        }
    }

    private void ApplySuggestRuleSnapshot(SuggestRuleSnapshot? saved)
    {
        // Saved before there was a first hint.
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
        });
    }

    private void ApplyInventorySnapshot(List<SessionInventorySlotSnapshot> slots)
    {
        foreach (var slot in slots)
            if (_world.Require().GetObjectBySnapshotId<IToolController>(slot.ToolId) is { } tool)
                _toolService.Require().Restore(slot.Id, tool, slot.Selected);
    }

    /// <summary>
    /// From what really holds the player now. The saved counts may hold locks of scenes that are long over, and nobody would
    /// give them back.
    /// </summary>
    private void CountLocks()
    {
        var world = _world.Require();
        var player = world.Player ?? throw new InvalidOperationException("The saved game has no player");
        var traps = world.GetControllers<IHolder>().Count(trap => ReferenceEquals(trap.Victim, player));
        player.MovementLockCount = traps + (player.HiddenInSafePlace ? 1 : 0);
        player.RotationLockCount = 0;
    }

    /// <summary>Those that the monster has set stand in the house, and it doesn't get them again.</summary>
    private void CountTraps()
    {
        var world = _world.Require();
        if (world.FindComponent<MonsterModel>() is { } monster)
            monster.TrapsCount = Math.Max(0, monster.TrapsCount - world.GetControllers<TrapController>().Count);
    }
}
