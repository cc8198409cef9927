/*
 * Turns the start and end events of games and days into server reports. Configure subscribes to
 * both services; each handler builds a fresh log from the game in the repository, where Describe
 * gives the common fields and DescribeEnd adds time, reason and bonus life. The endpoint's promise
 * then goes to Send, which logs a rejection and ends the chain there. The repository must hold a
 * game whenever an event arrives.
 */
namespace Noxel.Session.Service;

/// <summary>Tells the server when games and days begin and end. The game never waits for it.</summary>
public sealed class SessionLogService : IConfigurable
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<SessionLogService>();

    [Inject] private SessionService _sessionService = null!;
    [Inject] private IterationService _iterationService = null!;
    [Inject] private SessionTimeService _sessionTimeService = null!;
    [Inject] private SessionRepository _sessionRepo = null!;
    [Inject] private SessionEndpoint _sessionEndpoint = null!;
    [Inject] private IoCProvider<QuestManager> _questManager = null!;

    public void Configure()
    {
        _sessionService.AddListener<SessionStartEvent>(SessionStartEvent.STARTED, OnSessionStarted);
        // RESULT arrives with the same event type after the last scene; listening to FINISHED
        // alone reports the end once, before that scene.
        _sessionService.AddListener<SessionFinishedEvent>(SessionFinishedEvent.FINISHED, OnSessionFinished);
        _iterationService.AddListener<IterationFinishedEvent>(IterationFinishedEvent.FINISHED, OnIterationFinished);
        _iterationService.AddListener<IterationEvent>(IterationEvent.STARTED, OnIterationStarted);
    }

    /// <summary>
    /// Runs for resumed saved games too, since STARTED is dispatched for both kinds.
    /// </summary>
    private void OnSessionStarted(SessionStartEvent evt) =>
        Send(_sessionEndpoint.LogSessionStart(Describe() with { LightHouse = _sessionRepo.Require().LightHouse }), "Can't send session start");

    private void OnIterationStarted(IterationEvent evt) => Send(_sessionEndpoint.LogIterationStart(Describe()), "Can't send iteration start");

    private void OnIterationFinished(IterationFinishedEvent evt) => Send(
        _sessionEndpoint.LogIterationFinish(DescribeEnd(evt.FinishReason, _sessionTimeService.IterationDuration)),
        "Can't send iteration finish");

    private void OnSessionFinished(SessionFinishedEvent evt)
    {
        // Lost and left games carry a quest in the event as well, MAIN_DOOR, so its name is sent
        // only for a win.
        var won = evt.FinishReason == FinishReason.WIN;
        var quests = _questManager.Require().GetCompletedQuestInfo();
        var log = DescribeEnd(evt.FinishReason, _sessionTimeService.SessionDuration) with
        {
            WinQuest = won ? evt.WinQuest.GetName() : null,
            QuestsCount = quests.Count,
            Quests = quests.Quests,
        };
        Send(_sessionEndpoint.LogSessionFinish(log), won ? "Can't send session complete" : "Can't send session fault");
    }

    private SessionLogDto Describe()
    {
        // Lives counts days begun, not lives left: with a maximum of 5 and 3 left, DayCount gives
        // 2.
        var session = _sessionRepo.Require();
        return new SessionLogDto
        {
            Scenario = session.SessionSpawnScenario.SpawnScenarioId,
            Difficulty = session.Level.GetName(),
            Lives = session.DayCount,
        };
    }

    private SessionLogDto DescribeEnd(FinishReason reason, int time) =>
        Describe() with { Time = time, BonusLife = _sessionRepo.Require().IsUsedBonusLives(), Reason = reason.GetName() };

    private static void Send(IPromise call, string failure) => call.Catch(error => _logger.Error(failure, error)).Done();
}
