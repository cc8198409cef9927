namespace Noxel.Tests.Level.Session;

/// <summary>Wherever things lie, a player who looks for them finds them. SEEDS=1-500 searches so many houses of each level.</summary>
public sealed class WinnableTests : IDisposable
{
    private readonly GameRun _run = new();

    public WinnableTests()
    {
        _run.WaitForMenu();
        // Nothing has to fall here, and simulating what could would take most of the time.
        Physics.Held = true;
    }

    /// <summary>Each level, and the first game of all, in which things lie in other places.</summary>
    private static IEnumerable<GameSettings> Games => Get<GameDescriptor>().Levels
        .Select(level => new GameSettings { LevelDifficulty = level.LevelDifficulty, Options = level.LevelOptions ?? [] })
        .Append(new GameSettings { LevelDifficulty = Get<GameDescriptor>().FirstRunLevel, NeedTutorial = true });

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Both_ways_out_and_all_quests_can_be_done_in_any_order()
    {
        var seeds = (Environment.GetEnvironmentVariable("SEEDS") ?? "1-4").Split('-').Select(int.Parse).ToArray();
        var stuck = new List<string>();
        foreach (var game in Games.ToList())
        {
            for (var seed = seeds[0]; seed <= seeds[^1]; seed++)
            {
                Furnish(game, seed);
                var search = new HouseSearch(_run, seed);
                search.Run();
                var open = Get<QuestManager>().Quests.SelectMany(quest => quest.Steps).Where(step => !step.Completed).Select(step => $"{step.TargetId} {step.TargetState}").ToList();
                if (open.Count > 0) stuck.Add($"{Describe(game, seed)}: {string.Join(", ", open)} after {string.Join(", ", search.Steps)}");
            }
        }
        Assert.True(stuck.Count == 0, string.Join('\n', stuck));
    }

    [Fact]
    public void A_seed_furnishes_the_house_always_the_same()
    {
        foreach (var game in Games.ToList())
        {
            var houses = new[] { 1, 2, 1 }.Select(seed => Furnish(game, seed)).ToList();
            Assert.Equal(houses[0], houses[2]);
            Assert.NotEqual(houses[0], houses[1]);
        }
    }

    private static string Describe(GameSettings game, int seed) => $"{game.LevelDifficulty}{(game.NeedTutorial ? ", first evening" : "")}, seed {seed}";

    /// <summary>Furnishes the house as a new game does, up to the first morning.</summary>
    /// <returns>What lies where.</returns>
    private List<string> Furnish(GameSettings game, int seed)
    {
        var session = Get<SessionBuilder>().Build(game);
        session.SessionSpawnScenario.SeedNumber = seed;
        Get<SessionRepository>().Set(session);
        Run(Get<NavigationService>().LoadLocationScreen().AsTask());
        Run(Get<NoxelBuilderManager>().CreateDefault().Prefab(session.Prefab).Build());
        var (house, spawn) = (Get<NoxelWorld>(), Get<SpawnService>());
        spawn.InitScenario(session.SessionSpawnScenario);
        Run(spawn.SpawnScenarioObjects());
        house.RebuildNavMesh();
        spawn.SpawnIterationObjects();
        Get<MonsterService>().MonsterEnabled = false;
        return [.. house.SpawnControllers.SelectMany(place => place.Object.Children.Select(thing => $"{thing.Name.Split('-')[0]} in {place.Name.Split('-')[0]}"))];
    }

    private void Run(Task task)
    {
        Assert.True(_run.Until(() => task.IsCompleted), _run.Log);
        task.GetAwaiter().GetResult();
    }

    private static T Get<T>() => AppContext.Resolve<T>();
}
