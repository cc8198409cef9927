namespace Noxel.SpawnScenario;

/// <summary>The seed that a level keeps until the player wins it.</summary>
public sealed record SpawnScenarioModel(LevelDifficulty LevelDifficulty, int SeedNumber, string ScenarioId);

public sealed record SpawnScenarioDto(List<SpawnScenarioModel> SpawnScenarios);

/// <summary>Ids of scenarios in the game's data.</summary>
public static class SpawnScenarios
{
    public static readonly IReadOnlyList<string> COMMON = ["scenario1"];
    public static readonly IReadOnlyList<string> TEST = ["test"];
}
