namespace Noxel.DailyGift;

public enum DailyGiftStatus
{
    /// <summary>The player has taken the gift of the last day.</summary>
    TAKE_AWARD = 0,
    IN_PROGRESS = 1,
}

/// <summary>Which daily gift comes next, as the server knows it.</summary>
public sealed class DailyGiftModel
{
    public int Day { get; set; }
    public DailyGiftStatus DailyGiftStatus { get; set; }

    /// <summary>A moment of the day on which the last gift was taken, in seconds since 1970.</summary>
    public long TakeTime { get; set; }
}
