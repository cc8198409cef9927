namespace Noxel.ServerTime;

/// <summary>The game server's time. It is asked for once and then follows the device's clock, also in a pause and while the machine sleeps.</summary>
public sealed class ServerTimeService
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<ServerTimeService>();

    [Inject] private ServerTimeEndpoint _serverTimeEndpoint = null!;
    private long? _secondsAhead;

    /// <summary>Seconds since 1970; 0 until the server has answered.</summary>
    public long CurrentServerTime => _secondsAhead is { } ahead ? TimeUtils.Now() + ahead : 0;

    public IPromise Initialize() => _serverTimeEndpoint.GetServerTime().Then(
        time => { _secondsAhead = time - TimeUtils.Now(); },
        error =>
        {
            _logger.Info("Server time not recived ", error);
            throw error;
        });
}
