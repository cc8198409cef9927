/*
 * Applies the saved mute settings, scales the drag threshold to the display and starts the mute
 * check. The next step waits until the server's time has arrived, and the start fails without it.
 */
namespace Noxel.Filter;

/// <summary>Sets what depends on the device, such as how far a drag must go, and asks the server for its time.</summary>
public sealed class AppSettingsFilter : IAppFilter
{
    private const int DragThreshold = 10;
    private const int DragThresholdDpi = 160;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<AppSettingsFilter>();

    [Inject] private AudioService _audioService = null!;
    [Inject] private WatchdogService _watchdogService = null!;
    [Inject] private CheckMuteService _checkMuteService = null!;
    [Inject] private ServerTimeService _serverTimeService = null!;

    public void Run(AppFilterChain chain)
    {
        _audioService.SoundMute = PlayerPrefsConfig.SoundMute;
        _audioService.MusicMute = PlayerPrefsConfig.MusicMute;
        // Grows with the pixel density but stays at 10 or more: 320 dpi gives 10 * 320 / 160 = 20,
        // while 120 dpi, or a display that reports 0, gives 10.
        UiInput.DragThreshold = Math.Max(DragThreshold, DragThreshold * Display.Dpi / DragThresholdDpi);
        _checkMuteService.Init();
        _watchdogService.CompleteStage(WatchdogStage.APP_SETTINGS_INITED);
        _serverTimeService.Initialize().Done(chain.Next, error =>
        {
            _logger.Error("Can't get server time", error);
            chain.Fail(error);
        });
    }
}
