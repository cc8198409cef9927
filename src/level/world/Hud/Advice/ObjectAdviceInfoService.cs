namespace Noxel.Location;

/// <summary>Names the thing that the player looks at.</summary>
public sealed class ObjectAdviceInfoService : GameEventDispatcher, IWorldServiceInitiable
{
    private readonly Listening _listening = new();
    [Inject] private ObjectAdviceService _adviceService = null!;
    [Inject] private IoCProvider<ToolTipManager> _toolTipManager = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private SelectService _selectService = null!;

    /// <summary>Off: nothing is named or commented.</summary>
    public new bool Enabled { get; set; } = true;

    public void Init()
    {
        _listening.To<SelectEvent>(_selectService, SelectEvent.SELECTED, evt => TryShowTooltip(evt.LocationObject));
        _listening.To<SelectEvent>(_selectService, SelectEvent.DESELECTED, _ => HideTooltips());
        _listening.To<WorldObjectEvent>(_world.Require(), WorldObjectEvent.CHANGED, OnWorldObjectChanged);
    }

    public string? GetObjectHintMessage(SceneObject obj) => Enabled ? _adviceService.GetMessage(obj) : null;

    public void HideTooltips() => _toolTipManager.Require().HideAllTooltips();

    protected override void OnDestroyed() => _listening.End();

    /// <summary>Its new state may have another name.</summary>
    private void OnWorldObjectChanged(WorldObjectEvent evt)
    {
        if (evt.GetController<ISelectable>() is not { } changed || _selectService.Selected.OrNull()?.Target.Name != changed.Target.Name) return;
        HideTooltips();
        TryShowTooltip(changed);
    }

    private void TryShowTooltip(ISelectable selectable)
    {
        if (!Enabled || selectable is not { Selected: true, Target: { Alive: true } target }) return;
        if (_adviceService.GetTooltip(target) is { Length: > 0 } key) _toolTipManager.Require().ShowToolTip<SimpleToolTipPanel>("#" + key);
    }
}
