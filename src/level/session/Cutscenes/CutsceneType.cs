namespace Noxel.Cutscene;

public enum CutsceneType
{
    MAIN_DOOR = 0,
    SEWERAGE = 1,
    MAIN_DOOR_DARK_BOOK = 2,
    SEWERAGE_DARK_BOOK = 3,
    DIE = 4,
    TUTORIAL = 5,
}

/// <summary>One subtitle, in whole seconds from the scene's start.</summary>
public sealed record SubsData(long StartTime, long Duration, string TextKey)
{
    public long EndTime => StartTime + Duration;
}
