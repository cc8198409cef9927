namespace ZelkCommons.Loader.Item;

/// <summary>
/// A download through the standard HTTP client, which reports its progress. When nothing arrives for the length of the
/// time-out, the attempt has failed, and the next one starts from the beginning.
/// </summary>
public abstract class WebLoadingItem(string itemId, string baseUrl, string? mirrorUrl, int maxTries, int timeoutMillis, float postprocessProgressPart)
    : LoadingItem(itemId, baseUrl, mirrorUrl, maxTries)
{
    private WebClientWrapper? _webClient;

    protected override IPromise StartLoading(string url)
    {
        var attempt = new Promise();
        var client = new WebClientWrapper(timeoutMillis);
        client.ProgressChanged += (received, expected) => MainThreadDispatcher.Enqueue(() =>
        {
            if (_webClient == client && expected > 0) attempt.ReportProgress((1 - postprocessProgressPart) * received / expected.Value);
        });
        client.Completed += error => MainThreadDispatcher.Enqueue(() =>
        {
            if (_webClient == client) OnDownloaded(attempt, error);
        });
        _webClient = client;
        client.DownloadAsync(url, OpenTarget());
        return attempt;
    }

    protected override void StopLoading()
    {
        _webClient?.Dispose();
        _webClient = null;
    }

    /// <summary>Opens the stream for the bytes of a new attempt.</summary>
    protected abstract Stream OpenTarget();

    /// <summary>Turns the received bytes into the result.</summary>
    protected abstract IPromise Postprocess();

    /// <summary>Deletes what a failed attempt has left.</summary>
    protected virtual void CleanUp()
    {
    }

    private void OnDownloaded(Promise attempt, Exception? error)
    {
        StopLoading();
        if (error != null)
        {
            if (error is TimeoutException) _logger.Debug("Restart binary loading");
            _logger.Debug($"Error at load item {ItemId}:{error.Message}");
            CleanUp();
            attempt.Reject(new LoadingItemError(ItemId, error.Message));
            return;
        }
        Postprocess()
            .Progress(progress => attempt.ReportProgress(1 - postprocessProgressPart + postprocessProgressPart * progress))
            .Done(
                () =>
                {
                    _logger.Trace("Complete load item " + ItemId);
                    attempt.ReportProgress(1);
                    attempt.Resolve();
                },
                failure =>
                {
                    CleanUp();
                    attempt.Reject(failure);
                });
    }
}
