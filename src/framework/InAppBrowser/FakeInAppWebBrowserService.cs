namespace InAppWebBrowserClient.Service;

/// <summary>Desktop systems have no browser inside the game: pages open in the system's own, which never answers.</summary>
public sealed class FakeInAppWebBrowserService : SceneComponent, IInAppWebBrowserService
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<FakeInAppWebBrowserService>();

    public void OpenUrl(string url, Action<string>? onJsCallback, Action? userCloseCallback) => App.OpenLink(url);

    public bool IsBrowserOpened()
    {
        _logger.Warn("Method [IsBrowserOpened()] not supported on Standalone version");
        return false;
    }

    public IPromise ClearCache()
    {
        _logger.Warn("Method [ClearCache()] not supported on Standalone version");
        return Promise.Resolved();
    }
}
