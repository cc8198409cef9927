using DereDud.Repository;
using Noxel.Snapshot.Model;

namespace Noxel.Snapshot.Repository;

/// <summary>The game that can be continued, as the server has it.</summary>
public sealed class SnapshotRepository : SingleModelRepository<GameSnapshot>;

/// <summary>One that waits to be sent.</summary>
public sealed class SnapshotAutosaveRepository : SingleModelRepository<GameSnapshot>;
