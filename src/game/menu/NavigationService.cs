/*
 * Switches between the menu and level screens and opens the dialogs for starting a level, ratings
 * and settings. Both screen loaders work alike: they choose either an advert's promise or one
 * already resolved, and load the screen in its continuation, so the caller's promise resolves
 * after the screen change. The dialog methods return nothing and ask the provider for the dialog
 * manager at the moment of the call.
 */
namespace Noxel.Navigation;

/// <summary>Moves the player between the screens of the game, and opens what several of them offer.</summary>
public sealed class NavigationService : GameEventDispatcher, INavigation
{
    [Inject] private AdPageService _adPageService = null!;
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private IoCProvider<AdviceService> _adviceService = null!;
    [Inject] private ScreenManager _screenManager = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [Inject] private TechSettingsService _techSettingsService = null!;
    [Inject] private SelfInfo _selfInfo = null!;

    public IPromise LoadMenuScreen(bool showAd, bool showAdvice)
    {
        // A VIP player gets the resolved promise even when showAd is true, so both cases run
        // through the same continuation.
        var advert = showAd && !_selfInfo.VipActive ? _adPageService.ShowPageAd() : Promise.Resolved();
        return advert.Then(() =>
        {
            _screenManager.LoadScreen<MainMenuScreen>();
            // Sent after LoadScreen has been called; showAdvice is only passed on to the
            // listeners.
            Dispatch(new NavigationEvent(NavigationEvent.MENU_SCREEN_LOADED, showAdvice));
        });
    }

    public IPromise LoadLocationScreen()
    {
        // Comes before the advert is chosen, so the preloader is already requested while an advert
        // runs.
        _overlayManager.ShowLocationPreloader();
        // The first game skips the advert without even asking whether one may be shown.
        var advert = !_techSettingsService.CurrentTechSettings.IsFirstGame && _adPageService.CanShowPageAd() ? _adPageService.ShowPageAd() : Promise.Resolved();
        return advert.Then(() => { _screenManager.LoadScreen<LocationScreen>(); });
    }

    public void ShowStartGameOptionsDialog() => _dialogManager.Require().ShowModal<StartGameDialog>();

    /// <summary>An advert, if one may be shown, lies above the leaderboard.</summary>
    public void ShowRating(LevelDifficulty levelDifficulty, bool showAd, bool showAccountAdvice)
    {
        Action onExit = () =>
        {
            if (showAccountAdvice) _adviceService.Require().ShowAccountAdvice();
        };
        _dialogManager.Require().ShowModal<RatingDialog>(levelDifficulty, onExit);
        if (showAd && _adPageService.CanShowPageAd()) _adPageService.ShowPageAd().Done();
    }

    /// <param name="onlyAccount">Shows only the page on which accounts are linked.</param>
    public void ShowPlayerSettingsMenuDialog(bool onlyAccount)
    {
        var dialogs = _dialogManager.Require();
        // While the dialog is open a second call does nothing, and its onlyAccount is ignored.
        if (!dialogs.HasDialog<PlayerSettingsMenuDialog>()) dialogs.ShowModal<PlayerSettingsMenuDialog>(onlyAccount);
    }
}
