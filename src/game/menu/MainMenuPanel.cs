/*
 * Decides which main menu buttons are visible and sends each click on to a dialog, a service or
 * the navigation. Init sets the visibility from the saved game, the account, the first-game flag,
 * the season and the VIP state, and subscribes the same Show methods to events so that later
 * changes are shown without reopening the menu. The longest path is continuing a saved game: lock
 * the screen, load the snapshot, unlock, then apply it, with separate error handling for loading
 * and applying.
 */
namespace Noxel.Menu.UI;

/// <summary>The buttons of the main menu. A button is hidden when the player can't use it yet or doesn't need it.</summary>
[UIController("UI/Panel/pfMainScreenPanel@embeded")]
public sealed class MainMenuPanel : SceneComponent
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<MainMenuPanel>();

    /// <summary>
    /// Collects the subscriptions so that OnDestroyed can end them together. Without that, events
    /// would still call into a panel whose objects are gone.
    /// </summary>
    private readonly Listening _listening = new();

    [Inject] private NavigationService _navigationService = null!;
    [Inject] private TechSettingsService _techSettingsService = null!;
    [Inject] private SessionService _sessionService = null!;
    [Inject] private SessionBuilder _sessionBuilder = null!;
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private SnapshotRepository _snapshotRepository = null!;
    [Inject] private SnapshotNetService _snapshotNetService = null!;
    [Inject] private NoxelSnapshotService _snapshotService = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [Inject] private DialogService _dialogService = null!;
    [Inject] private ErrorService _errorService = null!;
    [Inject] private L10nService _l10nService = null!;
    [Inject] private DropFinishPositionFinder _dropFinishPositionFinder = null!;
    [Inject] private ChristmasChallengeService _challengeService = null!;
    [Inject] private VipService _vipService = null!;
    [Inject] private BillingService _billingService = null!;
    [Inject] private IAdService _adService = null!;
    [Inject] private UserService _userService = null!;
    [Inject] private SelfInfo _selfInfo = null!;
    [Inject] private AttachAccountService _attachAccountService = null!;
    [UIComponentBinding(ChristmasChallengeTimePanel.PANEL_NAME, true)] private ChristmasChallengeTimePanel _seasonTime = null!;
    [UIObjectBinding("BuySubscription")] private SceneObject _vipButton = null!;
    [UIObjectBinding("SaveProgressButton")] private SceneObject _saveProgressButton = null!;
    [UIObjectBinding("ShopButton")] private SceneObject _shopButton = null!;
    [UIObjectBinding("RatingButton")] private SceneObject _ratingButton = null!;
    [UIObjectBinding("Tray")] private SceneObject _tray = null!;
    [UIComponentBinding("ResourcePanel", true)] private ResourcePanel _resourcePanel = null!;
    [UIComponentBinding(DailyGiftAvailablePanel.PANEL_NAME, true)] private DailyGiftAvailablePanel _dailyReward = null!;
    [UIComponentBinding("StartButtonContinue")] private Button _continueButton = null!;
    [UIObjectBinding("StartButtonNewGame")] private SceneObject _newGameButton = null!;
    [UIObjectBinding("StartButtonOptions")] private SceneObject _startButton = null!;
    [UITextBinding("SavedGame")] private TextBinding _savedGame = null!;

    protected override void OnDestroyed() => _listening.End();

    [UICreated]
    private void Init()
    {
        ShowSavedGame();
        // The label is put together from localized strings, so it must be built again when the
        // language changes.
        _listening.To<L10nEvent>(_l10nService, L10nEvent.LANG_CHANGED, _ => ShowSavedGame());
        ShowAccountAdvice();
        // The profile is loaded anew after each change of the accounts.
        _listening.To<UserEvent>(_userService, UserEvent.UPDATED, _ => ShowAccountAdvice());
        // A new player sees nothing that could distract him from starting his first game.
        var firstGame = _techSettingsService.CurrentTechSettings.IsFirstGame;
        _shopButton.Active = _ratingButton.Active = _tray.Active = !firstGame;
        // Makes this menu's buttons counter the container for drops of that type. DailyGiftDialog
        // registers its own panel for the same type when it is created.
        _dropFinishPositionFinder.RegisterContainerForDrop(DropType.BUTTONS, _resourcePanel.ButtonsPanel);
        _dailyReward.Enabled = !firstGame;
        _seasonTime.Active = _seasonTime.CanClick = !firstGame && _challengeService.IsChallengeActive();
        // In a first game ShowVip is neither called nor subscribed, so the VIP button keeps the
        // state given by its template.
        if (firstGame) return;
        ShowVip();
        // Billing can become ready, and VIP or the profile can change, while the menu is open.
        // Each of these may alter a condition that ShowVip checks.
        _listening.To<BillingInitializedEvent>(_billingService, BillingInitializedEvent.INITIALIZED, _ => ShowVip());
        _listening.To<VipEvent>(_vipService, VipEvent.CHANGED, _ => ShowVip());
        _listening.To<UserEvent>(_userService, UserEvent.UPDATED, _ => ShowVip());
    }

    /// <summary>Shows the VIP button to players who can buy VIP and don't have it. VIP removes adverts, so it is not sold where there are none.</summary>
    private void ShowVip() => _vipButton.Active = _billingService.Initialized && _adService.HasAdverts && !_selfInfo.VipActive;

    private void ShowAccountAdvice() => _saveProgressButton.Active = _attachAccountService.CanShowAccountAdvice();

    private void ShowSavedGame()
    {
        var saved = _snapshotRepository.Get();
        // The start buttons form two sets that exclude each other: continue and new game with a
        // saved game, the plain start button without one.
        _continueButton.Object.Active = _newGameButton.Active = saved != null;
        _startButton.Active = saved == null;
        if (saved == null) return;
        // The session is built here only to read its day and level for the label; this method
        // doesn't start it.
        var session = _sessionBuilder.BuildSnapshotSession(saved.GameSessionSnapshot);
        _savedGame.Text = $"{IterationPanel.DayText(_l10nService, session)} · {_l10nService.Message(L10nHelper.GetLevelTitle(session.Level))}";
    }

    [UIOnClick("StartButtonContinue")]
    private void OnStartButtonContinueClick()
    {
        // Blocks a second click during loading. Only the handler for a failed load switches it on
        // again, because after a successful load the game leaves this menu or, on failure, opens a
        // new one.
        _continueButton.Interactable = false;
        _overlayManager.LockScreen("#pnlLock_lblWaiting");
        _snapshotNetService.Load().Done(
            saved =>
            {
                _overlayManager.UnlockScreen();
                // When this fails, the game has already opened a new menu. If the saved game was put aside, that menu has told the player.
                _snapshotService.ApplySnapshot(saved).Catch(error =>
                {
                    if (_snapshotRepository.Exists()) ShowLoadError(error);
                }).Done();
            },
            error =>
            {
                _overlayManager.UnlockScreen();
                _continueButton.Interactable = true;
                // Network trouble goes to the common error handling. Any other failure is logged
                // and reported as a saved game that can't be loaded.
                if (error is NetworkAccessException) _errorService.HandleError(error);
                else ShowLoadError(error);
            });
    }

    private void ShowLoadError(Exception error)
    {
        _logger.Error("Load gameSnapshot error", error);
        _dialogService.ShowDefaultError("#gameSnapshotException_loadError");
    }

    /// <summary>The old saved game is kept until the new game is saved.</summary>
    [UIOnClick("StartButtonNewGame")]
    private void OnStartButtonNewGameClick() =>
        _dialogService.Confirm("#dlgConfirm_lblConfirmNewGameTitle", "#dlgConfirm_lblConfirmNewGameMessage", answer =>
        {
            // Every answer except NO goes on to the options, so a new value in ConfirmResult would
            // count as consent unless it is handled here.
            if (answer != ConfirmDialog.ConfirmResult.NO) _navigationService.ShowStartGameOptionsDialog();
        });

    /// <summary>
    /// With a PlayCount of 0 and automatic start switched on, the click starts the first session
    /// directly. With a PlayCount of 1, or with automatic start off, it opens the options dialog.
    /// </summary>
    [UIOnClick("StartButtonOptions")]
    private void OnStartButtonClick()
    {
        // After an abandoned first game the player may choose the difficulty.
        if (_techSettingsService.CurrentTechSettings.PlayCount == 0 && Config.FirstGameAutoStart) _sessionService.CreateSession(_sessionBuilder.BuildFirstSession());
        else _navigationService.ShowStartGameOptionsDialog();
    }

    [UIOnClick(DailyGiftAvailablePanel.PANEL_NAME)]
    private void OnDailyRewardButtonClick() => _dialogManager.Require().Show<DailyGiftDialog>();

    [UIOnClick("ShopButton")]
    private void OnShopButtonClick() => _dialogManager.Require().Show<ShopDialog>(ShopDialog.START_TAB, ShopDialog.PANEL_ALL);

    /// <summary>
    /// The menu has no finished game to take a difficulty from, so the rating opens at NORMAL; the
    /// win dialog passes the difficulty just played.
    /// </summary>
    [UIOnClick("RatingButton")]
    private void OnRatingClick() => _navigationService.ShowRating(LevelDifficulty.NORMAL, showAd: false, showAccountAdvice: false);

    [UIOnClick("SettingButton")]
    private void OnSettingButtonClick() => _navigationService.ShowPlayerSettingsMenuDialog(false);

    [UIOnClick("BuySubscription")]
    private void OnBuySubscription()
    {
        _overlayManager.LockScreen("#pnlLock_lblWaiting");
        // Success only unlocks the screen and tells the player. Hiding the VIP button is left to
        // the events for which Init has subscribed ShowVip.
        _vipService.UpdateVip().Done(
            () =>
            {
                _overlayManager.UnlockScreen();
                _dialogService.ShowAlert("#dlgStartGame_biling_succses_Title", "#dlgStartGame_biling_succses_Message");
            },
            error =>
            {
                _overlayManager.UnlockScreen();
                // The user may be null here, so the id is read with a null check and the log
                // message can still be built.
                _dialogService.ShowPurchaseFailure(error, _logger, $"Purchase error '{error.Message}' for userId={_selfInfo.User?.Id}");
            });
    }

    /// <summary>
    /// Opens the same dialog as the settings button, but with the flag set to true.
    /// </summary>
    [UIOnClick("SaveProgressButton")]
    private void OnSaveProgressButtonClick() => _navigationService.ShowPlayerSettingsMenuDialog(true);

    [UIOnClick("ExitButton")]
    private void OnExitButtonClick() => App.Quit();
}
