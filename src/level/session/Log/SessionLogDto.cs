namespace Noxel.Session.Dto;

/// <summary>What the server is told about a game or a day. Times are in seconds.</summary>
public sealed record SessionLogDto
{
    public string? Scenario { get; init; }
    public string? Difficulty { get; init; }

    /// <summary>Days that have begun.</summary>
    public int Lives { get; init; }
    public bool BonusLife { get; init; }
    public int Time { get; init; }
    public string? Reason { get; init; }
    public string? WinQuest { get; init; }
    public int QuestsCount { get; init; }
    public bool LightHouse { get; init; }

    /// <summary>Whether each quest was completed, by the quest's name.</summary>
    public Dictionary<string, bool>? Quests { get; init; }
}
