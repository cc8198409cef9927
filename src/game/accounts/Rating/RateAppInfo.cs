namespace Noxel.RateApp;

/// <summary>Whether the player has agreed to rate the game, and when they were asked.</summary>
public sealed class RateAppInfo
{
    public RateAppInfo() => Reset();

    public bool Rated { get; set; }

    /// <summary>When the player was last asked, by the device's clock.</summary>
    public DateTime LastShowTime { get; set; }

    /// <summary>Sets a time so long ago that the player can be asked again at once.</summary>
    public void Reset() => LastShowTime = Clock.Now.AddDays(-100);

    /// <summary>Whether the player was asked less than so many days ago.</summary>
    public bool IsValidRateTime(int days) => LastShowTime.AddDays(days) > Clock.Now;
}
