namespace InAppWebBrowserClient.Service;

/// <summary>Shows a web page that can answer with a message.</summary>
public interface IInAppWebBrowserService
{
    void OpenUrl(string url, Action<string>? onJsCallback, Action? userCloseCallback);
    bool IsBrowserOpened();
    IPromise ClearCache();
}
