/*
 * Keeps a local list of the scenarios stored on the server. Initialize subscribes to the session's
 * events and loads the list. The start of a persistent level stores its seed, and a win removes
 * it. Both handlers ask the server first and touch the list only after it agrees, so a failed call
 * leaves the list as it was.
 */
namespace Noxel.SpawnScenario;

/// <summary>Lets some levels keep their house from one try to the next, until the player wins.</summary>
public sealed class SpawnScenarioService : INetInitializable
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<SpawnScenarioService>();

    [Inject] private SessionService _sessionService = null!;
    [Inject] private SpawnScenarioEndpoint _spawnScenarioEndpoint = null!;
    [Inject] private SessionRepository _sessionRepo = null!;
    [Inject] private GameDescriptor _gameDescriptor = null!;
    private List<SpawnScenarioModel> _scenarios = [];

    public IPromise Initialize()
    {
        _sessionService.AddListener<SessionStartEvent>(SessionStartEvent.STARTED, OnSessionStarted);
        _sessionService.AddListener<SessionFinishedEvent>(SessionFinishedEvent.FINISHED, OnSessionFinished);
        return _spawnScenarioEndpoint.LoadSpawnScenarios().Then(dto => { _scenarios = [.. dto.SpawnScenarios]; });
    }

    /// <summary>
    /// Null if nothing is kept. Level and id must both match, so one scenario may be kept with a
    /// different seed for each level.
    /// </summary>
    public SpawnScenarioModel? FetchSpawnScenario(string scenarioId, LevelDifficulty levelDifficulty) =>
        _scenarios.Find(scenario => scenario.LevelDifficulty == levelDifficulty && scenario.ScenarioId == scenarioId);

    private void OnSessionStarted(SessionStartEvent evt)
    {
        var session = _sessionRepo.Require();
        // An entry that exists is left alone, so the first seed stays until a win.
        if (!_gameDescriptor.IsPersistentLevel(session.Level) || Fetch(session) != null) return;
        var scenario = new SpawnScenarioModel(session.Level, session.SessionSpawnScenario.SeedNumber, session.SessionSpawnScenario.SpawnScenarioId);
        _spawnScenarioEndpoint.SaveSpawnScenario(scenario).Done(
            saved =>
            {
                if (saved) _scenarios.Add(scenario);
                else _logger.Error("Server error");
            },
            error => _logger.Error("save scenario error", error));
    }

    private void OnSessionFinished(SessionFinishedEvent evt)
    {
        var session = _sessionRepo.Require();
        // Any other finish keeps the entry for the next try.
        if (evt.FinishReason != FinishReason.WIN || !_gameDescriptor.IsPersistentLevel(session.Level)) return;
        if (Fetch(session) is not { } scenario) return;
        _spawnScenarioEndpoint.DeleteSpawnScenario(scenario).Done(
            deleted =>
            {
                // Records compare by value, so this removes an equal entry even if it is another
                // instance.
                if (deleted) _scenarios.Remove(scenario);
                else _logger.Error("Can't delete spawnScenario From Server");
            },
            error => _logger.Error("Can't delete spawn", error));
    }

    private SpawnScenarioModel? Fetch(GameSession session) => FetchSpawnScenario(session.SessionSpawnScenario.SpawnScenarioId, session.Level);
}
