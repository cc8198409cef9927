namespace Noxel.Snapshot.Repository;

/// <summary>The game that can be continued, as the server has it.</summary>
public sealed class SnapshotRepository : DereDud.Repository.SingleModelRepository<GameSnapshot>;

/// <summary>One that waits to be sent.</summary>
public sealed class SnapshotAutosaveRepository : DereDud.Repository.SingleModelRepository<GameSnapshot>;

/// <summary>The house that a version of the game has on this device, so that the start need not read it all to know it.</summary>
public sealed record KnownHouse(string GameVersion, string? HouseVersion);

public sealed class KnownHouseRepository() : DereDud.Repository.LocalPrefsSingleRepository<KnownHouse>("knownHouse");

/// <summary>What tells one saved game from another.</summary>
public sealed record SavedGameId(string Scenario, int Seed)
{
    public static SavedGameId Of(SessionSpawnScenario scenario) => new(scenario.SpawnScenarioId, scenario.SeedNumber);

    public static SavedGameId Of(GameSnapshot game)
    {
        var scenario = game.GameSessionSnapshot.SessionSpawnScenarioSnapshot;
        return new SavedGameId(scenario.SpawnScenarioId, scenario.SeedNumber);
    }
}

/// <summary>A game that has ended, while the server may still hold it. It outlives the program.</summary>
public sealed class EndedGameRepository() : DereDud.Repository.LocalPrefsSingleRepository<SavedGameId>("endedGame");

/// <summary>A saved game that this version of the game could not restore, and how often it tried.</summary>
public sealed record BrokenGame(string GameVersion, SavedGameId Game, int SessionDuration, int Failures);

public sealed class BrokenGameRepository() : DereDud.Repository.LocalPrefsSingleRepository<BrokenGame>("brokenGame");
