using IoC.Attribute;
using Kessor.Auth.Driver;
using Noxel.Core.UI.Overlay.Service;
using Noxel.Monitoring;
using Noxel.Navigation;
using Noxel.Stats;
using Vantor.Logger;

namespace Noxel.Filter;

/// <summary>Opens the main menu.</summary>
public sealed class StartGameFilter : IAppFilter
{
    [Inject] private NavigationService _navigationService = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [Inject] private WatchdogService _watchdogService = null!;
    [Inject] private FacebookDriver _facebookDriver = null!;
    [Inject] private InstallAppInfoRepository _installAppInfoRepository = null!;

    public void Run(AppFilterChain chain)
    {
        LogInstall();
        _navigationService.LoadMenuScreen(showAd: false, showAdvice: false).Done();
        _overlayManager.HideLoadingOverlay(removePreloaderAfterComplete: true);
        _watchdogService.CompleteStage(WatchdogStage.GAME_START);
        LoggerConfigurator.AddParam("initialLogs", "false");
        chain.Next();
    }

    /// <summary>Once on each device.</summary>
    private void LogInstall()
    {
        if (_installAppInfoRepository.Get() is { Installed: true }) return;
        _facebookDriver.SendEvent("fb_mobile_complete_registration");
        _installAppInfoRepository.Set(new InstallAppInfo { Installed = true });
    }
}
