namespace Noxel.Suggest;

public sealed class SuggestRuleEvent(string name) : GameEvent(name)
{
    public const string CHANGED = "suggestRuleChanged";
}

/// <summary>Knows what the player should do next. What he does without a hint counts, too.</summary>
public sealed class SuggestRulesService : GameEventDispatcher, IConfigurable
{
    [Inject] private DescriptorCollection<SuggestRulesDescriptor> _rules = null!;
    [Inject] private SuggestRuleRepository _repository = null!;
    [Inject] private SessionService _sessionService = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;

    /// <summary>The step to hint at now. Null when there is nothing left to hint at.</summary>
    public SuggestStepDescriptor? SuggestStepDescriptor
    {
        get
        {
            // A saved game may name a rule that the game's data don't have.
            if (_repository.GetCurrentRuleId() is { } ruleId && (_rules.Get(ruleId) is not { } rule || !NextStep(rule))) SelectRule();
            return Current?.Step;
        }
    }

    /// <summary>All steps that are still needed, for any way out.</summary>
    public IEnumerable<SuggestStepDescriptor> OpenSteps => _rules.SelectMany(FindOpenSteps);

    /// <summary>The steps with the hints for tools, whether the player has found them or not.</summary>
    public IEnumerable<SuggestStepDescriptor> ToolSteps =>
        _rules.SelectMany(rule => rule.SuggestStepDescriptors).Where(step => step.Type == SuggestType.FIND_TOOL);

    private (string RuleId, int Index, SuggestStepDescriptor Step)? Current
    {
        get
        {
            if (_repository.GetCurrentRuleId() is not { } ruleId) return null;
            var index = _repository.GetCurrentStep();
            return _rules.Get(ruleId)?.SuggestStepDescriptors.ElementAtOrDefault(index) is { } step ? (ruleId, index, step) : null;
        }
    }

    public void Configure()
    {
        // The first morning comes before the start, and would show the last game's hint again.
        _sessionService.AddListener<SessionStartEvent>(SessionStartEvent.HOUSE_BUILT, _ => _repository.Delete());
        _sessionService.AddListener<SessionStartEvent>(SessionStartEvent.STARTED, evt =>
        {
            if (!evt.Resumed) CheckRuleRelevance();
        });
    }

    /// <summary>Forgets all progress, and begins with a random rule.</summary>
    public void CheckRuleRelevance()
    {
        _repository.Delete();
        SelectRule();
    }

    /// <summary>If the player has done more for another way out, he has chosen that one, and hints lead there.</summary>
    public void FollowPlayer()
    {
        if (_repository.GetCurrentRuleId() is not { } id || _rules.Get(id) is not { } current) return;
        var farthest = _rules.Where(rule => FindOpenSteps(rule).Count > 0).MaxBy(CountDone);
        if (farthest != null && CountDone(farthest) > CountDone(current)) NextStep(farthest);
    }

    public void FinishCurrentStep()
    {
        if (Current is { } current) FinishStep(current.RuleId, current.Index);
    }

    /// <summary>The Check methods are told what the player has done. They return true if the current step asked for it.</summary>
    public bool CheckToolSuggest(string? toolId, ToolType toolType) =>
        Check(step => step.Type == SuggestType.FIND_TOOL && step.CheckTool(toolType, toolId));

    public bool CheckObjectSuggest(string objectId, ObjectState state) =>
        Check(step => step.Type == SuggestType.OBJECT && step.ObjectId == objectId && step.ObjectState == state);

    public bool CheckUseToolSuggest(string objectId) => Check(step => step.Type == SuggestType.USE_TOOL && step.ObjectId == objectId);

    public bool CheckFlashlightSuggest() => Check(step => step.Type == SuggestType.FLASHLIGHT);

    private bool Check(Predicate<SuggestStepDescriptor> isDone)
    {
        // Compares with the stored step, which the player was shown: now that he has the tool, another step may come first.
        if (Current is { } current && isDone(current.Step))
        {
            FinishCurrentStep();
            return true;
        }
        foreach (var rule in _rules)
        {
            for (var i = 0; i < rule.SuggestStepDescriptors.Count; i++)
            {
                // Steps that aren't needed count, too: the player may open a lock that hides nothing.
                if (_repository.IsStepInHistory(rule.Id, i) || !isDone(rule.SuggestStepDescriptors[i])) continue;
                FinishStep(rule.Id, i);
                return false;
            }
        }
        return false;
    }

    private void FinishStep(string ruleId, int stepIndex)
    {
        _repository.AddStep(ruleId, stepIndex);
        if (ruleId != _repository.GetCurrentRuleId()) return;
        if (!NextStep(_rules.Require(ruleId))) SelectRule();
        Dispatch(new SuggestRuleEvent(SuggestRuleEvent.CHANGED));
    }

    private void SelectRule()
    {
        var open = _rules.Where(rule => FindOpenSteps(rule).Count > 0).ToList();
        if (open.Count > 0) NextStep(open[Rng.Below(open.Count)]);
    }

    private bool NextStep(SuggestRulesDescriptor rule)
    {
        var open = FindOpenSteps(rule);
        // A tool that lies in a place just opened is the nearest goal.
        var next = open.Find(step => FindHolder(step) is { } holder && IsOpened(rule, holder)) ?? open.FirstOrDefault();
        _repository.SetCurrentRule(next == null ? null : rule.Id, next == null ? -1 : rule.SuggestStepDescriptors.IndexOf(next));
        return next != null;
    }

    /// <summary>
    /// The steps that a way out still takes, in the order of its rule: what bars it, the tools for that, the locks behind which these tools lie, and
    /// the tools for those locks. A container without such a tool is left out, and so is its key.
    /// </summary>
    private List<SuggestStepDescriptor> FindOpenSteps(SuggestRulesDescriptor rule)
    {
        var left = rule.SuggestStepDescriptors.Where((_, index) => !_repository.IsStepInHistory(rule.Id, index)).ToList();
        var needed = left.Where(step => step.UseObjectId == null && !IsContainer(step)).ToHashSet();
        for (var found = needed.ToList(); found.Count > 0;)
        {
            var (locks, holders) = (found.ConvertAll(step => step.ObjectId), found.ConvertAll(FindHolder));
            found = left.FindAll(step => step.UseObjectId is { } use ? locks.Contains(use) : step.ObjectId is { } place && holders.Contains(place));
            found.RemoveAll(step => !needed.Add(step));
        }
        return left.FindAll(needed.Contains);
    }

    /// <summary>Counts the steps at the way out itself. Tools found and containers opened on the way don't show yet where the player is going.</summary>
    private int CountDone(SuggestRulesDescriptor rule) => rule.SuggestStepDescriptors
            .Where((step, index) => step is { ObjectId: not null, UseObjectId: null } && _repository.IsStepInHistory(rule.Id, index) && !IsContainer(step)).Count();

    private bool IsContainer(SuggestStepDescriptor step) =>
        step.ObjectId is { } id && _world.Get().OrNull()?.GetStateObjectControllerById(id)?.Object.InChildren<SpawnController>(inactive: true) != null;

    /// <summary>The thing in which the tool of a step lies.</summary>
    private string? FindHolder(SuggestStepDescriptor step) =>
        step.ToolId is { } id ? _world.Get().OrNull()?.GetToolById(id, onlyActive: true)?.Object.InParents<StateObjectController>()?.ObjectId : null;

    private bool IsOpened(SuggestRulesDescriptor rule, string holder) =>
        rule.SuggestStepDescriptors.Where((step, index) => step.ObjectId == holder && _repository.IsStepInHistory(rule.Id, index)).Any();
}
