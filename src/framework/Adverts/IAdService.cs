namespace Ad.Service;

/// <summary>A provider of adverts. Failures are <see cref="Exception.AdException"/>s.</summary>
public interface IAdService
{
    bool Initialized { get; }

    /// <summary>Whether there can be adverts at all. If not, the game must not offer anything for watching one.</summary>
    bool HasAdverts => true;

    /// <param name="appKeyEnabled">Whether the player may be tracked for advertising.</param>
    void Init(AdConfig adConfig, string userId, bool appKeyEnabled);

    /// <summary>Resolves when the reward is earned.</summary>
    IPromise ShowRewardedVideo(string adId);

    /// <summary>Resolves when a video is loaded.</summary>
    IPromise<bool> RequestRewardedVideo();

    bool HasRewardVideo();

    /// <summary>Resolves when the player has closed the advert.</summary>
    IPromise ShowPageVideo();

    bool HasPageVideo();
}
