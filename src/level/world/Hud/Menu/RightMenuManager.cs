/*
 * Creates an action for each button of the right panel and keeps the buttons in step with what is
 * possible. LoadRightPanel leads to Configure, which subscribes to selection, world, tool and trap
 * events; nearly all of them end in RedrawMenu. Key presses go to OnKeyPressed, which picks one
 * action and clicks its button. ButtonsEnabled gates both paths and may be set before the panel
 * has loaded.
 */
namespace Noxel.Location;

/// <summary>The menu of everything that the player can do at the moment.</summary>
public sealed class RightMenuManager : SceneComponent
{
    private readonly Listening _listening = new();
    private readonly List<AbstractMenuItem> _menuItems = [];
    [Inject] private SelectService _selectService = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private UIService _uiService = null!;
    [Inject] private MenuItemFactory _menuItemFactory = null!;
    [Inject] private ScreenStructureManager _screenStructureManager = null!;
    [Inject] private ToolService _toolService = null!;
    [Inject] private AnswerService _answerService = null!;
    [Inject] private TrapService _trapService = null!;
    [Inject] private SafePlaceWorldService _safePlaceWorldService = null!;
    [Inject] private IoCProvider<TutorialUIManager> _tutorialUIManager = null!;
    private RightPanel? _rightPanel;
    /// <summary>
    /// Keeps the wish while there is no panel yet; Configure applies it at its end.
    /// </summary>
    private bool _buttonsEnabled;
    private bool _canHide;

    public bool ButtonsEnabled
    {
        get => _buttonsEnabled;
        set
        {
            _buttonsEnabled = value;
            // Without a living panel only the value is stored.
            if (_rightPanel.OrNull() is not { } panel) return;
            panel.ButtonsEnabled = value;
            RedrawMenu();
        }
    }

    public void LoadRightPanel() => _uiService.Create<RightPanel>(UiModel.Create<RightPanel>()).Done(Configure);

    public void Configure(RightPanel rightPanel)
    {
        _rightPanel = rightPanel;
        _screenStructureManager.AttachToSafeArea(rightPanel.Object, ScreenStructureManager.DEFAULT_DEPTH);
        _listening.To<SelectEvent>(_selectService, SelectEvent.SELECTED, _ => RedrawMenu());
        _listening.To<SelectEvent>(_selectService, SelectEvent.DESELECTED, _ => RedrawMenu());
        _listening.To<WorldObjectEvent>(_world.Require(), WorldObjectEvent.CHANGED, _ => RedrawMenu());
        foreach (var change in new[] { ToolEvent.SELECTED, ToolEvent.DROPPED, ToolEvent.TOOK, ToolEvent.BEGUN, ToolEvent.USED, ToolEvent.DESTROYED })
            _listening.To<ToolEvent>(_toolService, change, _ => RedrawMenu());
        foreach (var change in new[] { TrapEvent.TRAP_CAPTURED, TrapEvent.TRAP_RELEASED }) _listening.To<TrapEvent>(_world.Require(), change, _ => RedrawMenu());
        _listening.To<KeyboardWorldEvent>(_world.Require(), KeyboardWorldEvent.KEY_PRESSED, OnKeyPressed);
        foreach (var button in rightPanel.Object.AllInChildren<MenuItemViewModel>())
        {
            var item = _menuItemFactory.CreateMenuItem(button.MenuItemType, button.Object);
            // Hidden first, because RedrawMenu leaves the buttons alone while they are disabled,
            // and they would otherwise show untested.
            button.Object.Active = false;
            _menuItems.Add(item);
        }
        // Not a no-op: the setter passes the stored value to the new panel and redraws the menu,
        // which needs the list filled above.
        ButtonsEnabled = _buttonsEnabled;
    }

    public void RedrawMenu()
    {
        // While disabled, each button keeps its last state; enabling the buttons redraws them.
        if (!_buttonsEnabled) return;
        // In a trap, the keys for using things free the player. Of their other actions only shooting is left.
        var trapped = _trapService.CurrentTrapController != null;
        foreach (var item in _menuItems)
        {
            // Actions on other keys still follow their own rule: a trapped player may drop his
            // tool or switch the flashlight if IsVisible allows it.
            if (trapped && item.InteractKey is (PlayerKeys.Use or PlayerKeys.Work) && item is not ShootWeaponMenuItem) item.Object.Active = false;
            else item.UpdateState();
        }
    }

    /// <summary>Walking dispatches no event, but a step may bring the hiding place that the player looks at into reach.</summary>
    protected override void OnUpdate()
    {
        // The player leaves, and the house is gone before the panel is.
        if (_world.Get().OrNull() is null) return;
        var canHide = _selectService.GetSelectedComponent<SafePlaceController>() is { } place && _safePlaceWorldService.CanInteract(place);
        // Redraws only when the answer changes. For a player who walks up to a cupboard, the
        // answers false, false, true, true cause a single redraw.
        if (canHide == _canHide) return;
        _canHide = canHide;
        RedrawMenu();
    }

    protected override void OnDestroyed() => _listening.End();

    /// <summary>A key does only the first of its actions that is possible.</summary>
    private void OnKeyPressed(KeyboardWorldEvent evt)
    {
        if (!_buttonsEnabled) return;
        // The order is that in which the buttons were found in the panel, so moving buttons there
        // can change which action wins. IsVisible is asked again, as the world may have changed
        // since the last redraw.
        var item = _menuItems.Find(item => item.InteractKey == evt.KeyCode && item.IsVisible());
        // A fallback for the use key alone. With a fitting tool in hand and no other use action
        // possible, it presses UseToolMenuItem, whose own key is PlayerKeys.Work.
        if (evt.KeyCode == PlayerKeys.Use) item ??= _menuItems.Find(item => item.IsWanted && item.IsVisible());
        if (item == null)
        {
            // Nothing is possible, so the answer service responds; other keys without an action
            // are ignored.
            if (evt.KeyCode == PlayerKeys.Use) _answerService.AnswerUse();
            if (evt.KeyCode == PlayerKeys.Work) _answerService.AnswerWork();
        }
        else if (_tutorialUIManager.Require().LetsPress(item.Object)) item.Press();
    }
}
