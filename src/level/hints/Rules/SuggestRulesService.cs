namespace Noxel.Suggest;

public sealed class SuggestRuleEvent(string name) : GameEvent(name)
{
    public const string CHANGED = "suggestRuleChanged";
}

/// <summary>Knows what the player should do next. What he does without being told counts, too.</summary>
public sealed class SuggestRulesService : GameEventDispatcher, IConfigurable
{
    [Inject] private DescriptorCollection<SuggestRulesDescriptor> _rules = null!;
    [Inject] private SuggestRuleRepository _repository = null!;
    [Inject] private SessionService _sessionService = null!;

    /// <summary>None when there is nothing left to hint at.</summary>
    public SuggestStepDescriptor? SuggestStepDescriptor
    {
        get
        {
            // A saved game may know a step that the game data no longer have.
            if (Current == null && _repository.GetCurrentRuleId() != null) SelectRule();
            return Current?.Step;
        }
    }

    /// <summary>All that is left to do, in any order.</summary>
    public IEnumerable<SuggestStepDescriptor> OpenSteps => _rules.SelectMany(rule => rule.SuggestStepDescriptors.Where((_, index) => IsOpen(rule, index)));

    /// <summary>Where the hint for each tool stands, found or not.</summary>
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

    public void Configure() => _sessionService.AddListener<SessionStartEvent>(SessionStartEvent.STARTED, evt =>
    {
        if (!evt.Resumed) CheckRuleRelevance();
    });

    /// <summary>Begins anew with any of the rules.</summary>
    public void CheckRuleRelevance()
    {
        _repository.Delete();
        SelectRule();
    }

    public void FinishCurrentStep()
    {
        if (Current is { } current) FinishStep(current.RuleId, current.Index);
    }

    /// <summary>These tell what the player did. True when it was what the current step asks for.</summary>
    public bool CheckToolSuggest(string? toolId, ToolType toolType) =>
        Check(step => step.Type == SuggestType.FIND_TOOL && step.CheckTool(toolType, toolId));

    public bool CheckObjectSuggest(string objectId, ObjectState state) =>
        Check(step => step.Type == SuggestType.OBJECT && step.ObjectId == objectId && step.ObjectState == state);

    public bool CheckUseToolSuggest(string objectId) => Check(step => step.Type == SuggestType.USE_TOOL && step.ObjectId == objectId);

    public bool CheckFlashlightSuggest() => Check(step => step.Type == SuggestType.FLASHLIGHT);

    private bool Check(Predicate<SuggestStepDescriptor> isDone)
    {
        if (SuggestStepDescriptor is { } current && isDone(current))
        {
            FinishCurrentStep();
            return true;
        }
        foreach (var rule in _rules)
        {
            for (var i = 0; i < rule.SuggestStepDescriptors.Count; i++)
            {
                if (!IsOpen(rule, i) || !isDone(rule.SuggestStepDescriptors[i])) continue;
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
        if (!NextStep(ruleId)) SelectRule();
        Dispatch(new SuggestRuleEvent(SuggestRuleEvent.CHANGED));
    }

    private void SelectRule()
    {
        var open = _rules.Where(rule => FirstOpenStep(rule) >= 0).ToList();
        if (open.Count > 0) NextStep(open[Rng.Below(open.Count)].Id);
    }

    private bool NextStep(string ruleId)
    {
        var next = FirstOpenStep(_rules.Require(ruleId));
        _repository.SetCurrentRule(next < 0 ? null : ruleId, next);
        return next >= 0;
    }

    private int FirstOpenStep(SuggestRulesDescriptor rule)
    {
        for (var i = 0; i < rule.SuggestStepDescriptors.Count; i++)
            if (IsOpen(rule, i))
                return i;
        return -1;
    }

    private bool IsOpen(SuggestRulesDescriptor rule, int stepIndex) => !_repository.IsStepInHistory(rule.Id, stepIndex);
}
