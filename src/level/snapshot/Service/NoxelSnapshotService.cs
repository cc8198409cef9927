namespace Noxel.Snapshot.Service;

/// <summary>Saved games, as the rest of the game sees them. Where they are kept is <see cref="SnapshotNetService"/>'s.</summary>
public sealed class NoxelSnapshotService
{
    [Inject] private SnapshotCreateService _createService = null!;
    [Inject] private SnapshotApplyService _applyService = null!;

    public GameSnapshot CreateSnapshot() => _createService.CreateSnapshot();

    public IPromise ApplySnapshot(GameSnapshot snapshot) => _applyService.ApplySnapshot(snapshot);
}
