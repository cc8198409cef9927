/*
 * Keeps the current hint rule and its step, with a history that pairs rule ids with lists of step
 * numbers; the lists pass through SavedList.Of when set.
 */
namespace Noxel.Snapshot.Model.SuggestRule;

/// <summary>How far the player has come with the hints.</summary>
[TransferClass("sn.mdl.sgstRlSnp")]
public sealed class SuggestRuleSnapshot
{
    /// <summary>
    /// Null, not an empty string, when no rule is set.
    /// </summary>
    [TransferField("curRlId")] public string? CurrentRuleId { get; init; }
    [TransferField("curStep")] public int CurrentStep { get; init; }
    [TransferField("shwn")] public bool Shown { get; init; }
    [TransferField("rlHistr")] public List<SuggestRuleHistorySnapshot> RuleHistorySnapshots { get; init => field = SavedList.Of(value); } = [];
}

[TransferClass("sn.mdl.sgstRlHisSnp")]
public sealed class SuggestRuleHistorySnapshot
{
    [TransferField("rlId")] public string RuleId { get; init; } = "";
    [TransferField("steps")] public List<int> Steps { get; init => field = SavedList.Of(value); } = [];
}
