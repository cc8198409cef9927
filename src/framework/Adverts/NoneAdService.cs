/*
 * Stands in for a provider when there are no adverts: it is initialized at once, reports nothing
 * available and rejects every attempt to show a video.
 */
namespace Ad.Service;

/// <summary>Never has an advert.</summary>
public sealed class NoneAdService : IAdService
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<NoneAdService>();

    public bool Initialized { get; private set; }

    public bool HasAdverts => false;

    public void Init(AdConfig adConfig, string userId, bool appKeyEnabled) => Initialized = true;

    public IPromise ShowRewardedVideo(string adId)
    {
        _logger.Debug("Request show reward adId=" + adId);
        return NoVideo();
    }

    /// <summary>
    /// Resolves with false instead of being rejected, so callers must look at the value.
    /// </summary>
    public IPromise<bool> RequestRewardedVideo() => Promise<bool>.Resolved(false);

    public bool HasRewardVideo() => false;

    public IPromise ShowPageVideo()
    {
        _logger.Debug("Request show page video");
        return NoVideo();
    }

    public bool HasPageVideo() => false;

    /// <summary>
    /// Uses the status of a failed load, so callers can treat it like a provider that found no
    /// advert.
    /// </summary>
    private static IPromise NoVideo() => Promise.Rejected(new AdException(AdErrorStatus.LOADING_FAULT, "NoneAdService no video"));
}
