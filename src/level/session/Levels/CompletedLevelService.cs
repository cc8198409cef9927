/*
 * Keeps the list of won levels in memory and in step with the server. At the start the service
 * loads the server's list, adds the wins still waiting on disk and sends those again, and only
 * then listens for finished sessions. A new win takes the same path through Complete: into memory,
 * onto disk, then to the server. It leaves the disk only when the server has confirmed it.
 */
namespace Noxel.CompletedLevel;

/// <summary>The levels that the player has won.</summary>
public sealed class CompletedLevel
{
    public List<LevelDifficulty> CompletedLevels { get; set; } = [];
}

public sealed class CompletedLevelEndpoint
{
    private const int MaxRetryCount = 5;

    [Inject] private ApiClient _apiClient = null!;

    public IPromise<CompletedLevel> LoadCompletedLevels() =>
        _apiClient.Request<CompletedLevel>(ApiRequest.Create("completedLevel/load").MaxRetryCount(MaxRetryCount).Build());

    public IPromise<bool> AddLevelDifficulty(LevelDifficulty levelDifficulty) => _apiClient.Request<bool>(
        ApiRequest.Create("completedLevel/add").AddParam("levelDifficulty", (int)levelDifficulty).MaxRetryCount(MaxRetryCount).Build());
}

/// <summary>Won levels of which the server doesn't know yet. They are kept on disk.</summary>
public sealed class UntoldLevelsRepository() : DereDud.Repository.LocalPrefsSingleRepository<CompletedLevel>("untoldLevels");

/// <summary>Knows which levels were won, and tells the server of new ones. Winning one may open another.</summary>
public sealed class CompletedLevelService : INetInitializable
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<CompletedLevelService>();

    private readonly CompletedLevel _completed = new();
    [Inject] private SessionService _sessionService = null!;
    [Inject] private SessionRepository _sessionRepo = null!;
    [Inject] private CompletedLevelEndpoint _completedLevelEndpoint = null!;
    [Inject] private UntoldLevelsRepository _untoldLevels = null!;

    /// <summary>
    /// Asks the repository anew at each use, and gives an empty list when nothing is stored.
    /// </summary>
    private List<LevelDifficulty> Untold => _untoldLevels.Get()?.CompletedLevels ?? [];

    public IPromise Initialize() => _completedLevelEndpoint.LoadCompletedLevels().Then(loaded =>
    {
        _completed.CompletedLevels = [.. loaded.CompletedLevels];
        // Complete stores newly built lists and leaves the one walked here unchanged, so the loop
        // can go on while entries are written.
        foreach (var level in Untold) Complete(level);
        _sessionService.AddListener<SessionFinishedEvent>(SessionFinishedEvent.FINISHED, OnSessionFinished);
    });

    public bool HasCompletedLevel(LevelDifficulty levelDifficulty) => _completed.CompletedLevels.Contains(levelDifficulty);

    private void OnSessionFinished(SessionFinishedEvent evt)
    {
        var level = _sessionRepo.Require().Level;
        // Winning a level again adds nothing and sends no request.
        if (evt.FinishReason == FinishReason.WIN && !HasCompletedLevel(level)) Complete(level);
    }

    /// <summary>A won level counts at once. If the server can't be told now, it is told at the next start.</summary>
    private void Complete(LevelDifficulty level)
    {
        _completed.CompletedLevels.Add(level);
        // Stored before the request goes out, so that a failed request or a closed program leaves
        // the level on disk. Union keeps a level that is sent again from being listed twice.
        _untoldLevels.Set(new CompletedLevel { CompletedLevels = [.. Untold.Union([level])] });
        _completedLevelEndpoint.AddLevelDifficulty(level)
            .Then(added =>
            {
                // A plain refusal becomes an error, so it skips the removal below and ends in the
                // same handler as a failed request.
                if (!added) throw new ApiException("Server eror");
                // Takes the list as it is when the answer arrives, not as it was when the request
                // left. If A and B are both waiting and A is confirmed, B stays.
                _untoldLevels.Set(new CompletedLevel { CompletedLevels = [.. Untold.Except([level])] });
            })
            .Catch(error => _logger.Error($"Can't save complited level {level}", error)).Done();
    }
}

public sealed class CompletedLevelModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<CompletedLevelService>();
        container.RegisterSingleton<CompletedLevelEndpoint>();
        container.RegisterSingleton<UntoldLevelsRepository>();
    }
}
