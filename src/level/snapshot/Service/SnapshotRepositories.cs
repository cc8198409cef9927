namespace Noxel.Snapshot.Repository;

/// <summary>The game that can be continued, as the server has it.</summary>
public sealed class SnapshotRepository : DereDud.Repository.SingleModelRepository<GameSnapshot>;

/// <summary>One that waits to be sent.</summary>
public sealed class SnapshotAutosaveRepository : DereDud.Repository.SingleModelRepository<GameSnapshot>;

/// <summary>The house that a version of the game has on this device, so that the start need not read it all to know it.</summary>
public sealed record KnownHouse(string GameVersion, string? HouseVersion);

public sealed class KnownHouseRepository() : DereDud.Repository.LocalPrefsSingleRepository<KnownHouse>("knownHouse");
