namespace Noxel.Snapshot.Model.Quest;

[TransferClass("sn.mdl.qstSnp")]
public sealed class QuestSnapshot
{
    [TransferField("qstTp")] public string QuestType { get; init; } = "";
    [TransferField("compl")] public bool Completed { get; init; }
    [TransferField("qstSnps")] public List<QuestStepSnapshot> QuestStepSnapshots { get; init => field = SavedList.Of(value); } = [];
}

[TransferClass("sn.mdl.qstStpSnp")]
public sealed class QuestStepSnapshot
{
    [TransferField("trgId")] public string TargetId { get; init; } = "";
    [TransferField("compl")] public bool Completed { get; init; }
    [TransferField("trgtSt")] public string TargetState { get; init; } = "";

    /// <summary>The list of quests doesn't name this step yet. Saved games without the field show all steps.</summary>
    [TransferField("unsn")] public bool Unseen { get; init; }
}
