/*
 * Shows a page by waiting for a loaded advert and then presenting it, with a promise that resolves
 * when the page is completed or closed. The base class keeps the load and show promises, and calls
 * back here for log texts and after the closing.
 */
namespace Ad.Service.Clever;

/// <summary>Adverts that fill the screen between two screens of the game.</summary>
internal sealed class InterstitialCleverAdDelegate : CleverAdDelegate
{
    /// <summary>
    /// Static, because it is handed to the base constructor, where instance fields can't be used
    /// yet.
    /// </summary>
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<InterstitialCleverAdDelegate>();

    private readonly bool _preCachePageAd;

    public InterstitialCleverAdDelegate(IAdMediationManager manager, string userId, bool preCachePageAd) : base(manager, AdFormat.Interstitial, userId, _logger)
    {
        _preCachePageAd = preCachePageAd;
        _logger.Debug("clever init page ad', userId=" + userId);
    }

    public IPromise ShowPageVideo()
    {
        if (Showing != null) return Showing;
        _logger.Debug("Requesting admob page video userId=" + UserId);
        return Load().Then(_ =>
        {
            // Another caller may have waited for the same page, which is then on the screen already.
            if (Showing != null) return Showing;
            _logger.Debug("show clever page video userId=" + UserId);
            return Present();
        }).Catch(error =>
        {
            // A failed or timed-out load is logged as information, anything else as an error. The
            // error is rejected again, since otherwise the caller would take the page for shown.
            if (error is AdException { ErrorStatus: AdErrorStatus.LOADING_FAULT }) _logger.Info("cann't load page", error);
            else _logger.Error("show page error", error);
            return Promise.Rejected(error);
        });
    }

    protected override string LoadingFault(string? text) => "loading fault message:" + text;

    /// <summary>
    /// Completed and Closed both end in the last arm, so each event gets a text.
    /// </summary>
    protected override string Describe(AdMediationEvent what, string? text) => what switch
    {
        AdMediationEvent.Loaded => "clever page ad loaded userId=" + UserId,
        AdMediationEvent.FailedToLoad => $"clever page ad failed to load userId={UserId} a message:{text}",
        AdMediationEvent.Opening => "clever page ad open userId=" + UserId,
        AdMediationEvent.Shown => "clever page ad shown userId=" + UserId,
        AdMediationEvent.Clicked => "clever page ad click userId=" + UserId,
        AdMediationEvent.FailedToShow => $"clever page video failed to show userId={UserId} reason={text}",
        _ => "clever page video closed userId=" + UserId,
    };

    protected override void OnClosed(Promise? show)
    {
        // Null when the page was completed, failed or timed out before; the next page is loaded
        // even then.
        show?.Resolve();
        // The failure is swallowed because no caller waits for this load; the next ShowPageVideo
        // loads again.
        if (_preCachePageAd) Load().Catch(_ => { }).Done();
    }
}
