namespace Noxel.Session.UI;

/// <summary>The server found the player's data damaged, and went on with a copy of them or with none.</summary>
public sealed record LostProgress(string? DamagedFile, DateTime? CopyMade)
{
    /// <summary>Set by the program that starts the server; the next menu tells the player.</summary>
    public static LostProgress? Untold { get; set; }
}
