namespace Noxel.Snapshot.Service;

/// <summary>Saves the game when its window is closed, and waits until all calls to the server are answered.</summary>
public sealed class SnapshotQuitService : IConfigurable
{
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private IoCProvider<SnapshotAutosaveProducer> _producer = null!;
    [Inject] private IoCProvider<PauseService> _pauseService = null!;
    [Inject] private NoxelSnapshotService _snapshotService = null!;
    [Inject] private SnapshotNetService _snapshotNetService = null!;
    [Inject] private SnapshotAutosaveRepository _autosaveRepository = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [Inject] private IoCProvider<ApiClient> _apiClient = null!;

    public void Configure() => App.BeforeQuit = Save;

    private async Task Save()
    {
        if (_world.Get().OrNull() is not null)
        {
            var newest = _producer.Require().CanSaveGame ? _snapshotService.CreateSnapshot() : _autosaveRepository.Get();
            _pauseService.Require().PauseWorld();
            if (newest != null) _snapshotNetService.Save(newest).Catch(_ => { }).Done();
        }
        _overlayManager.LockScreen("#pnlThrobber_lblAutosave");
        do
        {
            await _snapshotNetService.Idle.AsTask();
            // What the player earned in this frame is sent to the server in the next one.
            await Frames.Next();
        }
        while (_apiClient.Require().Busy);
    }
}
