namespace Noxel.RateApp;

/// <summary>Whether the player has agreed to rate the game, and when they were asked.</summary>
public sealed class RateAppInfo
{
    public RateAppInfo() => Reset();

    public bool Rated { get; set; }

    /// <summary>By the device's clock.</summary>
    public DateTime LastShowTime { get; set; }

    /// <summary>So long ago that the player can be asked at once.</summary>
    public void Reset() => LastShowTime = Clock.Now.AddDays(-100);

    /// <summary>Whether the player was asked less than so many days ago.</summary>
    public bool IsValidRateTime(int days) => LastShowTime.AddDays(days) > Clock.Now;
}
