using System.Diagnostics;
using Engine;
using Vantor.Logger;

namespace Noxel;

/// <summary>Runs the steps of the start one after the other. A step that fails ends it with a message that leads to a new start.</summary>
public sealed class AppFilterChain : SceneComponent
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<AppFilterChain>();

    private readonly Queue<IAppFilter> _filters = [];
    private readonly Stopwatch _clock = Stopwatch.StartNew();
    private IAppFilter? _running;
    private TimeSpan _runningSince;

    public void AddFilter(IAppFilter filter) => _filters.Enqueue(filter);

    public void Next()
    {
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
            Fail(error);
        }
    }

    /// <summary>Ends the start; for steps whose work fails after their run has returned.</summary>
    public void Fail(Exception error)
    {
        _logger.Error("The start failed", error);
        StartError.Show(error, () => GameApplication.Instance.OrNull()?.Restart(memberName: nameof(Next)));
    }

    private void LogTime()
    {
        var now = _clock.Elapsed;
        if (_running != null) _logger.Info($"{_running.GetType().Name} took {(now - _runningSince).TotalMilliseconds:F0} ms");
        _runningSince = now;
    }
}
