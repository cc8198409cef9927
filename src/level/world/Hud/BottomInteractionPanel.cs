/*
 * Slides two rows of pockets, tools and boosts, in and out of the same place at the bottom of the
 * level's screen. The switch button and the boosts key lead to ChangePanel, as do taking or
 * dropping a tool and changes in the second pockets. ChangePanel keeps the current row in
 * _boostPanelViewed, moves both rows and then lets RemindOfBoosts bring the button up to date.
 * BottomtMenuManager loads the panel on request and keeps its visibility in a HudPart, which may
 * be set before loading ends.
 */
namespace Noxel.Location;

/// <summary>Shows the player's pockets: those with tools or, if he switches, those with boosts.</summary>
[UIController("UI/Panel/Location/pfBottom@embeded")]
public sealed class BottomInteractionPanel : SceneComponent
{
    private const float SwitchSeconds = 0.5f;
    private const float QuietWithBoosts = 0.5f;
    private const float EmptyRowSeconds = 4;

    private readonly Listening _listening = new();
    private readonly PromiseTimer _timer = new();
    [Inject] private UIService _uiService = null!;
    [Inject] private ToolService _toolService = null!;
    [Inject] private ISecondPockets _secondPockets = null!;
    [Inject] private NotificationService _notificationService = null!;
    [Inject] private IoCProvider<NotificationManager> _notificationManager = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [UIObjectBinding("Inventory")] private SceneObject _inventory = null!;
    [UIObjectBinding("Boosters")] private SceneObject _boosters = null!;
    [UIObjectBinding("InvisiblePos")] private SceneObject _invisiblePos = null!;
    [UIObjectBinding("VisiblePos")] private SceneObject _visiblePos = null!;
    [UIComponentBinding("IconBoostPanel")] private Image _iconBoostPanel = null!;
    [UIObjectBinding("BorderSlotActive")] private SceneObject _borderSlotActive = null!;
    [UIObjectBinding("BorderSlotDefault")] private SceneObject _borderSlotDefault = null!;
    [UIComponentBinding("SwitchBoostButton")] private Button _switchButton = null!;
    [UIComponentBinding("SwitchBoostButton")] private Whisper _switchWhisper = null!;
    /// <summary>
    /// False at the start, when ChangePanel(false) returns at once and moves nothing. So the prefab
    /// itself must begin with the tools in the visible place.
    /// </summary>
    private bool _boostPanelViewed;

    protected override void OnUpdate() => _timer.Tick(Clock.Delta);

    protected override void OnDestroyed() => _listening.End();

    [UICreated]
    private void Init()
    {
        _uiService.Create<SessionInventoryPanel>(UiModel.Create<SessionInventoryPanel>().Container(_inventory)).Done();
        _uiService.Create(UiModel.Create(_secondPockets.Panel).Container(_boosters)).Done();
        _listening.To<ToolEvent>(_toolService, ToolEvent.TOOK, _ => ChangePanel(boost: false));
        _listening.To<ToolEvent>(_toolService, ToolEvent.DROPPED, _ => ChangePanel(boost: false));
        _secondPockets.Listen(_listening, () =>
        {
            if (_secondPockets.IsEmpty) ChangePanel(boost: false);
            // Needed even after ChangePanel, which returns early if the tools are shown already
            // and then doesn't touch the button.
            RemindOfBoosts();
        });
        RemindOfBoosts();
        _listening.To<KeyboardWorldEvent>(_world.Require(), KeyboardWorldEvent.KEY_PRESSED, evt =>
        {
            // Asks whether the panel is visible, not the button, so the key also reaches
            // ChangePanel while the button is hidden, and the player can be told that there are no
            // boosts.
            if (evt.KeyCode == PlayerKeys.Boosts && Object.ActiveInScene) _switchButton.OnClick.Raise();
        });
    }

    [UIOnClick("SwitchBoostButton")]
    private void OnSwitchBoostClick() => ChangePanel(!_boostPanelViewed);

    /// <summary>The button for boosts is there while the player has any or their row is shown.</summary>
    private void RemindOfBoosts()
    {
        _switchButton.Object.Active = _secondPockets.HasAny || _boostPanelViewed;
        _switchWhisper.Quiet = _boostPanelViewed ? 1 : QuietWithBoosts;
        _switchWhisper.Wake();
    }

    private void ChangePanel(bool boost)
    {
        // Events such as TOOK also come while the tools are shown; without this check each would
        // start the slide anew.
        if (boost == _boostPanelViewed) return;
        if (boost && _secondPockets.IsEmpty)
        {
            SayThatThereAreNone();
            return;
        }
        _boostPanelViewed = boost;
        Move(_inventory, boost ? _invisiblePos : _visiblePos);
        Move(_boosters, boost ? _visiblePos : _invisiblePos);
        (_borderSlotActive.Active, _borderSlotDefault.Active) = (boost, !boost);
        _iconBoostPanel.Color = Rgba.White.WithAlpha(boost ? 1 : 0.5f);
        RemindOfBoosts();
        // While the row is shown, the number keys don't take tools. A player without boosts gets his tools back.
        if (boost)
        {
            // Runs on _timer, which advances only in OnUpdate. If the row was closed within these
            // 4 seconds, the call ends at the first check of ChangePanel.
            _timer.WaitFor(EmptyRowSeconds).Then(() =>
            {
                if (!_secondPockets.HasAny) ChangePanel(boost: false);
            }).Done();
        }
    }

    private static void Move(SceneObject row, SceneObject place)
    {
        // A quick second switch would otherwise leave two tweens pulling at the same row. The
        // slide changes only the height, so a difference in X between the two places has no
        // effect.
        Tween.KillAll(row.Transform);
        Tween.LocalY(row.Transform, place.Transform.LocalPosition.Y, SwitchSeconds).Ease(Ease.OutBack);
    }

    private void SayThatThereAreNone()
    {
        // Pressing the key again and again shows one message and not a pile of them.
        if (_notificationManager.Require().HasNotification<SuggestNotificationPanel>()) return;
        _notificationService.ShowAlertNotification(AlertNotification.Create("#notification_noBoosters").Controller(typeof(SuggestNotificationPanel)).Get());
    }
}

public sealed class BottomtMenuManager : SceneComponent
{
    private readonly HudPart _part = new();
    [Inject] private UIService _uiService = null!;
    [Inject] private ScreenStructureManager _screenStructureManager = null!;

    /// <summary>Whether the panel is shown.</summary>
    public new bool Enabled
    {
        get => _part.Shown;
        set => _part.Shown = value;
    }

    public void LoadBottomPanel() => _uiService.Create<BottomInteractionPanel>(UiModel.Create<BottomInteractionPanel>()).Done(panel =>
    {
        _screenStructureManager.AttachToSafeArea(panel.Object, ScreenStructureManager.DEFAULT_DEPTH);
        // Assigned after attaching. This applies the stored Shown, so a panel that is loaded
        // before Enabled was set to true stays hidden.
        _part.Object = panel.Object;
    });
}
