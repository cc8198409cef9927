namespace Noxel.Snapshot.Service;

/// <summary>
/// Tells the server what the player earns by a deed in the house, and saves the game in the same call. So even if the power fails,
/// the earnings and the deed are both kept, or both lost.
/// </summary>
public sealed class EarningService
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<EarningService>();

    [Inject] private IoCProvider<SnapshotAutosaveProducer> _producer = null!;
    [Inject] private SnapshotNetService _snapshotNetService = null!;

    private int _waiting;

    /// <summary>True while something earned is not yet on its way to the server. A game saved meanwhile would have the deed without the earnings.</summary>
    public bool Waits => _waiting > 0;

    /// <summary>
    /// Sends the call with the game as it is in the next frame: by then, what the player has taken or used up is gone from the house.
    /// If the server is out of reach or can't write to its disk, the call waits until a game could be saved.
    /// </summary>
    public IPromise<T> Send<T>(ApiRequest.Builder call)
    {
        _waiting++;
        return Frames.Next().AsPromise().Then(() =>
        {
            _waiting--;
            return _snapshotNetService.SendWith<T>(_producer.Get().OrNull()?.TakeSnapshot(), call);
        }).Catch(error => error switch
        {
            ApiException { FromNetwork: true } or ApiException { StatusCode: >= 500 } => SendLater<T>(call, error),
            _ => Promise<T>.Rejected(error),
        });
    }

    /// <summary>The call keeps its id, so that it counts once even if the server has heard it before. The game that it brought along is out of date.</summary>
    private IPromise<T> SendLater<T>(ApiRequest.Builder call, Exception error)
    {
        _logger.Warn("Can't save progress in server, it will be sent again", error);
        return _snapshotNetService.NextSave.Then(() => Send<T>(call.AddParam(SnapshotEndpoint.GAME, null)));
    }
}
