/*
 * Lets a paused player change settings, resume, or leave for the main menu. Leaving takes one of
 * two paths: without a possible save it exits at once, otherwise it asks first, saves a snapshot
 * through the network service and then exits. Both paths end in ExitAtGame, which stops the
 * sounds, closes the session and loads the menu. A failed save doesn't hold the player back; it is
 * logged and reported once the menu is loaded.
 */
namespace Noxel.Settings.UI;

/// <summary>The pause menu of a level: settings, and the way out.</summary>
[UIController("UI/Dialog/pfPlayerSettingsGameDialog@embeded")]
public sealed class PlayerSettingsGameDialog : StandardDialog
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<PlayerSettingsGameDialog>();

    [UIComponentBinding("pfSettingPanel", true)] private PlayerSettingsPanel SettingPanel { get; set; } = null!;
    [UIComponentBinding(KeysPanel.PANEL_NAME, true)] private KeysPanel KeysPanel { get; set; } = null!;
    [UITextBinding("gameVersion")] private TextBinding _gameVersion = null!;
    [UITextBinding("ExitButtonText")] private TextBinding _exitButtonText = null!;
    [Inject] private PauseService _pauseService = null!;
    [Inject] private SoundService _soundService = null!;
    [Inject] private SessionService _sessionService = null!;
    [Inject] private NavigationService _navigationService = null!;
    [Inject] private DialogService _dialogService = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [Inject] private SnapshotAutosaveProducer _autosaveProducer = null!;
    [Inject] private NoxelSnapshotService _snapshotService = null!;
    [Inject] private SnapshotNetService _snapshotNetService = null!;

    [UICreated]
    private void Init()
    {
        // Chosen once, when the dialog is created, whereas the click handler asks CanSaveGame
        // again.
        _exitButtonText.Text = _autosaveProducer.CanSaveGame ? "#btnSaveAndExit" : "#btnBackMenu";
        // Appended, so the text that the template already has stays in front of the version.
        _gameVersion.Text += Config.Version;
    }

    [UIOnClick("pfResumeButton")]
    private void OnReplayButtonClick()
    {
        _pauseService.ResumeGame();
        Hide();
    }

    [UIOnClick("pfExitButton")]
    private void OnExitButtonClick()
    {
        if (!_autosaveProducer.CanSaveGame)
        {
            ExitAtGame().Done();
            return;
        }
        _dialogService.Confirm("#dlgConfirm_lblConfirmExite", "#dlgConfirm_lblConfirmExeteGame", answer =>
        {
            // Any result other than NO counts as consent. Alive is checked because this dialog may
            // be gone by the time the answer comes.
            if (answer != ConfirmDialog.ConfirmResult.NO && Alive) SaveAndExitAtGame();
        });
    }

    /// <summary>Leaves the level even when the game can't be saved, and then tells the player so.</summary>
    private void SaveAndExitAtGame()
    {
        _overlayManager.LockScreen("#pnlLock_lblWaiting");
        // Starting from a resolved promise puts CreateSnapshot inside the chain: an exception
        // thrown there arrives in the error branch like a failed network call, and the screen
        // still gets unlocked.
        Promise.Resolved().Then(() => _snapshotNetService.Save(_snapshotService.CreateSnapshot())).Then(
            saved => ExitAfterSave(saved, null),
            error => ExitAfterSave(false, error)).Done();
    }

    /// <summary>
    /// A save can fail in two ways: with false and no exception, or with false and the error that
    /// was caught.
    /// </summary>
    private void ExitAfterSave(bool saved, Exception? error)
    {
        // Names the method that locked the screen, since the unlocking happens in another one.
        _overlayManager.UnlockScreen(nameof(SaveAndExitAtGame));
        if (!saved) _logger.Error(LogRecord.Create("Save gameSnapshot error").Exception(error));
        // The message waits for the exit to finish, so it opens after the menu screen has been
        // loaded and not over the level.
        ExitAtGame().Done(() =>
        {
            if (!saved) _dialogService.ShowDefaultError("#gameSnapshotException_saveError");
        });
    }

    private IPromise ExitAtGame()
    {
        // Stop the sounds only when the player really leaves: one who answers "No" must still hear his heartbeat.
        _soundService.StopAllSounds();
        // Any snapshot has been created and sent by now; closing the session earlier would take
        // the game away before it is saved.
        _sessionService.CloseSession();
        Hide();
        return _navigationService.LoadMenuScreen(showAd: true, showAdvice: true);
    }
}
