
/*
 * Compares the average from FpsSensor with a configured minimum once a second while a session
 * runs. Session events set and clear the time from which measuring counts, and a timer chain
 * started in Configure does the checking. A low average goes out as a metric and, except on
 * ignored devices, also as a log record. The sent flag is cleared when a session finishes, so the
 * limit of one report holds per session.
 */
namespace Noxel.Monitoring;

/// <summary>Reports, at most once, that the game makes too few frames per second.</summary>
public sealed class LowFpsMonitor : SceneComponent, IConfigurable
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<LowFpsMonitor>();

    private readonly Listening _session = new(), _tutorial = new();
    [Inject] private FpsSensor _fpsSensor = null!;
    [Inject] private SessionService _sessionService = null!;
    [Inject] private SessionRepository _sessionRepository = null!;
    [Inject] private IoCProvider<TutorialService> _tutorialService = null!;
    [Inject] private TimerService _timerService = null!;
    [Inject] private OvrinClient _ovrinClient = null!;
    private LowFpsMonitorSettings _settings = null!;
    /// <summary>
    /// Null outside a session and positive infinity while paused. In both cases the comparison with
    /// the clock in Watch is false, so nothing is measured.
    /// </summary>
    private float? _startMeasureTime;
    private bool _lowFpsSent, _tutorialEnabled;

    public void Configure()
    {
        _settings = Config.LowFpsMonitorSettings;
        // Without a graphics card the game is always slow, which is nothing to report.
        if (DeviceFacts.SoftwareGraphics) return;
        _session.To<SessionStartEvent>(_sessionService, SessionStartEvent.STARTED, OnSessionStarted);
        _session.To<SessionFinishedEvent>(_sessionService, SessionFinishedEvent.FINISHED, OnSessionFinished);
        Watch();
    }

    protected override void OnDestroyed()
    {
        _session.End();
        _tutorial.End();
    }

    /// <summary>A minimised window draws nothing, so measuring stops there and begins again afterwards.</summary>
    protected override void OnAppPause(bool paused)
    {
        // Outside a session the value stays null, so resuming the window cannot start a
        // measurement. Within one, resuming begins the full wait again.
        if (_startMeasureTime != null) _startMeasureTime = paused ? float.PositiveInfinity : MeasureTime();
    }

    /// <summary>
    /// Waits for the delay plus one whole averaging period, so that slow frames at the start drop
    /// out of the average. With a delay of 5 and a period of 10, checks begin after 15 seconds and
    /// look at about the last 10.
    /// </summary>
    private float MeasureTime() => Clock.RealTime + _settings.MinFpsPeriod + _settings.DelayToMeasure;

    private void OnSessionStarted(SessionStartEvent evt)
    {
        // Ends listening from an earlier session before subscribing again, in case that one
        // started without a finish event.
        _tutorial.End();
        _tutorial.To<TutorialEvent>(_tutorialService.Require(), TutorialEvent.FINISHED, _ => _tutorialEnabled = false);
        _tutorialEnabled = _sessionRepository.Require().NeedTutorial;
        _startMeasureTime = MeasureTime();
    }

    private void OnSessionFinished(SessionFinishedEvent evt)
    {
        _tutorial.End();
        (_lowFpsSent, _tutorialEnabled, _startMeasureTime) = (false, false, null);
    }

    private void Watch() => _timerService.Wait(1).Done(() =>
    {
        // Stops the chain once the component is destroyed; otherwise each tick would start the
        // next one forever.
        if (!Alive) return;
        // The cheap checks come first, so the average is computed only when a report is still
        // possible. The pattern "is var" always matches and just names the value, and an average
        // equal to the minimum already counts as low.
        if (!_lowFpsSent && Clock.RealTime >= _startMeasureTime && _fpsSensor.GetAvgFps(_settings.MinFpsPeriod) is var average && average <= _settings.MinFpsWarning) Report(average);
        Watch();
    });

    private void Report(float average)
    {
        // Set before anything is sent, so later ticks of this session skip the report.
        _lowFpsSent = true;
        var device = new DeviceInfo();
        _ovrinClient.Error("fps.lowFps")
            .Tag("processorType", device.ProcessorType)
            .Tag("processorCount", device.ProcessorCount.ToString())
            .Tag("processorFrequency", device.ProcessorFrequency.ToString())
            .Tag("graphicsDeviceVendor", device.GraphicsDeviceVendor)
            .Tag("graphicsDeviceVendorId", device.GraphicsDeviceVendorId.ToString())
            .Tag("graphicsDeviceVersion", device.GraphicsDeviceVersion)
            .Tag("graphicsMemorySize", device.GraphicsMemorySize.ToString())
            .Tag("systemMemorySize", device.SystemMemorySize.ToString())
            .Tag("displaySize", $"{device.ScreenWidth} × {device.ScreenHeight}")
            .Tag("tutorial", _tutorialEnabled.ToString())
            .Field("avgFps", average)
            .Send();
        // Ignored devices still send the metric above; only the log record is left out.
        if (_settings.IgnoredFpsDevices.Contains(device.DeviceModel)) return;
        var message = $"Average FPS lower then minimum threshold. tutorialEnabled={_tutorialEnabled} FPS(min={_fpsSensor.GetMinFps(_settings.MinFpsPeriod)}, "
            + $"max={_fpsSensor.GetMaxFps(_settings.MinFpsPeriod)}, average={average}) {device}";
        // The same message is a warning in production and an error elsewhere.
        if (Config.Production) _logger.Warn(message);
        else _logger.Error(message);
    }
}
