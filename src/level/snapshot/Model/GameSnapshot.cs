namespace Noxel.Snapshot.Model;

/// <summary>
/// A whole saved game. Players have games stored in this form, so names of classes and members must not change, nor the order
/// of members, in which they are written.
/// </summary>
[TransferClass("sn.mdl.gmSnp")]
public sealed class GameSnapshot
{
    private static int _count;

    /// <summary>Not saved. Tells which of two snapshots was made later in this run of the program.</summary>
    public int Number { get; } = ++_count;

    /// <summary>The number of the newest snapshot.</summary>
    public static int LastNumber => _count;

    [TransferField("hsSnp")] public HouseSnapshot HouseSnapshot { get; init; } = new();
    [TransferField("qstSnp")] public List<QuestSnapshot> QuestSnapshots { get; init => field = SavedList.Of(value); } = [];
    [TransferField("sgstSnp")] public SuggestRuleSnapshot? SuggestRuleSnapshot { get; init; }
    [TransferField("gmSesSnp")] public GameSessionSnapshot GameSessionSnapshot { get; init; } = null!;
    [TransferField("inv")] public List<SessionInventorySlotSnapshot> SessionInventorySnapshot { get; init => field = SavedList.Of(value); } = [];

    /// <summary>The version of the house. A saved game fits no other version.</summary>
    [TransferField("ver")] public string? Version { get; init; }
}

internal static class SavedList
{
    /// <summary>Copies the items, since the game goes on while its snapshot waits. Items that could not be read are left out.</summary>
    public static List<T> Of<T>(IEnumerable<T>? items) => [.. (items ?? []).Where(item => item != null)];
}
