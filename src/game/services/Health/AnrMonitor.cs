using System.Diagnostics;

namespace Noxel.Monitoring;

/// <summary>
/// Notices when the game stands still: a thread asks the main thread for a sign of life again and again, and reports once
/// when none comes and once when it comes after all.
/// </summary>
public sealed class AnrMonitor : SceneComponent, IConfigurable
{
    /// <summary>If the watching thread itself sleeps so much longer than it wanted, the whole machine stood still, not the game.</summary>
    private const float OversleptSeconds = 1;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<AnrMonitor>();

    private AnrMonitorSettings _settings = null!;
    private volatile bool _needAbort, _requestSend, _paused;
    private long _lastRespondTime;

    /// <summary>When the main thread last answered. Not taken from the device's clock, which the player can change.</summary>
    private long LastRespondTime
    {
        get => Volatile.Read(ref _lastRespondTime);
        set => Volatile.Write(ref _lastRespondTime, value);
    }

    public void Configure()
    {
        _settings = Config.AnrMonitorSettings;
        GameApplication.Instance.AddListener<GamePausedEvent>(GamePausedEvent.GAME_PAUSED, OnGamePaused);
        // In tests, which make their frames by hand, the main thread may stand still for any time.
        if (EngineHost.Current!.Live) new Thread(Watch) { IsBackground = true, Name = nameof(AnrMonitor) }.Start();
    }

    protected override void OnDestroyed()
    {
        _needAbort = true;
        GameApplication.Instance.OrNull()?.RemoveListener<GamePausedEvent>(GamePausedEvent.GAME_PAUSED, OnGamePaused);
    }

    private static float SecondsSince(long time) => (float)Stopwatch.GetElapsedTime(time).TotalSeconds;

    private void OnGamePaused(GamePausedEvent evt) => _paused = true;

    private void Watch()
    {
        LastRespondTime = Stopwatch.GetTimestamp();
        var reported = 0L;
        while (!_needAbort)
        {
            var fellAsleep = Stopwatch.GetTimestamp();
            Thread.Sleep(_settings.SleepTimeMs);
            if (SecondsSince(fellAsleep) > OversleptSeconds + _settings.SleepTimeMs / 1000f) LastRespondTime = Stopwatch.GetTimestamp();
            var respondTime = LastRespondTime;
            var seconds = SecondsSince(respondTime);
            if (seconds <= _settings.AnrTimeout) Ping();
            else if (reported != respondTime && !_needAbort)
            {
                reported = respondTime;
                ReportStall(seconds);
            }
        }
    }

    private void ReportStall(float seconds)
    {
        if (_paused) _logger.Info(LogRecord.Create($"ANR detected on paused. Application not respond already={seconds}").Tag("ANR", "timeout"));
        else _logger.Warn(LogRecord.Create($"ANR detected. Application not respond already={seconds}").Tag("ANR", "timeout"));
    }

    private void Ping()
    {
        if (_requestSend) return;
        _requestSend = true;
        MainQueue.Post(Answer);
    }

    private void Answer()
    {
        // The watching thread has asked while the game was closing.
        if (_needAbort) return;
        var seconds = SecondsSince(LastRespondTime);
        if (seconds > _settings.AnrTimeout) ReportEnd(seconds);
        LastRespondTime = Stopwatch.GetTimestamp();
        _requestSend = _paused = false;
    }

    private void ReportEnd(float seconds)
    {
        if (_paused) _logger.Info(LogRecord.Create($"ANR resume on paused. NotRespondTime={seconds}").Tag("ANR", "detected"));
        else
        {
            _logger.Warn(LogRecord.Create($"ANR resume. NotRespondTime={seconds}").Tag("ANR", "detected")
                .Tag("ANRState", seconds > _settings.AnrTimeoutCritical ? "critical" : "warning"));
        }
    }
}
