/*
 * Holds the chain until the player's profile has been updated. On success the preloader's progress
 * and the watchdog hear of it before the next filter runs; on failure the error is logged and
 * given to the chain, and neither report is made.
 */
namespace Noxel.User;

/// <summary>Loads the signed-in player's profile.</summary>
public sealed class UserLoadFilter : IAppFilter
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<UserLoadFilter>();

    [Inject] private SelfInfoService _selfInfoService = null!;
    [Inject] private PreloaderProgressService _progress = null!;
    [Inject] private WatchdogService _watchdogService = null!;

    public void Run(AppFilterChain chain) => _selfInfoService.Update().Done(
        () =>
        {
            _progress.CompleteLoadUserData();
            _watchdogService.CompleteStage(WatchdogStage.USER_INFO_LOADED);
            chain.Next();
        },
        error =>
        {
            _logger.Error("user data load fault", error);
            chain.Fail(error);
        });
}
