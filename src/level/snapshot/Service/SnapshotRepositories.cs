namespace Noxel.Snapshot.Repository;

/// <summary>The game that can be continued, as the server has it.</summary>
public sealed class SnapshotRepository : DereDud.Repository.SingleModelRepository<GameSnapshot>;

/// <summary>The game that waits to be sent to the server.</summary>
public sealed class SnapshotAutosaveRepository : DereDud.Repository.SingleModelRepository<GameSnapshot>;

/// <summary>The version of the house in a version of the game on this device. Thanks to it, the start can check a saved game without loading the house.</summary>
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

/// <summary>A game that has ended, while the server may still hold it. Kept on disk.</summary>
public sealed class EndedGameRepository() : DereDud.Repository.LocalPrefsSingleRepository<SavedGameId>("endedGame");

/// <summary>A saved game that this version of the game could not restore, and how often it tried.</summary>
public sealed record BrokenGame(string GameVersion, SavedGameId Game, int SessionDuration, int Failures);

public sealed class BrokenGameRepository() : DereDud.Repository.LocalPrefsSingleRepository<BrokenGame>("brokenGame");
