/*
 * Starts loading the bad-word list without waiting for it, puts up the first screen and the start
 * preloader, and reports the UI_INITED stage once both calls have returned, before the chain goes
 * on.
 */
namespace Noxel.Filter;

/// <summary>Shows the first screen and the preloader.</summary>
public sealed class InitScreenFilter : IAppFilter
{
    [Inject] private BadWordLoader _badWordLoader = null!;
    [Inject] private ScreenManager _screenManager = null!;
    [Inject] private IoCProvider<OverlayManager> _overlayManager = null!;
    [Inject] private WatchdogService _watchdogService = null!;

    public void Run(AppFilterChain chain)
    {
        _badWordLoader.Load().Done();
        _screenManager.LoadScreen<InitScreen>();
        _overlayManager.Require().ShowStartPreloader();
        _watchdogService.CompleteStage(WatchdogStage.UI_INITED);
        chain.Next();
    }
}
