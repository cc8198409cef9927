/*
 * Configures the auth service from Config, which must be loaded by then, and logs in. On success
 * the progress and the watchdog stage are updated before the next step begins. On failure the
 * error goes to OvrinClient and the log, and then ends the chain.
 */
namespace Noxel.Auth;

/// <summary>Signs the player in.</summary>
public sealed class AuthAppFilter : IAppFilter
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<AuthAppFilter>();

    [Inject] private NoxelAuthService _authService = null!;
    [Inject] private OvrinClient _ovrinClient = null!;
    [Inject] private PreloaderProgressService _progress = null!;
    [Inject] private WatchdogService _watchdogService = null!;

    public void Run(AppFilterChain chain)
    {
        _authService.Configure(Config.AuthConfiguration);
        _watchdogService.CompleteStage(WatchdogStage.AUTH_START);
        _authService.Login().Done(
            () =>
            {
                _progress.CompleteAuth();
                _watchdogService.CompleteStage(WatchdogStage.AUTH_COMPLETE);
                chain.Next();
            },
            error =>
            {
                _ovrinClient.Error("account_connect").Message(error.Message).Send();
                // Only an AuthException has a result code to log, so other errors get a general
                // text.
                _logger.Error(error is AuthException auth ? $"auth fault code {auth.ResultCode}" : "auth fault unexpected exception ", error);
                chain.Fail(error);
            });
    }
}
