using System.Diagnostics;
using Engine;
using Vantor.Logger;

namespace Noxel;

/// <summary>
/// Runs the steps of the start one after the other. When one fails, or never comes to its end, the player is told and can start anew.
/// </summary>
public sealed class AppFilterChain : SceneComponent
{
    /// <summary>Longer than the longest patience of a single call.</summary>
    private const float LongestStepSeconds = 90;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<AppFilterChain>();

    private readonly Queue<IAppFilter> _filters = [];
    private readonly Stopwatch _clock = Stopwatch.StartNew();
    private IAppFilter? _running;
    private TimeSpan _runningSince;
    private float _waitingSince;
    private bool _failed;

    private bool Ended => _failed || !Alive;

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
            Fail(error, () => GameApplication.Instance.Restart());
        }
    }

    /// <summary>Ends the start with a message. When the player has answered it, the game starts anew or does what the step wants.</summary>
    public void Fail(Exception error, Action? then = null)
    {
        if (Ended) return;
        _failed = true;
        StartError.Show(error, then ?? (() => GameApplication.Instance.Restart()));
    }

    protected override void OnUpdate()
    {
        if (_running == null || Clock.RealTime - _waitingSince < LongestStepSeconds) return;
        _logger.Error($"{_running.GetType().Name} has not ended in {LongestStepSeconds} s");
        Fail(new TimeoutException("The game server does not answer."));
    }

    private void LogTime()
    {
        var now = _clock.Elapsed;
        if (_running != null) _logger.Info($"{_running.GetType().Name} took {(now - _runningSince).TotalMilliseconds:F0} ms");
        _runningSince = now;
        _waitingSince = Clock.RealTime;
    }
}
