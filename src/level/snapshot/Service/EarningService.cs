namespace Noxel.Snapshot.Service;

/// <summary>
/// Tells the server what the player earns by a deed in the house, and saves the game in the same call. So even if the power fails,
/// the earnings and the deed are both kept, or both lost.
/// </summary>
public sealed class EarningService
{
    [Inject] private IoCProvider<SnapshotAutosaveProducer> _producer = null!;
    [Inject] private SnapshotNetService _snapshotNetService = null!;

    private int _waiting;

    /// <summary>True while something earned is not yet on its way to the server. A game saved meanwhile would have the deed without the earnings.</summary>
    public bool Waits => _waiting > 0;

    /// <summary>Sends the call with the game as it is in the next frame: by then, what the player has taken or used up is gone from the house.</summary>
    public IPromise<T> Send<T>(ApiRequest.Builder call)
    {
        _waiting++;
        return Frames.Next().AsPromise().Then(() =>
        {
            _waiting--;
            return _snapshotNetService.SendWith<T>(_producer.Get().OrNull()?.TakeSnapshot(), call);
        });
    }
}
