namespace Noxel.Session.UI;

/// <summary>Says how a game goes on after a death, and shows how it ended.</summary>
public sealed class EndsService : IConfigurable
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<EndsService>();

    [Inject] private SessionService _sessionService = null!;
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private IoCProvider<CalculateRatingService> _calculateRatingService = null!;
    [Inject] private IoCProvider<NextIterationAdService> _nextIterationAdService = null!;

    public void Configure()
    {
        _sessionService.AddListener<DayLostEvent>(DayLostEvent.LOST, _ => OnDayLost());
        _sessionService.AddListener<SessionFinishedEvent>(SessionFinishedEvent.RESULT, ShowResult);
    }

    private void OnDayLost()
    {
        var session = _sessionService.GameSession;
        if (session.IsPlayerAlive()) StartNextDay();
        else if (session.HasBonusLives()) _dialogManager.Require().Show<BuyLifeDialog>();
        else _sessionService.LoseGame();
    }

    /// <summary>Only a player who refuses his advert ends the game. A broken one stops nobody.</summary>
    private void StartNextDay() => _nextIterationAdService.Require().ShowAd()
        .Then(() => true)
        .Catch(error =>
        {
            if (error is AdException { ErrorStatus: AdErrorStatus.INVALID }) return false;
            _logger.Error("next iteration ad fault", error);
            return true;
        })
        .Done(goesOn =>
        {
            if (goesOn) _sessionService.StartIteration().Done();
            else _sessionService.LoseGame();
        });

    private void ShowResult(SessionFinishedEvent evt)
    {
        if (evt.FinishReason == FinishReason.WIN)
            _dialogManager.Require().Show<WinDialog>(_calculateRatingService.Require().CalculateRating(_sessionService.GameSession));
        else _dialogManager.Require().Show<LoseDialog>();
    }
}

public sealed class EndsModule : IIoCModule
{
    public void Configure(IIoCContainer container) => container.RegisterSingleton<EndsService>();
}
