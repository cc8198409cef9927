/*
 * Runs the on-screen controls of the level: stance, joystick, pause, tasks and hints. The crouch
 * key and the two stance buttons meet in ChangeMode, which toggles the mode in PlayerService and
 * then shows the button that fits. A click for a hint goes one of three ways: a notice of the
 * waiting time, a free hint, or an advert that must succeed first. RequestSuggestVideo prepares
 * the next advert and decides whether the button can be pressed. LeftMenuManager loads the panel
 * and keeps its visibility and the switch for the stance buttons, so both can be set before the
 * panel exists.
 */
namespace Noxel.Location;

/// <summary>The buttons for stance and pause, and those that need a free pointer: the joystick, hints and the list of tasks.</summary>
[UIController("UI/Panel/Location/pfLeftPanel@embeded")]
public sealed class LeftPanel : SceneComponent
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<LeftPanel>();

    private readonly Listening _listening = new();
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private PlayerService _playerService = null!;
    [Inject] private PauseService _pauseService = null!;
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private IoCProvider<TutorialUIManager> _tutorialUIManager = null!;
    [Inject] private IoCProvider<TutorialService> _tutorialService = null!;
    [Inject] private SuggestService _suggestService = null!;
    [Inject] private IHintPrice _hintPrice = null!;
    [Inject] private NotificationService _notificationService = null!;
    [Inject] private IoCProvider<NotificationManager> _notificationManager = null!;
    [Inject] private L10nService _l10nService = null!;
    [Inject] private SessionService _sessionService = null!;
    [UIObjectBinding("pfPlayerStandModeButton")] private SceneObject _standModeButton = null!;
    [UIObjectBinding("pfPlayerSitModeButton")] private SceneObject _sitModeButton = null!;
    [UIObjectBinding("pfMonsterStatePanel")] private SceneObject _monsterStatePanel = null!;
    [UIComponentBinding("pfSuggestButton")] private Button _suggestButton = null!;
    [UITextBinding("SuggestPrice")] private TextBinding _suggestPrice = null!;
    /// <summary>
    /// While false, UpdateButtonsState, ChangeMode and OnPlayerChangedLocked do nothing, so neither
    /// a change of lock nor the crouch key can bring the buttons back.
    /// </summary>
    private bool _buttonsEnabled = true;
    /// <summary>
    /// Seconds until the next hint, rounded up: 12.3 gives 13 and 0.2 still gives 1, so it reaches
    /// 0 only when the wait is over.
    /// </summary>
    private int _hintPause;

    /// <summary>If false, both buttons for the stance are hidden.</summary>
    public bool ButtonsEnabled
    {
        set
        {
            _buttonsEnabled = value;
            if (value) UpdateButtonsState();
            else _standModeButton.Active = _sitModeButton.Active = false;
        }
    }

    public void UpdateButtonsState()
    {
        if (_buttonsEnabled) ShowButtons(true);
    }

    /// <summary>Stands up or crouches.</summary>
    public void ChangeMode()
    {
        if (!_buttonsEnabled) return;
        _playerService.Mode = _playerService.Mode == PlayerMode.SIT ? PlayerMode.STAND : PlayerMode.SIT;
        UpdateButtonsState();
    }

    protected override void OnStarted()
    {
        UpdateButtonsState();
        _monsterStatePanel.Active = false;
        RequestSuggestVideo();
        // The panel may be there before the game has started and knows a hint.
        _listening.To<SessionStartEvent>(_sessionService, SessionStartEvent.STARTED, _ => RequestSuggestVideo());
        _listening.To<TutorialEvent>(_tutorialService.Require(), TutorialEvent.FINISHED, _ => ShowSuggestPrice());
        _listening.To<PlayerEvent>(_world.Require(), PlayerEvent.LOCKED, _ => OnPlayerChangedLocked());
        _listening.To<PlayerEvent>(_world.Require(), PlayerEvent.UNLOCKED, _ => OnPlayerChangedLocked());
        _listening.To<KeyboardWorldEvent>(_world.Require(), KeyboardWorldEvent.KEY_PRESSED, evt =>
        {
            if (evt.KeyCode == PlayerKeys.Crouch) PressMode();
        });
    }

    protected override void OnUpdate()
    {
        var pause = (int)MathF.Ceiling(_suggestService.SecondsToNext);
        // The label is written anew only when the whole second changes, not in each frame.
        if (pause == _hintPause) return;
        _hintPause = pause;
        ShowSuggestPrice();
    }

    protected override void OnDestroyed() => _listening.End();

    /// <summary>Called when the key is pressed. It clicks the button, so that listeners of the button, such as the tutorial, notice it as well.</summary>
    private void PressMode()
    {
        // The button named after the present stance is the one on screen, and a click on it
        // changes to the other stance through ChangeMode.
        var button = _playerService.Mode == PlayerMode.SIT ? _sitModeButton : _standModeButton;
        if (_tutorialUIManager.Require().LetsPress(button)) button.Get<Button>()!.OnClick.Raise();
    }

    private void OnPlayerChangedLocked()
    {
        if (_buttonsEnabled) ShowButtons(!_playerService.MovementLocked);
    }

    /// <summary>
    /// At most one is active: for SIT the pair is (false, true). With on false, or in a mode other
    /// than these two, both are hidden.
    /// </summary>
    private void ShowButtons(bool on) => (_standModeButton.Active, _sitModeButton.Active) =
        (on && _playerService.Mode == PlayerMode.STAND, on && _playerService.Mode == PlayerMode.SIT);

    /// <summary>
    /// A running wait goes first, even if the next hint is free; OnSuggestButtonClick checks in the
    /// same order.
    /// </summary>
    private void ShowSuggestPrice() => _suggestPrice.Text =
        _hintPause > 0 ? TimeUtils.ConvertToMinutesFormat(_hintPause) : _suggestService.IsFree ? "#hint_free" : "#hint_price";

    private void RequestSuggestVideo()
    {
        ShowSuggestPrice();
        _logger.Debug("left panel request suggest video");
        // Off until a video is ready or the request below has ended.
        _suggestButton.Interactable = _hintPrice.HasRewardVideo();
        if (_suggestButton.Interactable)
        {
            _logger.Debug("has suggest video");
            return;
        }
        // The button stays off here. Another call follows at the start of the session.
        if (!_suggestService.CanSuggest())
        {
            _logger.Debug("have no suggest");
            return;
        }
        // The error handler settles a failure, so Done runs after a failed request as well and the
        // button comes back. A click may then end in the notification that no advert is available.
        _hintPrice.RequestRewardedVideo().Then(_ => { }, error =>
        {
            if (error is AdException { ErrorStatus: AdErrorStatus.LOADING_FAULT }) _logger.Info("can't load reward video", error);
            else _logger.Warn("error while request reward video", error);
        }).Done(() =>
        {
            _logger.Debug("request video done");
            // The request may outlast the panel, whose button must not be touched then.
            if (Alive) _suggestButton.Interactable = true;
        });
    }

    /// <summary>The price of a hint is to watch an advert. The first hints are free, and so is the answer that there is no hint.</summary>
    [UIOnClick("pfSuggestButton")]
    private void OnSuggestButtonClick()
    {
        if (_hintPause > 0)
        {
            SayHowLong();
            return;
        }
        if (_suggestService.IsFree)
        {
            _logger.Debug("make suggest without ad");
            _suggestService.MakeSuggest();
            return;
        }
        // Keeps a second click from starting another advert. RequestSuggestVideo, which Done calls
        // after either outcome, sets the button again.
        _suggestButton.Interactable = false;
        _pauseService.PauseWorld();
        _hintPrice.ShowAd().Then(
            () =>
            {
                _logger.Debug("make suggest");
                _pauseService.ResumeWorld();
                _suggestService.MakeSuggest();
            },
            error =>
            {
                _logger.Debug("show reward fault", error);
                _pauseService.ResumeGame();
                // With a view id, the advert had begun but wasn't watched to its end.
                var reason = error is AdException { ViewId: not null } ? "#rewardError_notEarned_why" : "#rewardError_noVideoAvailable";
                _notificationService.ShowAlertNotification(AlertNotification.Create(reason).Get());
            }).Done(RequestSuggestVideo);
    }

    private void SayHowLong()
    {
        // Takes away an earlier notice, so that the time just asked for is seen at once. The
        // number in the text doesn't count down.
        _notificationManager.Get().OrNull()?.Hide<UINotification>();
        // Already translated, with the time filled in, so it is passed on as finished text and not
        // as a key with "#".
        var text = _l10nService.Message("#hint_wait", new Dictionary<string, string> { ["time"] = TimeUtils.ConvertToMinutesFormat(_hintPause) });
        _notificationService.ShowAlertNotification(AlertNotification.Create(text).Controller(typeof(SuggestNotificationPanel)).Get());
    }

    [UIOnClick("pfPlayerStandModeButton")]
    private void OnStandModeClick() => ChangeMode();

    [UIOnClick("pfPlayerSitModeButton")]
    private void OnSitModeClick() => ChangeMode();

    /// <summary>
    /// The same Move that KeyboardWorldService calls. The direction goes on as it comes, while that
    /// service limits its own to length 1.
    /// </summary>
    [UIOnJoystick("pfJoystick")]
    private void OnJoystick(Vector3 direction) => _playerService.Move(direction);

    [UIOnClick("pfPauseButton")]
    private void OnPauseClick() => _pauseService.PauseGame();

    [UIOnClick("pfQuestButton")]
    private void OnQuestClick() => _dialogManager.Require().ShowModal<QuestInfoDialog>();
}

