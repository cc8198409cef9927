namespace Noxel.Snapshot.Model;

/// <summary>
/// A whole saved game. Games lie stored in this form: names of classes and members may not change, and the order of members
/// is that in which they are written.
/// </summary>
[TransferClass("sn.mdl.gmSnp")]
public sealed class GameSnapshot
{
    private static int _count;

    /// <summary>Not saved: tells which of two was made later in this run.</summary>
    public int Number { get; } = ++_count;

    /// <summary>Of the newest one.</summary>
    public static int LastNumber => _count;

    [TransferField("hsSnp")] public HouseSnapshot HouseSnapshot { get; init; } = new();
    [TransferField("qstSnp")] public List<QuestSnapshot> QuestSnapshots { get; init => field = SavedList.Of(value); } = [];
    [TransferField("sgstSnp")] public SuggestRuleSnapshot? SuggestRuleSnapshot { get; init; }
    [TransferField("gmSesSnp")] public GameSessionSnapshot GameSessionSnapshot { get; init; } = null!;
    [TransferField("inv")] public List<SessionInventorySlotSnapshot> SessionInventorySnapshot { get; init => field = SavedList.Of(value); } = [];

    /// <summary>Of the house. A saved game fits no other.</summary>
    [TransferField("ver")] public string? Version { get; init; }
}

internal static class SavedList
{
    /// <summary>A copy, since the game goes on while its snapshot waits. What could not be read is left out.</summary>
    public static List<T> Of<T>(IEnumerable<T>? items) => [.. (items ?? []).Where(item => item != null)];
}
