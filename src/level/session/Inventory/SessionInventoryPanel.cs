/*
 * Draws the row of pockets and turns clicks and number keys into tool selection. The panel creates
 * one item for each slot that the inventory manager lists, and hands it that slot. From then on an
 * item works alone: it listens to the tool service, redraws itself from the slot's present state,
 * and asks the service to select its tool. The service's events then lead back to the redraw, so a
 * click changes nothing on screen directly.
 */
namespace Noxel.Session.UI;

/// <summary>The player's pockets, side by side.</summary>
[UIController("UI/Panel/Location/pfInventoryPanel@embeded")]
public sealed class SessionInventoryPanel : SceneComponent
{
    [Inject] private UIService _uiService = null!;
    [Inject] private SessionInventoryManager _inventoryManager = null!;

    [UICreated]
    private void Init()
    {
        foreach (var slot in _inventoryManager.Slots)
            _uiService.Create<SessionInventoryItem>(UiModel.Create<SessionInventoryItem>(slot).Container(Object)).Done();
    }
}

/// <summary>One pocket. A click, or the key with its number, takes its tool into the hand.</summary>
[UIController("UI/Panel/Location/pfInventorySlot@embeded")]
public sealed class SessionInventoryItem : SceneComponent
{
    private static readonly string[] _changes = [ToolEvent.TOOK, ToolEvent.DROPPED, ToolEvent.USED, ToolEvent.SELECTED, ToolEvent.DESTROYED];

    private readonly Listening _listening = new();
    [Inject] private ToolService _toolService = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [UIObjectBinding("BorderSlotActive")] private SceneObject _borderSlotActive = null!;
    [UIObjectBinding("BorderSlotDefault")] private SceneObject _borderSlotDefault = null!;
    [UIObjectBinding("Light")] private SceneObject _light = null!;
    [UIComponentBinding("ItemSlot")] private IconElement _icon = null!;
    [UIComponentBinding("Number")] private UILabel _number = null!;
    private SessionInventorySlot _slot = null!;
    private IToolController? _shown;

    /// <summary>False while the row of boosts is shown in place of the pockets.</summary>
    private bool Shows => Object.ActiveInScene && ((RectTransform)Transform).Center.Y > 0;

    protected override void OnDestroyed() => _listening.End();

    [UICreated]
    private void Init(SessionInventorySlot slot)
    {
        _slot = slot;
        // The event's content is ignored, because one change may affect several pockets: selecting
        // one tool also takes the mark off another.
        foreach (var change in _changes) _listening.To<ToolEvent>(_toolService, change, _ => Redraw());
        _listening.To<KeyboardWorldEvent>(_world.Require(), KeyboardWorldEvent.KEY_PRESSED, evt =>
        {
            // Ids count from 0, so the first key in the list belongs to slot 0. Raising the
            // button's click sends the key down the same path as a tap.
            if (Array.IndexOf(PlayerKeys.Pockets, evt.KeyCode) == _slot.Id && Shows) Object.Get<Button>()?.OnClick.Raise();
        });
        Redraw();
    }

    private void Redraw()
    {
        // Shows the pocket for a moment, also when another tool takes the place of the last one.
        if (_slot.Tool is { } tool && tool != _shown) Object.Get<Whisper>()?.Wake();
        // Must come after the comparison above, which needs the tool of the last redraw to notice
        // a new one.
        _shown = _slot.Tool;
        _icon.Icon = _shown?.IconId;
        // A filled pocket has one of two borders, depending on whether it is selected. An empty
        // one has neither, even when selected.
        var active = _slot is { Selected: true, IsEmpty: false };
        (_borderSlotActive.Active, _borderSlotDefault.Active) = (active, !active && !_slot.IsEmpty);
        _icon.Object.Active = _light.Active = !_slot.IsEmpty;
        // Slot 0 shows "1". The pocket in use and empty ones show no number.
        _number.Text = _slot.IsEmpty || active ? "" : $"{_slot.Id + 1}";
    }

    [UIOnClick(null)]
    private void OnClick()
    {
        if (_slot.Tool is { } tool) _toolService.Select(tool);
    }
}
