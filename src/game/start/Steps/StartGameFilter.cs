using System.Reflection;

namespace Noxel.Filter;

/// <summary>Opens the main menu.</summary>
public sealed class StartGameFilter : IAppFilter
{
    /// <summary>All parts of the game, from the menus down to the engine.</summary>
    private static readonly Assembly[] _parts =
    [
        typeof(StartGameFilter).Assembly, typeof(LocationScreen).Assembly, typeof(AppFilterChain).Assembly,
        typeof(ScreenManager).Assembly, typeof(AppContext).Assembly, typeof(SceneObject).Assembly,
    ];

    [Inject] private NavigationService _navigationService = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [Inject] private WatchdogService _watchdogService = null!;
    [Inject] private DescriptorCollection<ObjectPrefabDescriptor> _objectPrefabs = null!;
    [Inject] private FacebookDriver _facebookDriver = null!;
    [Inject] private InstallAppInfoRepository _installAppInfoRepository = null!;

    public void Run(AppFilterChain chain)
    {
        LogInstall();
        _ = PrepareHouse();
        _navigationService.LoadMenuScreen(showAd: false, showAdvice: false).Done();
        _overlayManager.HideLoadingOverlay(removePreloaderAfterComplete: true);
        _watchdogService.CompleteStage(WatchdogStage.GAME_START);
        LoggerConfigurator.AddParam("initialLogs", "false");
        chain.Next();
    }

    /// <summary>
    /// Reads the house and compiles the game's code while the player looks around in the menu. The menu itself comes first, so
    /// this waits until it is shown.
    /// </summary>
    private async Task PrepareHouse()
    {
        while (Camera.Covered) await Frames.Next();
        await Frames.Real(0.5f);
        // In tests, which make their frames by hand, no halt is felt.
        if (EngineHost.Current is { Live: true }) _ = Compiler.CompileAhead(_parts);
        await Assets.ReadAhead([LevelPrefabs.LEVEL_PREFAB.Split('@')[0], .. _objectPrefabs.Select(prefab => prefab.Path!)]);
    }

    /// <summary>Reports the installation once on each device.</summary>
    private void LogInstall()
    {
        if (_installAppInfoRepository.Get() is { Installed: true }) return;
        _facebookDriver.SendEvent("fb_mobile_complete_registration");
        _installAppInfoRepository.Set(new InstallAppInfo { Installed = true });
    }
}
