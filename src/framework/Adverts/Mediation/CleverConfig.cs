namespace Ad.Model;

public sealed class CleverConfig(Configuration section)
{
    public string ManagerId { get; } = section.GetString("managerId") ?? "";
    public bool HasReward { get; } = section.GetBoolean("hasReward");
    public bool HasPage { get; } = section.GetBoolean("hasPage");

    /// <summary>Whether the next adverts are loaded in advance.</summary>
    public bool PreCachePageAd { get; } = section.GetBoolean("preCachePageAd");

    /// <summary>Whether the game server decides if a view counts.</summary>
    public bool ServerCheck { get; } = section.GetBoolean("serverCheck");
    public string[] TestDeviceIds { get; } = (section.GetString("deviceIds") ?? "").Split(',');
}
