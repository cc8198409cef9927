/*
 * Connects the left part of the HUD with the player, the pause, the quest dialog and the tutorial.
 * Keys and clicks for the stance end in ChangeMode, which flips the player's mode and shows the
 * button that fits it. The manager loads the panel and remembers whether the stance buttons are
 * wanted, so that its callers need not wait for the load.
 */
using System.Numerics;
using Engine;
using IoC.Attribute;
using IoC.Util;
using Noxel.Location.Event;
using Noxel.Player;
using Noxel.Quest;
using Noxel.Tutorial;
using ZelkCommons.Event;
using ZelkUI.Binding.Attributes;
using ZelkUI.Binding.Attributes.Method;
using ZelkUI.Core.Model;
using ZelkUI.Core.Service;
using ZelkUI.Dialog.Service;
using ZelkUI.Screens.Service;

namespace Noxel.Location;

/// <summary>Stance and pause, and what only a free pointer reaches: the stick, hints, the list of tasks.</summary>
[UIController("UI/Panel/Location/pfLeftPanel@embeded")]
public sealed class LeftPanel : SceneComponent
{
    /// <summary>
    /// Collects the subscriptions to the world, so that OnDestroyed can end them together.
    /// </summary>
    private readonly Listening _listening = new();
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private PlayerService _playerService = null!;
    [Inject] private PauseService _pauseService = null!;
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private IoCProvider<TutorialUIManager> _tutorialUIManager = null!;
    [UIObjectBinding("pfPlayerStandModeButton")] private SceneObject _standModeButton = null!;
    [UIObjectBinding("pfPlayerSitModeButton")] private SceneObject _sitModeButton = null!;
    [UIObjectBinding("pfMonsterStatePanel")] private SceneObject _monsterStatePanel = null!;
    [UIComponentBinding("pfSuggestButton")] private Button _suggestButton = null!;
    /// <summary>
    /// Outlasts the single call: while it is false, neither a change of stance nor a lock event
    /// brings the buttons back.
    /// </summary>
    private bool _buttonsEnabled = true;

    /// <summary>Off: both buttons of the stance are hidden.</summary>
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

    /// <summary>What the key does: a click on the button of the stance, so that whoever watches it sees it, too.</summary>
    public void PressMode()
    {
        // The button on show is that of the present stance, not of the one to come: while the
        // player sits, it is the sit button, and a click on it makes him stand.
        var button = _playerService.Mode == PlayerMode.SIT ? _sitModeButton : _standModeButton;
        // The tutorial can refuse the press. Otherwise the raised click takes the same way as one
        // by pointer and reaches ChangeMode through the click handlers below.
        if (_tutorialUIManager.Require().LetsPress(button)) button.Get<Button>()!.OnClick.Raise();
    }

    /// <summary>Stands up or crouches.</summary>
    public void ChangeMode()
    {
        // Hidden buttons also block the change itself, not just its display.
        if (!_buttonsEnabled) return;
        _playerService.Mode = _playerService.Mode == PlayerMode.SIT ? PlayerMode.STAND : PlayerMode.SIT;
        // The mode must be set before this, because the choice of the button is read from it.
        UpdateButtonsState();
    }

    protected override void OnStarted()
    {
        UpdateButtonsState();
        _monsterStatePanel.Active = false;
        _suggestButton.Interactable = false;
        // LOCKED and UNLOCKED share one handler, which asks the player service for the present
        // state instead of trusting the kind of event.
        _listening.To<PlayerEvent>(_world.Require(), PlayerEvent.LOCKED, _ => OnPlayerChangedLocked());
        _listening.To<PlayerEvent>(_world.Require(), PlayerEvent.UNLOCKED, _ => OnPlayerChangedLocked());
    }

    protected override void OnDestroyed() => _listening.End();

    private void OnPlayerChangedLocked()
    {
        if (_buttonsEnabled) ShowButtons(!_playerService.MovementLocked);
    }

    /// <summary>
    /// At most one button is active, since the mode can't equal both values. With on false both are
    /// hidden: a locked player in STAND gets (false, false), an unlocked one (true, false).
    /// </summary>
    private void ShowButtons(bool on) => (_standModeButton.Active, _sitModeButton.Active) =
        (on && _playerService.Mode == PlayerMode.STAND, on && _playerService.Mode == PlayerMode.SIT);

    [UIOnClick("pfPlayerStandModeButton")]
    private void OnStandModeClick() => ChangeMode();

    [UIOnClick("pfPlayerSitModeButton")]
    private void OnSitModeClick() => ChangeMode();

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
    /// <summary>
    /// The wish for the stance buttons, kept here because it may be set before there is a panel.
    /// </summary>
    private bool _modeButtons = true;

    public bool LeftPanelEnabled
    {
        get => _part.Shown;
        set => _part.Shown = value;
    }

    /// <summary>
    /// Null until Attach has run, so callers must be ready for a missing panel.
    /// </summary>
    public LeftPanel? LeftPanel => _leftPanel.OrNull();

    /// <summary>
    /// The promise is fulfilled after Attach, so whoever waits for it finds LeftPanel set and the
    /// panel placed on the screen.
    /// </summary>
    public IPromise LoadLeftPanel() => _uiService.Create<LeftPanel>(UiModel.Create<LeftPanel>()).Then(Attach);

    public void ShowChangeModeButton() => SwitchModeButtons(true);

    public void HideChangeModeButton() => SwitchModeButtons(false);

    private IPromise Attach(LeftPanel leftPanel)
    {
        _leftPanel = leftPanel;
        _screenStructureManager.AttachToSafeArea(leftPanel.Object, ScreenStructureManager.DEFAULT_DEPTH);
        _part.Object = leftPanel.Object;
        // Makes up for calls that came before the panel: after an early HideChangeModeButton the
        // field is false, and the new panel starts with both buttons hidden.
        leftPanel.ButtonsEnabled = _modeButtons;
        return Promise.Resolved();
    }

    private void SwitchModeButtons(bool on)
    {
        // Stored in any case; a panel that already exists gets the value at once, a later one in
        // Attach.
        _modeButtons = on;
        if (LeftPanel is { } panel) panel.ButtonsEnabled = on;
    }
}
