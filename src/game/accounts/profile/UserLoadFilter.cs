/*
 * A step of the start-up chain that waits for the profile before letting the next one run. Success
 * completes the watchdog stage first and then goes on; failure stops the chain and passes it a
 * restart of the game as the callback.
 */
using IoC.Attribute;
using Noxel.Monitoring;

namespace Noxel.User;

/// <summary>Loads the signed-in player's profile.</summary>
public sealed class UserLoadFilter : IAppFilter
{
    [Inject] private SelfInfoService _selfInfoService = null!;
    [Inject] private WatchdogService _watchdogService = null!;

    public void Run(AppFilterChain chain) => _selfInfoService.Update().Done(
        () =>
        {
            _watchdogService.CompleteStage(WatchdogStage.USER_INFO_LOADED);
            chain.Next();
        },
        error => chain.Fail("user data load fault", error, () => GameApplication.Instance.Restart()));
}
