namespace Noxel.Menu.UI;

/// <summary>The main menu in front of a moving picture of the house.</summary>
[UIController("UI/Screen/pfMainMenuScreen@embeded")]
public sealed class MainMenuScreen : SceneComponent
{
    private const string HousePicture = "Menu/pfMenuHouse@embeded";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<MainMenuScreen>();

    [Inject] private WatchdogService _watchdogService = null!;
    [Inject] private MusicService _musicService = null!;
    [Inject] private AudioService _audioService = null!;
    [Inject] private ResourceService _resourceService = null!;
    [Inject] private ChristmasChallengeService _challengeService = null!;
    [Inject] private ChristmasResultService _challengeResultService = null!;
    [Inject] private DialogManager _dialogManager = null!;
    [Inject] private ScreenStructureManager _screenStructureManager = null!;
    [UIComponentBinding("UI", true)] private StartGameView _startGameView = null!;

    /// <summary>A level may have left the game paused.</summary>
    public void EnableAnimation() => Clock.TimeScale = 1;

    protected override void OnStarted()
    {
        _watchdogService.CompleteStage(WatchdogStage.MENU_SCREEN_LOADING);
        EnableAnimation();
        // A level mutes all sounds while the player wakes up. If he left it then, they are still off.
        _audioService.UnMute();
        _musicService.PlayMusic(MusicPrefabs.MAIN_THEME);
        // If the picture of the house can't be loaded, the menu works without it.
        _resourceService.LoadPrefab(HousePicture).Done(ShowHouse, error => _logger.Warn("The menu has no picture", error));
        var loader = Object.Add<UIScreenPanelLoader>();
        _startGameView.Load(loader);
        loader.Load(() => _watchdogService.CompleteStage(WatchdogStage.MENU_SCREEN_LOADED));
        ShowSeason();
    }

    /// <summary>Opens at most one dialog about the season.</summary>
    private void ShowSeason()
    {
        if (_challengeResultService.IsChallengeFinish() && _challengeResultService.GetResult() is { } result) _dialogManager.Show<ChristmasChallengeEndReward>(result);
        else if (_challengeService.CanShowBannerDialog()) _dialogManager.Show<ChristmasBannerDialog>();
        else if (_challengeService.CanShowLevelUpDialog()) _dialogManager.Show<ChristmasProgressDialog>();
    }

    private void ShowHouse(Template house)
    {
        if (Alive) _screenStructureManager.AttachToWorld(house.Create(), 0);
    }
}
