namespace Noxel.Snapshot.Model.Inventory;

/// <summary>A pocket with a tool in it.</summary>
[TransferClass("sn.mdl.onSlSn")]
public sealed class SessionInventorySlotSnapshot
{
    [TransferField("id")] public int Id { get; init; }

    /// <summary>The snapshot id of the tool.</summary>
    [TransferField("tid")] public string ToolId { get; init; } = "";
    [TransferField("st")] public bool Selected { get; init; }
}