public sealed class LeftMenuManager
{
    private readonly HudPart _part = new();
    [Inject] private UIService _uiService = null!;
    [Inject] private ScreenStructureManager _screenStructureManager = null!;
    private LeftPanel? _leftPanel;
    private bool _modeButtons = true;

    /// <summary>
    /// KeyboardWorldService asks this as well: while it is false, the pause key does nothing.
    /// </summary>
    public bool LeftPanelEnabled
    {
        get => _part.Shown;
        set => _part.Shown = value;
    }

    public LeftPanel? LeftPanel => _leftPanel.OrNull();

    /// <summary>
    /// Resolves after Attach, so LeftPanel is set for those who wait for it.
    /// </summary>
    public IPromise LoadLeftPanel() => _uiService.Create<LeftPanel>(UiModel.Create<LeftPanel>()).Then(Attach);

    public void ShowChangeModeButton() => SwitchModeButtons(true);

    public void HideChangeModeButton() => SwitchModeButtons(false);

    private IPromise Attach(LeftPanel leftPanel)
    {
        _leftPanel = leftPanel;
        _screenStructureManager.AttachToSafeArea(leftPanel.Object, ScreenStructureManager.DEFAULT_DEPTH);
        _part.Object = leftPanel.Object;
        leftPanel.ButtonsEnabled = _modeButtons;
        return Promise.Resolved();
    }

    private void SwitchModeButtons(bool on)
    {
        // Stored first, as there may be no panel yet; Attach hands the value over once it is
        // loaded.
        _modeButtons = on;
        if (LeftPanel is { } panel) panel.ButtonsEnabled = on;
    }
}
