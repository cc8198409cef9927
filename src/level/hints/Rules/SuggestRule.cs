namespace Noxel.Suggest;

/// <summary>How far the player has come with the hints of a game.</summary>
public sealed class SuggestRule
{
    /// <summary>The way out to which hints lead. Null when there is nothing left to hint at.</summary>
    public string? CurrentRuleId { get; set; }
    public int CurrentStep { get; set; }

    /// <summary>Whether the player is being led by a hint.</summary>
    public bool Shown { get; set; }

    public List<SuggestRuleHistory> RuleHistory
    {
        get;
        set
        {
            ArgumentNullException.ThrowIfNull(value);
            field = value;
        }
    } = [];
}

/// <summary>The steps of one rule that are done.</summary>
public sealed class SuggestRuleHistory
{
    public string RuleId { get; set; } = "";

    /// <summary>The numbers of the steps, in the order in which they were done.</summary>
    public List<int> Steps
    {
        get;
        set
        {
            ArgumentNullException.ThrowIfNull(value);
            field = value;
        }
    } = [];
}

public sealed class SuggestRuleRepository : DereDud.Repository.SingleModelRepository<SuggestRule>
{
    public void SetCurrentRule(string? ruleId, int step)
    {
        var state = Provide();
        (state.CurrentRuleId, state.CurrentStep) = (ruleId, step);
    }

    public string? GetCurrentRuleId() => Get()?.CurrentRuleId;

    public int GetCurrentStep() => Get()?.CurrentStep ?? 0;

    public bool Shown
    {
        get => Get()?.Shown == true;
        set => Provide().Shown = value;
    }

    public void AddStep(string ruleId, int stepIndex)
    {
        var histories = Provide().RuleHistory;
        var history = histories.Find(history => history.RuleId == ruleId);
        if (history == null) histories.Add(history = new SuggestRuleHistory { RuleId = ruleId });
        history.Steps.Add(stepIndex);
    }

    public bool IsStepInHistory(string ruleId, int stepIndex) => History(ruleId)?.Steps.Contains(stepIndex) == true;

    public List<SuggestRuleHistory>? GetRuleHistory() => Get()?.RuleHistory;

    public int GetHistoryCount(string ruleId) => History(ruleId)?.Steps.Count ?? 0;

    private SuggestRuleHistory? History(string ruleId) => GetRuleHistory()?.Find(history => history.RuleId == ruleId);

    private SuggestRule Provide()
    {
        if (!Exists()) Set(new SuggestRule());
        return Require();
    }
}
