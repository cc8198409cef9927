namespace Noxel.Snapshot.Service;

/// <summary>Saves the game when its window is closed.</summary>
public sealed class SnapshotQuitService : IConfigurable
{
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private IoCProvider<SnapshotAutosaveProducer> _producer = null!;
    [Inject] private IoCProvider<PauseService> _pauseService = null!;
    [Inject] private NoxelSnapshotService _snapshotService = null!;
    [Inject] private SnapshotNetService _snapshotNetService = null!;
    [Inject] private SnapshotAutosaveRepository _autosaveRepository = null!;
    [Inject] private OverlayManager _overlayManager = null!;

    public void Configure() => App.BeforeQuit = Save;

    private Task Save()
    {
        if (_world.Get().OrNull() is not null)
        {
            var newest = _producer.Require().CanSaveGame ? _snapshotService.CreateSnapshot() : _autosaveRepository.Get();
            _pauseService.Require().PauseWorld();
            if (newest != null) _snapshotNetService.Save(newest).Catch(_ => { });
        }
        _overlayManager.LockScreen("#pnlThrobber_lblAutosave");
        return _snapshotNetService.Idle.AsTask();
    }
}
