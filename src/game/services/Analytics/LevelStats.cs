/*
 * Turns quest, tool and craft events into statistics events. Each class subscribes to its source
 * service in Init, so it reports nothing before that call, and its handlers pass a dictionary
 * keyed by StatsFields to StatsService. Quest and tool reports add facts about the running
 * session, which they read from SessionRepository when the event arrives; craft reports carry only
 * the craft id.
 */
namespace Noxel.Stats;

/// <summary>Reports the player's progress in quests.</summary>
public sealed class QuestStatsService : IWorldServiceInitiable
{
    [Inject] private QuestManager _questManager = null!;
    [Inject] private SessionRepository _sessionRepo = null!;
    [Inject] private SessionTimeService _sessionTimeService = null!;
    [Inject] private StatsService _statsService = null!;

    public void Init()
    {
        _questManager.AddListener<QuestStepEvent>(QuestStepEvent.STEP_COMPLETED, OnStepCompleted);
        _questManager.AddListener<QuestEvent>(QuestEvent.COMPLETED, OnQuestCompleted);
    }

    /// <summary>
    /// Copies the common quest fields into a new dictionary and adds the target id of the finished
    /// step, so a step report holds all that a completion report holds plus one field.
    /// </summary>
    private void OnStepCompleted(QuestStepEvent evt) => _statsService.LogEvent(StatsEvent.QUEST_STEP,
        new Dictionary<string, object>(Describe(evt.Quest)) { [StatsFields.STEP] = evt.Step.TargetId });

    private void OnQuestCompleted(QuestEvent evt) => _statsService.LogEvent(StatsEvent.QUEST_COMPLETE, Describe(evt.Quest));

    private Dictionary<string, object> Describe(Quest.Quest quest)
    {
        // The session is fetched anew for each event, so the day count, bonus life and difficulty
        // are those at the moment of reporting, not those at Init.
        var session = _sessionRepo.Require();
        return new()
        {
            [StatsFields.QUEST_TYPE] = quest.QuestType.GetName(),
            [StatsFields.TIME] = _sessionTimeService.SessionDuration,
            [StatsFields.LIVES] = session.DayCount,
            [StatsFields.BONUS_LIFE] = session.IsUsedBonusLives(),
            [StatsFields.SCENARIO] = session.SessionSpawnScenario.SpawnScenarioId,
            [StatsFields.DIFFICULTY] = session.Level.GetName(),
        };
    }
}

/// <summary>Reports which tools players take, drop and use.</summary>
public sealed class ToolStatsMediator : IWorldServiceInitiable
{
    [Inject] private ToolService _toolService = null!;
    [Inject] private SessionRepository _sessionRepo = null!;
    [Inject] private StatsService _statsService = null!;

    public void Init()
    {
        // The three subscriptions differ only in the event name they hand to Report, which also
        // uses that name to decide on extra fields.
        _toolService.AddListener<ToolEvent>(ToolEvent.USED, evt => Report(StatsEvent.TOOL_USE, evt.Tool));
        _toolService.AddListener<ToolEvent>(ToolEvent.DROPPED, evt => Report(StatsEvent.TOOL_DROP, evt.Tool));
        _toolService.AddListener<ToolEvent>(ToolEvent.TOOK, evt => Report(StatsEvent.TOOL_TAKE, evt.Tool));
    }

    private void Report(string eventName, IToolController? tool)
    {
        // An event without a tool is dropped here, before the session is required.
        if (tool == null) return;
        var session = _sessionRepo.Require();
        var report = new Dictionary<string, object>
        {
            [StatsFields.TOOL_ID] = tool.ToolId,
            [StatsFields.TOOL_TYPE] = tool.ToolType.GetTypeName(),
            [StatsFields.LIVES] = session.DayCount,
            [StatsFields.SCENARIO] = session.SessionSpawnScenario.SpawnScenarioId,
            [StatsFields.DIFFICULTY] = session.Level.GetName(),
        };
        // Only a take report says where the tool came from. A null container id is replaced by a
        // string, so the field is present in each take report.
        if (eventName == StatsEvent.TOOL_TAKE) report[StatsFields.CONTAINER_ID] = tool.InitionalContainerId ?? "";
        _statsService.LogEvent(eventName, report);
    }
}

/// <summary>Reports which tools players craft.</summary>
public sealed class CraftStatsMediator : IWorldServiceInitiable
{
    [Inject] private CraftService _craftService = null!;
    [Inject] private StatsService _statsService = null!;

    public void Init() => _craftService.AddListener<CraftEvent>(CraftEvent.CRAFTED, evt =>
        _statsService.LogEvent(StatsEvent.CRAFT, new Dictionary<string, object> { [StatsFields.TOOL_ID] = evt.CraftId }));
}
