namespace Noxel.Location;

/// <summary>What the player thinks of the thing before his eyes.</summary>
[UIController("UI/Panel/Location/pfBottomPanel@embeded")]
public sealed class BottomPanel : SceneComponent
{
    private readonly Listening _listening = new();
    [Inject] private SelectService _selectService = null!;
    [Inject] private ObjectAdviceInfoService _objectAdviceInfoService = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private ToolService _toolService = null!;
    [UIObjectBinding("pfHintPanel")] private SceneObject _hintPanel = null!;
    [UIComponentBinding("HintText")] private UILabel _hintText = null!;

    protected override void OnStarted()
    {
        _hintPanel.Active = false;
        _listening.To<SelectEvent>(_selectService, SelectEvent.SELECTED, evt => TryShowHint(evt.LocationObject));
        _listening.To<SelectEvent>(_selectService, SelectEvent.DESELECTED, _ => _hintPanel.Active = false);
        _listening.To<WorldObjectEvent>(_world.Require(), WorldObjectEvent.CHANGED, _ => TryShowHint(_selectService.Selected));
        // Who has begun to do something wants to see it.
        _listening.To<ToolEvent>(_toolService, ToolEvent.BEGUN, _ =>
        {
            _hintPanel.Active = false;
            _objectAdviceInfoService.HideTooltips();
        });
        _listening.To<ToolEvent>(_toolService, ToolEvent.USED, _ => TryShowHint(_selectService.Selected));
        TryShowHint(_selectService.Selected);
    }

    protected override void OnDestroyed() => _listening.End();

    private void TryShowHint(ISelectable? selectable)
    {
        if (selectable.OrNull() is not { Selected: true, Target: { Alive: true } target }) return;
        var message = _objectAdviceInfoService.GetObjectHintMessage(target);
        _hintPanel.Active = !string.IsNullOrEmpty(message);
        if (_hintPanel.Active) _hintText.Text = "#" + message;
    }
}
