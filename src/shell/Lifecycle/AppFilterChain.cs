using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Noxel;

/// <summary>
/// Runs the steps of the start one after the other. When one fails, or never comes to its end, the player is told and can start anew.
/// </summary>
public sealed class AppFilterChain : SceneComponent
{
    /// <summary>How long a step may take: longer than the longest time-out of a single call.</summary>
    private const float LongestStepSeconds = 90;

    /// <summary>How long a step may keep resending calls. Without this limit some calls would be resent for ever.</summary>
    private const float LongestResendSeconds = 8;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<AppFilterChain>();

    private readonly Queue<IAppFilter> _filters = [];
    private readonly Stopwatch _clock = Stopwatch.StartNew();
    private IAppFilter? _running;
    private TimeSpan _runningSince;
    private float _waitingSince;
    private float _resendingSince;
    private bool _paused;
    private StartError? _error;

    private static bool Resending => AppContext.Container != null && AppContext.Resolve<ApiClient>().Retrying;
    private bool Ended => _error != null || !Alive;

    public void AddFilter(IAppFilter filter) => _filters.Enqueue(filter);

    public void Next()
    {
        // The answer that a step waited for may come after the start has been given up.
        if (Ended) return;
        LogTime();
        if (!_filters.TryDequeue(out _running))
        {
            _logger.Info($"The game started in {_clock.ElapsedMilliseconds} ms");
            Destroy(this);
            return;
        }
        try
        {
            if (AppContext.Container != null) AppContext.Inject(_running);
            _logger.Trace("Start filter " + _running.GetType().Name);
            _running.Run(this);
        }
        catch (Exception error)
        {
            _logger.Error("The start failed", error);
            Fail(error);
        }
    }

    /// <summary>Ends the start and tells the player, who can start the game anew.</summary>
    /// <param name="then">Called after the message, instead of starting the game anew.</param>
    public void Fail(Exception error, Action? then = null, [CallerFilePath] string filePath = "", [CallerMemberName] string memberName = "")
    {
        if (Ended) return;
        void Restart() => GameApplication.Instance.Restart(filePath, memberName);
        _error = new StartError(error, then ?? Restart, Restart);
        _error.Show();
    }

    protected override void OnUpdate()
    {
        _error?.KeepVisible();
        if (_running == null || _error != null || _paused) return;
        if (!Resending) _resendingSince = Clock.RealTime;
        if (Clock.RealTime - _resendingSince < LongestResendSeconds && Clock.RealTime - _waitingSince < LongestStepSeconds) return;
        _logger.Error($"{_running.GetType().Name} has had no answer for {Clock.RealTime - _waitingSince:F0} s");
        Fail(new ApiException("No answer", fromNetwork: true));
    }

    /// <summary>Some steps rest while the window is minimised, so their waiting times start again.</summary>
    protected override void OnAppPause(bool paused)
    {
        _paused = paused;
        (_waitingSince, _resendingSince) = (Clock.RealTime, Clock.RealTime);
    }

    private void LogTime()
    {
        var now = _clock.Elapsed;
        if (_running != null) _logger.Info($"{_running.GetType().Name} took {(now - _runningSince).TotalMilliseconds:F0} ms");
        _runningSince = now;
        (_waitingSince, _resendingSince) = (Clock.RealTime, Clock.RealTime);
    }
}
