/*
 * Gathers the state of the running level into one GameSnapshot, which the autosave code stores or
 * sends and SnapshotApplyService later reads back. CreateSnapshot calls one private builder for
 * each part: house, quests, hints, inventory and session. The builders run one after another and
 * read live managers and repositories, so no part waits for a promise. Restoring matches records
 * by snapshot ids and by type and state names, so a change to what is written here needs its
 * counterpart there. A failure on a single thing in the house is logged and passed over, while an
 * exception elsewhere leaves the caller without a snapshot.
 */
namespace Noxel.Snapshot.Service;

/// <summary>Records the running level within one frame.</summary>
public sealed class SnapshotCreateService
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<SnapshotCreateService>();

    /// <summary>
    /// Looked up again for each snapshot, since the world may be absent; CanSaveGame tests for that
    /// before it lets an autosave start.
    /// </summary>
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private IoCProvider<ObjectSnapshotMapper> _mapper = null!;
    [Inject] private IoCProvider<QuestManager> _questManager = null!;
    [Inject] private IoCProvider<SessionInventoryManager> _inventoryManager = null!;
    [Inject] private SuggestRuleRepository _suggestRuleRepository = null!;
    [Inject] private SessionRepository _sessionRepo = null!;
    [Inject] private SessionTimeService _sessionTimeService = null!;
    [Inject] private IoCProvider<TutorialService> _tutorialService = null!;
    [Inject] private IoCProvider<TutorialDeeds> _tutorialDeeds = null!;

    /// <summary>Throws when no level is running.</summary>
    public GameSnapshot CreateSnapshot()
    {
        _logger.Debug("Will create snapshot");
        // Version ties the save to its house: Restore throws when it differs from the version of
        // the house then loaded. It is null if the house has no PrefabHouseModel.
        return new GameSnapshot
        {
            HouseSnapshot = CreateHouseSnapshot(),
            QuestSnapshots = CreateQuestsSnapshot(),
            SuggestRuleSnapshot = CreateSuggestRuleSnapshot(),
            SessionInventorySnapshot = CreateSessionInventorySnapshot(),
            GameSessionSnapshot = CreateGameSessionSnapshot(),
            Version = _world.Require().Object.Get<PrefabHouseModel>()?.Version,
        };
    }

    private HouseSnapshot CreateHouseSnapshot()
    {
        var (mapper, records) = (_mapper.Require(), new List<ObjectSnapshot>());
        foreach (var thing in _world.Require().GetObjectComponents<IWorldObject>())
        {
            // HasMapper is also asked on restore. A thing without a mapper stays as the new house
            // made it, but one that has a mapper and no record here is taken for used up and
            // removed.
            if (thing.Transient || !mapper.HasMapper(thing)) continue;
            // The try is inside the loop, so one thing that throws costs only its own record: with
            // 50 things and one failure, up to 49 are still saved.
            try
            {
                // The mapper may return null, and then the thing gets no record.
                if (mapper.CreateSnapshot(thing) is { } record) records.Add(record);
            }
            catch (Exception error)
            {
                _logger.Error(
                    $"Can't create object snapshot, objectType= {thing.ObjectType}, objectPrefabId= {thing.PrefabId}, objectSnapshotId= {thing.SnapshotId}",
                    error);
            }
        }
        // Ids aren't compared here. If two records share one, restoring applies the first and logs
        // the second, so the order of the list counts.
        return new HouseSnapshot { ObjectSnapshots = records };
    }

    /// <summary>
    /// Quests are found again by the name of their type, and steps by TargetId together with the
    /// name of TargetState, so renaming such a value cuts old saves off from it. Seen is stored
    /// inverted: a seen step has Unseen false, and only a saved step with Unseen false comes back
    /// as seen.
    /// </summary>
    private List<QuestSnapshot> CreateQuestsSnapshot() => _questManager.Require().Quests.ConvertAll(quest => new QuestSnapshot
    {
        QuestType = quest.QuestType.GetName(),
        Completed = quest.Completed,
        QuestStepSnapshots = quest.Steps.ConvertAll(step => new QuestStepSnapshot
        {
            TargetId = step.TargetId,
            Completed = step.Completed,
            TargetState = step.TargetState.GetName(),
            Unseen = !step.Seen,
        }),
    });

    /// <summary>
    /// A missing history becomes an empty list. Together with a null CurrentRuleId, that tells the
    /// restore that there was no hint yet, and it checks the rules afresh instead of setting a
    /// saved one.
    /// </summary>
    private SuggestRuleSnapshot CreateSuggestRuleSnapshot() => new()
    {
        RuleHistorySnapshots = _suggestRuleRepository.GetRuleHistory()?.ConvertAll(
            history => new SuggestRuleHistorySnapshot { RuleId = history.RuleId, Steps = history.Steps }) ?? [],
        CurrentRuleId = _suggestRuleRepository.GetCurrentRuleId(),
        CurrentStep = _suggestRuleRepository.GetCurrentStep(),
        Shown = _suggestRuleRepository.Shown,
    };

    /// <summary>
    /// A slot keeps only the id of its tool, whose own state is in the house records. A slot that
    /// is neither empty nor virtual must therefore hold a tool whose target has an IWorldObject, or
    /// the whole snapshot fails.
    /// </summary>
    private List<SessionInventorySlotSnapshot> CreateSessionInventorySnapshot() => [.. _inventoryManager.Require().Slots
        .Where(slot => !slot.IsEmpty && !slot.IsVirtual)
        .Select(slot => new SessionInventorySlotSnapshot
        {
            Id = slot.Id,
            ToolId = slot.Tool!.Target.Get<IWorldObject>()!.SnapshotId,
            Selected = slot.Selected,
        })];

    /// <summary>
    /// The numbers must be read during the call: TakeSnapshotWithBonusLife writes off a bonus life
    /// just before it and returns it right after. DayLost decides whether the restore resumes the
    /// lost day or starts the iteration, and a null TutorialStep leaves the tutorial alone.
    /// </summary>
    private GameSessionSnapshot CreateGameSessionSnapshot()
    {
        var session = _sessionRepo.Require();
        var (player, monster) = (session.Player, session.Monster);
        return new GameSessionSnapshot
        {
            PlayerLivesCount = session.PlayerLivesCount,
            MaxPlayerLivesCount = session.MaxPlayerLivesCount,
            PlayerBonusLivesCount = session.PlayerBonusLivesCount,
            MaxPlayerBonusLivesCount = session.MaxPlayerBonusLivesCount,
            SessionSpawnScenarioSnapshot = new SessionSpawnScenarioSnapshot
            {
                SeedNumber = session.SessionSpawnScenario.SeedNumber,
                SpawnScenarioId = session.SessionSpawnScenario.SpawnScenarioId,
            },
            Prefab = session.Prefab,
            Level = session.Level,
            Options = session.Options,
            PlayerSessionSnapshot = new PlayerSessionSnapshot
            {
                Speed = player.Speed,
                CrouchFactor = player.CrouchFactor,
                Height = player.Height,
                CrouchHeight = player.CrouchHeight,
                Noize = player.Noize,
                CrouchNoize = player.CrouchNoize,
                Vision = player.Vision,
            },
            MonsterSessionSnapshot = new MonsterSessionSnapshot
            {
                Speed = monster.Speed,
                RotateSpeed = monster.RotateSpeed,
                AttackDistance = monster.AttackDistance,
                ViewAngle = monster.ViewAngle,
                ViewDistance = monster.ViewDistance,
                TrapCount = monster.TrapCount,
                HearingPlayer = monster.HearingPlayer,
                HearingObject = monster.HearingObject,
                StunDuration = monster.StunDuration,
                HeartbeatDistance = monster.HeartbeatDistance,
                CanBeLocked = monster.CanBeLocked,
                Enabled = monster.Enabled,
                VisionEnabled = monster.VisionEnabled,
            },
            ShowCutscene = session.ShowCutscene,
            SaveRating = session.SaveRating,
            LightHouse = session.LightHouse,
            SessionDuration = _sessionTimeService.SessionDuration,
            IterationDuration = _sessionTimeService.IterationDuration,
            DayLost = session.DayLost,
            BeganTaught = session.BeganTaught,
            TutorialStep = _tutorialService.Require().ResumeStepId,
            TutorialDeeds = _tutorialDeeds.Require().Done,
        };
    }
}
