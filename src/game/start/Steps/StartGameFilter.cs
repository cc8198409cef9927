using IoC.Attribute;
using Noxel.Core.UI.Overlay.Service;
using Noxel.Monitoring;
using Noxel.Navigation;
using Vantor.Logger;

namespace Noxel.Filter;

/// <summary>Opens the main menu.</summary>
public sealed class StartGameFilter : IAppFilter
{
    [Inject] private NavigationService _navigationService = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [Inject] private WatchdogService _watchdogService = null!;

    public void Run(AppFilterChain chain)
    {
        _navigationService.LoadMenuScreen(showAd: false, showAdvice: false).Done();
        _overlayManager.HideLoadingOverlay(removePreloaderAfterComplete: true);
        _watchdogService.CompleteStage(WatchdogStage.GAME_START);
        LoggerConfigurator.AddParam("initialLogs", "false");
        chain.Next();
    }
}
