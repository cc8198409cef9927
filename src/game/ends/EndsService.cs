using System.Globalization;

namespace Noxel.Session.UI;

/// <summary>Decides how a game goes on after a death, and shows its result at the end.</summary>
public sealed class EndsService : IConfigurable
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<EndsService>();

    [Inject] private SessionService _sessionService = null!;
    [Inject] private NavigationService _navigationService = null!;
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private IoCProvider<CalculateRatingService> _calculateRatingService = null!;
    [Inject] private IoCProvider<ResultKeeper> _resultKeeper = null!;
    [Inject] private IoCProvider<NextIterationAdService> _nextIterationAdService = null!;
    [Inject] private DialogService _dialogService = null!;
    [Inject] private L10nService _l10nService = null!;
    [Inject] private AsideGames _asideGames = null!;
    private RatingModel? _result;
    private bool _menuSeen;

    public void Configure()
    {
        _sessionService.AddListener<DayLostEvent>(DayLostEvent.LOST, _ => OnDayLost());
        _sessionService.AddListener<SessionFinishedEvent>(SessionFinishedEvent.FINISHED, OnFinished);
        _sessionService.AddListener<SessionFinishedEvent>(SessionFinishedEvent.RESULT, ShowResult);
        _navigationService.AddListener<NavigationEvent>(NavigationEvent.MENU_SCREEN_LOADED, _ => ShowWhatWasLeft());
    }

    private void OnDayLost()
    {
        var session = _sessionService.GameSession;
        if (session.IsPlayerAlive()) StartNextDay();
        else if (session.HasBonusLives()) _dialogManager.Require().Show<BuyLifeDialog>();
        else _sessionService.LoseGame();
    }

    /// <summary>Shows an advert before the next day. The game ends if the player refuses to watch it, but goes on if the advert fails.</summary>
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

    private void OnFinished(SessionFinishedEvent evt)
    {
        if (evt.FinishReason != FinishReason.WIN) return;
        var session = _sessionService.GameSession;
        _result = _calculateRatingService.Require().CalculateRating(session);
        if (session.SaveRating) _resultKeeper.Require().Keep(_result);
    }

    private void ShowResult(SessionFinishedEvent evt)
    {
        if (evt.FinishReason == FinishReason.WIN) _dialogManager.Require().Show<WinDialog>(_result, evt.WinQuest);
        else _dialogManager.Require().Show<LoseDialog>();
    }

    /// <summary>
    /// Tells the player in the menu about damaged data and about a saved game that could not be used. On the first visit it also
    /// finishes saving a result, in case the last run of the program ended before that.
    /// </summary>
    private void ShowWhatWasLeft()
    {
        if (LostProgress.Untold is { } lost) Tell(lost);
        if (_asideGames.TakeNews() is { } file)
            _dialogService.ShowAlert("#savedGame_asideTitle", _l10nService.Message("#savedGame_aside", new Dictionary<string, string> { ["file"] = file }));
        if (_menuSeen) return;
        _menuSeen = true;
        _resultKeeper.Require().Settle().Done();
    }

    private void Tell(LostProgress lost)
    {
        LostProgress.Untold = null;
        var message = lost.CopyMade is { } time
            ? _l10nService.Message("#lostProgress_copy", new Dictionary<string, string> { ["time"] = time.ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture) })
            : _l10nService.Message("#lostProgress_noCopy");
        if (lost.DamagedFile is { } file) message += "\n" + _l10nService.Message("#lostProgress_file", new Dictionary<string, string> { ["file"] = file });
        _dialogService.ShowAlert("#lostProgress_title", message);
    }
}

public sealed class EndsModule : IIoCModule
{
    public void Configure(IIoCContainer container) => container.RegisterSingleton<EndsService>();
}
