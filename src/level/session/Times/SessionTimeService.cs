namespace Noxel.Session.Service;

/// <summary>How long the game and its day have been played. After their end, how long they were.</summary>
public sealed class SessionTimeService : IConfigurable
{
    private readonly PlayClock _session = new();
    private readonly PlayClock _iteration = new();
    private readonly Listening _worldListening = new();
    [Inject] private SessionService _sessionService = null!;
    [Inject] private IterationService _iterationService = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    private bool _paused;

    /// <summary>In seconds since 1970. A resumed game moves it back by what was played before.</summary>
    public int SessionStartTime { get => _session.StartTime; set => _session.StartTime = value; }
    public int IterationStartTime { get => _iteration.StartTime; set => _iteration.StartTime = value; }
    public int SessionDuration => _session.Duration;
    public int IterationDuration => _iteration.Duration;

    public void Configure()
    {
        _sessionService.AddListener<SessionStartEvent>(SessionStartEvent.STARTED, _ => OnSessionStarted());
        _sessionService.AddListener<SessionFinishedEvent>(SessionFinishedEvent.FINISHED, _ => OnSessionFinished());
        _iterationService.AddListener<IterationEvent>(IterationEvent.STARTED, _ => _iteration.Start());
        _iterationService.AddListener<IterationFinishedEvent>(IterationFinishedEvent.FINISHED, _ => _iteration.End());
    }

    private void OnSessionStarted()
    {
        _session.Start();
        _paused = false;
        var world = _world.Require();
        _worldListening.End();
        _worldListening.To<WorldEvent>(world, WorldEvent.PAUSED, _ => SetPaused(true));
        _worldListening.To<WorldEvent>(world, WorldEvent.UNPAUSED, _ => SetPaused(false));
    }

    private void OnSessionFinished()
    {
        _worldListening.End();
        _session.End();
    }

    /// <summary>Several may pause the world at once, and resume it more than once.</summary>
    private void SetPaused(bool paused)
    {
        if (_paused == paused) return;
        _paused = paused;
        foreach (var clock in new[] { _session, _iteration })
        {
            if (paused) clock.Pause();
            else clock.Resume();
        }
    }
}
