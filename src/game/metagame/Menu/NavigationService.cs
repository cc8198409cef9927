using Engine;
using IoC.Attribute;
using IoC.Util;
using Noxel.Advert;
using Noxel.Auth;
using Noxel.Core.UI.Overlay.Service;
using Noxel.Location;
using Noxel.Location.Model;
using Noxel.Menu.UI;
using Noxel.Rating;
using Noxel.Settings.Service;
using Noxel.Settings.UI;
using Noxel.User;
using ZelkCommons.Event;
using ZelkUI.Dialog.Service;
using ZelkUI.Screens.Service;

namespace Noxel.Navigation;

/// <summary>Moves the player between the screens of the game, and opens what several of them offer.</summary>
public sealed class NavigationService : GameEventDispatcher
{
    [Inject] private AdPageService _adPageService = null!;
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private IoCProvider<AdviceService> _adviceService = null!;
    [Inject] private ScreenManager _screenManager = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [Inject] private TechSettingsService _techSettingsService = null!;
    [Inject] private SelfInfo _selfInfo = null!;

    /// <summary>Resolves when the menu's screen is there.</summary>
    public IPromise LoadMenuScreen(bool showAd, bool showAdvice)
    {
        var advert = showAd && !_selfInfo.VipActive ? _adPageService.ShowPageAd() : Promise.Resolved();
        return advert.Then(() =>
        {
            _screenManager.LoadScreen<MainMenuScreen>();
            Dispatch(new NavigationEvent(NavigationEvent.MENU_SCREEN_LOADED, showAdvice));
        });
    }

    /// <summary>Resolves when the screen of a level is there. Its house is built afterwards.</summary>
    public IPromise LoadLocationScreen()
    {
        _overlayManager.ShowLocationPreloader();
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

    /// <param name="onlyAccount">Only to link an account.</param>
    public void ShowPlayerSettingsMenuDialog(bool onlyAccount)
    {
        var dialogs = _dialogManager.Require();
        if (!dialogs.HasDialog<PlayerSettingsMenuDialog>()) dialogs.ShowModal<PlayerSettingsMenuDialog>(onlyAccount);
    }
}
