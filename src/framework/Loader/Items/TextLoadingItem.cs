using System.Collections;

namespace ZelkCommons.Loader.Item;

/// <summary>A text, loaded through the engine's web calls.</summary>
public class TextLoadingItem(string itemId, string baseUrl, string? mirrorUrl, int maxTries, int timeoutSec)
    : LoadingItem(itemId, baseUrl, mirrorUrl, maxTries)
{
    private LoadingBootstrap? _loadingBootstrap;

    /// <summary>Null until the text has been loaded.</summary>
    public string? Data { get; private set; }

    protected override IPromise StartLoading(string url)
    {
        var call = WebCall.Get(url);
        call.TimeoutSeconds = timeoutSec;
        var promise = new Promise();
        _loadingBootstrap = new SceneObject(nameof(LoadingBootstrap)).Add<LoadingBootstrap>();
        _loadingBootstrap.Run(DoLoad(call, url, promise));
        return promise;
    }

    protected override void StopLoading()
    {
        if (_loadingBootstrap != null) EngineObject.Destroy(_loadingBootstrap.Object);
        _loadingBootstrap?.StopRoutines();
        _loadingBootstrap = null;
    }

    private IEnumerator DoLoad(WebCall call, string url, Promise promise)
    {
        using var _ = call;
        call.Send();
        yield return call;
        StopLoading();
        if (call.TransportFailed || call.Status >= 400)
        {
            LogError(call, url);
            promise.Reject(new Exception(call.Error == ErrorMessageConstants.SSL_CERTIFICATE
                ? call.Error
                : $"See previous logs. Code={call.Status}"));
            yield break;
        }
        Data = call.Text;
        promise.Resolve();
    }

    private void LogError(WebCall call, string url)
    {
        var kind = call.TransportFailed ? "network" : "http";
        var record = LogRecord.Create($"Loading with {kind} error. ItemId={ItemId}. Error={call.Error}. Url={url}. Code={call.Status}. Internet={App.Reach(url)}")
            .Tag("connectErrorCode", call.Status.ToString())
            .Tag("connectErrorMessage", call.Error)
            .Tag("connectErrorUnknown", "true");
        if (call.TransportFailed) record.Tag("NetError", "true");

        // These errors are common and often gone at the next attempt: the first one is no reason for a warning.
        var isCommon = call.Error is ErrorMessageConstants.FAILED_TO_RECEIVE_DATA or ErrorMessageConstants.NO_DATA_IN_RESPONSE
            or ErrorMessageConstants.SSL_CERTIFICATE;
        if (FirstTry && isCommon) _logger.Info(record);
        else _logger.Warn(record);
    }

    /// <summary>Runs the routine of one attempt.</summary>
    public sealed class LoadingBootstrap : SceneComponent;
}
