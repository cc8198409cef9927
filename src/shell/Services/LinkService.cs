namespace Noxel.Navigation;

/// <summary>Opens pages in the player's browser.</summary>
public sealed class LinkService
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<LinkService>();

    [Inject] private DialogService _dialogService = null!;
    [Inject] private L10nService _l10nService = null!;

    /// <summary>
    /// Opens a web page. Addresses may come from outside, so the engine opens no programs or files. If no browser can be opened,
    /// a message tells the player the address.
    /// </summary>
    public void OpenLink(string url)
    {
        _logger.Debug("Will open link " + url);
        if (!App.OpenLink(url) && url.Length > 0) _dialogService.ShowAlert("#link_noBrowser", $"{_l10nService.Message("#link_address")}\n{url}");
    }

    /// <summary>Where players get the newest version of the game.</summary>
    public void NavigateToStore()
    {
        _logger.Debug("Will navigate to store");
        OpenLink(Config.PlatformType switch
        {
            PlatformType.ANDROID => "https://play.google.com/store/apps/details?id=" + Config.GooglePlayAppId,
            PlatformType.IOS => "https://apps.apple.com/app/id" + Config.AppStoreAppId,
            PlatformType.WINDOWS => Config.WindowsAppId,
            var platform => throw new ArgumentOutOfRangeException(nameof(platform), platform, null),
        });
    }
}
