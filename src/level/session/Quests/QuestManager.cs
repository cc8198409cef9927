/*
 * Builds the quests that fit the session's level and follows their progress. Init needs a current
 * session and a world: it creates the quests, then one handler for each, and only then subscribes
 * to events. A changed state object is offered to the handlers, and a step that one reports is
 * dispatched as a QuestStepEvent, followed by a QuestEvent if it completed the quest. Selections
 * take a separate path through See, which only marks steps as seen.
 */
namespace Noxel.Quest;

/// <summary>The quests of the running game. They progress when things reach the right states.</summary>
public sealed class QuestManager : GameEventDispatcher, IWorldServiceInitiable
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<QuestManager>();

    /// <summary>Metres from the selected thing, to the side and in height, within which others count as seen: a player who looks at a chain sees the door.</summary>
    private const float Beside = 1, Above = 2.2f;

    private readonly Listening _listening = new();
    private readonly List<QuestHandler> _handlers = [];
    [Inject] private DescriptorCollection<QuestDescriptor> _questDescriptors = null!;
    [Inject] private SessionRepository _sessionRepo = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private SelectService _selectService = null!;
    [Inject] private ConditionService _conditionService = null!;

    public List<Quest> Quests { get; } = [];

    public void Init()
    {
        var level = _sessionRepo.Require().Level;
        foreach (var descriptor in _questDescriptors)
            if (descriptor.LevelDifficulty <= level)
                AddQuest(Create(descriptor));
        // A second pass, so that Quests is already filled when a handler's Init runs. Each handler
        // needs its injected services and its quest before that call.
        foreach (var quest in Quests)
        {
            var handler = AppContext.Inject(quest.QuestType.CreateHandler());
            handler.Quest = quest;
            handler.Init();
            _handlers.Add(handler);
        }
        _listening.To<WorldObjectEvent>(_world.Require(), WorldObjectEvent.CHANGED, OnWorldObjectChanged);
        _listening.To<SelectEvent>(_selectService, SelectEvent.SELECTED, evt => See(evt.LocationObject.Target.Transform.Position));
    }

    public void AddQuest(Quest quest)
    {
        // Keeps types unique, on which FindQuestByType and the dictionary in GetCompletedQuestInfo
        // rely. Handlers are made only in Init, so a quest added later gets none.
        if (FindQuestByType(quest.QuestType) != null) throw new ArgumentException($"Quest with type {quest.QuestType} already added");
        Quests.Add(quest);
    }

    public Quest? FindQuestByType(QuestType type) => Quests.Find(quest => quest.QuestType == type);

    /// <summary>False until the quest is completed, and for a quest that this level doesn't have.</summary>
    public bool IsQuestCompleted(QuestType type) => FindQuestByType(type) is { Completed: true };

    public List<Quest> GetCompletedQuests() => Quests.FindAll(quest => quest.Completed);

    public CompliteQuestInfo GetCompletedQuestInfo() =>
        new(GetCompletedQuests().Count, Quests.ToDictionary(quest => quest.QuestType.GetName(), quest => quest.Completed));

    protected override void OnDestroyed() => _listening.End();

    /// <summary>
    /// Steps whose conditions fail now are left out for good and don't count in the quest's total.
    /// </summary>
    private Quest Create(QuestDescriptor descriptor)
    {
        var quest = Quest.Create(descriptor.Id, descriptor.IsMain, "#" + descriptor.Title, descriptor.LevelDifficulty, "#" + descriptor.Message);
        foreach (var step in descriptor.QuestSteps)
            if (_conditionService.CheckConditions(step.Conditions, step.TargetId).IsAllowed)
                quest.AddStep(QuestStep.Create(step.TargetId, step.State));
        return quest;
    }

    /// <summary>
    /// Height is tested apart from the distance on the floor. From (0, 1, 0), a thing at (0.6, 2.5,
    /// 0.6) is 0.85 m aside and 1.5 m higher, so it counts as seen; one at (0.8, 1, 0.8) is 1.13 m
    /// aside and doesn't.
    /// </summary>
    private void See(Vector3 place)
    {
        foreach (var step in Quests.SelectMany(quest => quest.Steps))
        {
            // A seen step stays seen. One whose thing isn't in the world is skipped now and tried
            // again at the next selection.
            if (step.Seen || _world.Require().GetStateObjectControllerById(step.TargetId) is not { } thing) continue;
            var at = thing.Transform.Position;
            step.Seen = ((at - place) with { Y = 0 }).Length() < Beside && MathF.Abs(at.Y - place.Y) < Above;
        }
    }

    private void OnWorldObjectChanged(WorldObjectEvent evt)
    {
        if (evt.GetController<StateObjectController>() is not { } controller) return;
        foreach (var handler in _handlers)
        {
            // Goes on to the next handler either way, since one change may complete steps of
            // several quests.
            if (handler.Check(controller, out var questCompleted) is not { } step) continue;
            _logger.Debug($"Quest = {handler.Quest.QuestType} Step = {step.TargetId} Completed");
            Dispatch(new QuestStepEvent(QuestStepEvent.STEP_COMPLETED, step, handler.Quest));
            if (!questCompleted) continue;
            _logger.Debug($"Quest = {handler.Quest.QuestType} fully completed");
            Dispatch(new QuestEvent(QuestEvent.COMPLETED, handler.Quest));
        }
    }
}
