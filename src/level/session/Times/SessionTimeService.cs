namespace Noxel.Session.Service;

/// <summary>
/// How long the game and its day have been played: only while the player is free in the house, in the game's own time. Pauses,
/// loading, scenes and a machine that sleeps don't count.
/// </summary>
public sealed class SessionTimeService : SceneComponent, IConfigurable
{
    [Inject] private SessionService _sessionService = null!;
    [Inject] private IterationService _iterationService = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    private double _session, _iteration;
    private bool _running;

    /// <summary>Whole seconds of play. After the end of the game, how long it took.</summary>
    public int SessionDuration => (int)_session;
    public int IterationDuration => (int)_iteration;

    public void Configure()
    {
        _sessionService.AddListener<SessionStartEvent>(SessionStartEvent.HOUSE_BUILT, _ => Restore(0, 0));
        _iterationService.AddListener<IterationEvent>(IterationEvent.STARTED, evt =>
        {
            if (!evt.Resumed) _iteration = 0;
        });
        _iterationService.AddListener<IterationEvent>(IterationEvent.START_COMPLETED, _ => _running = true);
        _iterationService.AddListener<IterationEvent>(IterationEvent.LOST, _ => _running = false);
        _iterationService.AddListener<IterationFinishedEvent>(IterationFinishedEvent.FINISHED, _ => _running = false);
    }

    /// <summary>Sets the times that were played before the game was saved.</summary>
    public void Restore(int sessionSeconds, int iterationSeconds) => (_session, _iteration) = (sessionSeconds, iterationSeconds);

    protected override void OnUpdate()
    {
        // The house is switched off while the tutorial shows its scene.
        if (!_running || _world.Get().OrNull() is not { Object.Active: true }) return;
        _session += Clock.Delta;
        _iteration += Clock.Delta;
    }
}
