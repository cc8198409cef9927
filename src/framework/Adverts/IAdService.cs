namespace Ad.Service;

/// <summary>A provider of adverts. Failures are <see cref="Exception.AdException"/>s.</summary>
public interface IAdService
{
    bool Initialized { get; }

    /// <summary>Somebody advertises here at all. Where nobody does, nothing may depend on an advert.</summary>
    bool HasAdverts => true;

    /// <summary>The last argument tells whether the player may be tracked for advertising.</summary>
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
