namespace Noxel.Core.UI.Service;

/// <summary>
/// Turns a failure into what the player sees. The callback is what the caller wants to happen when the player has
/// confirmed the message.
/// </summary>
public sealed class ErrorService
{
    public const string INVALID_VERSION = "#error_invalid_version";
    private const string AuthDefault = "#authError_default";
    private const string AdditionalMessage = "#dlgError_lblAditionalMessegeError";
    private const int InvalidVersionCode = 1003;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<ErrorService>();

    /// <summary>Codes of the game server that have a message of their own.</summary>
    private static readonly Dictionary<int, string> _apiMessages = new()
    {
        [ErrorCodes.INVALID_TOKEN] = "#apiError_invalid_access_token",
        [ErrorCodes.EXPIRED_TOKEN] = "#apiError_access_token_expired",
    };

    [Inject] private DialogService _dialogService = null!;
    [Inject] private L10nService _l10NService = null!;
    [Inject] private LinkService _linkService = null!;

    /// <summary>Whether only a newer version of the game helps.</summary>
    public static bool IsVersionTooOld(Exception error) => error is DescriptorException or ApiException { Response.Code: InvalidVersionCode };

    public void HandleError(Exception? exception, Action? callback = null)
    {
        switch (exception)
        {
            case ApiException error: HandleApiError(error, callback); break;
            case AuthException error: HandleAuthError(error, callback); break;
            case AdapterException error: HandleAdapterError(error, callback); break;
            case DescriptorException:
                _logger.Error("Descriptor exception", exception);
                _dialogService.ShowSystemError(INVALID_VERSION, null, callback);
                break;
            case AdException error: HandleAdError(error, callback); break;
            case NetworkAccessException:
                _dialogService.ShowSystemError(_l10NService.Message("#networkAccessError_notReachable"), null, callback);
                _logger.Info("Network not reachable");
                break;
            default:
                _logger.Warn(LogRecord.Create("Unexpected exception").Exception(exception));
                _dialogService.ShowUnhandledError(null, null, callback);
                break;
        }
    }

    /// <summary>The message is followed by the advice to try again.</summary>
    public void ShowDefaultError(string message, Action? callback = null) =>
        _dialogService.ShowSystemError(_l10NService.Message(message) + AdditionalMessage, null, callback);

    private void HandleApiError(ApiException error, Action? callback)
    {
        if (IsVersionTooOld(error))
        {
            _dialogService.ShowSystemError(INVALID_VERSION, null, _linkService.NavigateToStore);
            return;
        }
        var code = error.Response?.Code ?? 0;
        if (_apiMessages.TryGetValue(code, out var message)) _dialogService.ShowSystemError(message, null, callback);
        else ShowDefaultError(error.FromNetwork ? "#apiError_noAnswer" : "#apiError_default", callback);
        _logger.Info($"api error code: {error.StatusCode}", error);
    }

    private void HandleAuthError(AuthException error, Action? callback)
    {
        if (error.ResultCode == AuthResultCode.CANCELLED)
        {
            _logger.Info($"Auth cancelled. Fault code: {error.ResultCode}");
            ShowCancelled();
            return;
        }
        _logger.Error($"Handle auth exception. Fault code: {error.ResultCode}", error);
        // A failure with a message of its own would happen again, so there is no advice to try again.
        if (error.ResultCode.GetMessage() is { Length: > 0 } message) _dialogService.ShowSystemError(message, null, callback);
        else ShowDefaultError(AuthDefault, callback);
    }

    private void HandleAdapterError(AdapterException error, Action? callback)
    {
        if (error.Cancelled)
        {
            ShowCancelled();
            return;
        }
        ShowDefaultError(AuthDefault, callback);
        _logger.Info("auth fault code: " + error.Message);
    }

    private void HandleAdError(AdException error, Action? callback)
    {
        _logger.Info($"ad fault code: {error.ErrorStatus}");
        // There was no advert to show, so the game goes on without a message.
        if (error.ErrorStatus == AdErrorStatus.LOADING_FAULT && callback != null)
        {
            callback();
            return;
        }
        _logger.Error($"ad error {error.ErrorStatus}", error);
        _dialogService.ShowSystemError("#rewardError");
    }

    private void ShowCancelled() => _dialogService.ShowAlert("#dlgAlert_cancelled", "#dlgAlert_cancelled_why");
}
