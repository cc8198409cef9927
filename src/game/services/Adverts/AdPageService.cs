namespace Noxel.Advert;

/// <summary>Shows adverts while the game changes from one screen to another.</summary>
public sealed class AdPageService
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<AdPageService>();

    [Inject] private IAdService _adService = null!;
    [Inject] private StatsService _statsService = null!;
    [Inject] private SelfInfo _selfInfo = null!;
    [Inject] private DeviceLangService _deviceLangService = null!;

    /// <summary>Whether to show an advert now. It is a matter of chance, so each call may give another answer.</summary>
    public bool CanShowPageAd() => Config.ProbabilityPageAd * 100 > Rng.Below(100) && !_selfInfo.VipActive && _adService is { HasAdverts: true, Initialized: true };

    /// <summary>Resolves even if no advert could be shown, since the game must go on.</summary>
    public IPromise ShowPageAd()
    {
        if (!_adService.HasAdverts) return Promise.Resolved();
        _logger.Debug("Will show page ad");
        _statsService.PageRequested();
        if (Config.AdConfig.AdProviderType == AdProviderType.CLEVER && !_adService.HasPageVideo())
        {
            _statsService.PageMissing(_deviceLangService.GetPreciseLocaleLang());
            _logger.Info("clever has no page ad");
            return Promise.Resolved();
        }
        return _adService.ShowPageVideo().Then(_statsService.PageShown, LogFailure);
    }

    private void LogFailure(Exception error)
    {
        if (error is not AdException advertError)
        {
            _logger.Error("page ad unexpected error", error);
            return;
        }
        _statsService.PageFailed(_deviceLangService.GetPreciseLocaleLang());
        if (advertError.ErrorStatus == AdErrorStatus.LOADING_FAULT) _logger.Info("Video not loaded and can't be showed", error);
        else _logger.Warn($"show page error {advertError.ErrorStatus}", error);
    }
}
