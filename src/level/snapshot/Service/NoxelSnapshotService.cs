namespace Noxel.Snapshot.Service;

/// <summary>Records and restores games for the rest of the program. <see cref="SnapshotNetService"/> stores them.</summary>
public sealed class NoxelSnapshotService
{
    [Inject] private SnapshotCreateService _createService = null!;
    [Inject] private SnapshotApplyService _applyService = null!;

    public GameSnapshot CreateSnapshot() => _createService.CreateSnapshot();

    public IPromise ApplySnapshot(GameSnapshot snapshot) => _applyService.ApplySnapshot(snapshot);
}
