namespace Noxel.ServerTime;

/// <summary>The game server's clock, asked for once and then counted on in game time.</summary>
public sealed class ServerTimeService : SceneComponent
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<ServerTimeService>();

    [Inject] private ServerTimeEndpoint _serverTimeEndpoint = null!;
    private float? _secondPassed;

    /// <summary>Seconds since 1970; 0 until the server has answered.</summary>
    public int CurrentServerTime { get; private set; }

    public IPromise Initialize() => _serverTimeEndpoint.GetServerTime().Then(
        time => { CurrentServerTime = time; },
        error =>
        {
            _logger.Info("Server time not recived ", error);
            throw error;
        });

    /// <summary>Each second starts in the frame after the last one ended.</summary>
    protected override void OnUpdate()
    {
        _secondPassed = _secondPassed + Clock.Delta ?? 0;
        if (_secondPassed < 1) return;
        CurrentServerTime++;
        _secondPassed = null;
    }
}
