namespace Noxel.Location;

/// <summary>Names the thing that the player looks at.</summary>
public sealed class ObjectAdviceInfoService : GameEventDispatcher, IWorldServiceInitiable
{
    /// <summary>No names while the player uses a tool: for this many seconds at most, and for a moment after the use while the tool moves back.</summary>
    private const float LongestUse = 2, WayBack = 0.4f;

    private readonly Listening _listening = new();
    [Inject] private ObjectAdviceService _adviceService = null!;
    [Inject] private IoCProvider<ToolTipManager> _toolTipManager = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private SelectService _selectService = null!;
    [Inject] private ToolService _toolService = null!;
    private float _silentUntil;

    /// <summary>Whether things are named and commented.</summary>
    public new bool Enabled { get; set; } = true;

    public void Init()
    {
        _listening.To<SelectEvent>(_selectService, SelectEvent.SELECTED, evt => TryShowTooltip(evt.LocationObject));
        _listening.To<SelectEvent>(_selectService, SelectEvent.DESELECTED, _ => HideTooltips());
        _listening.To<ToolEvent>(_toolService, ToolEvent.BEGUN, _ =>
        {
            HideTooltips();
            _silentUntil = Clock.Time + LongestUse;
        });
        _listening.To<ToolEvent>(_toolService, ToolEvent.USED, _ =>
        {
            if (_silentUntil > 0) _silentUntil = Clock.Time + WayBack;
        });
        _listening.To<WorldObjectEvent>(_world.Require(), WorldObjectEvent.CHANGED, OnWorldObjectChanged);
    }

    public string? GetObjectHintMessage(SceneObject obj) => Enabled ? _adviceService.GetMessage(obj) : null;

    public void HideTooltips() => _toolTipManager.Require().HideAllTooltips();

    protected override void OnUpdate()
    {
        if (_silentUntil == 0 || Clock.Time < _silentUntil) return;
        _silentUntil = 0;
        if (_selectService.Selected.OrNull() is { } selected) TryShowTooltip(selected);
    }

    protected override void OnDestroyed() => _listening.End();

    /// <summary>In its new state, the selected thing may have another name.</summary>
    private void OnWorldObjectChanged(WorldObjectEvent evt)
    {
        if (evt.GetController<ISelectable>() is not { } changed || _selectService.Selected.OrNull()?.Target.Name != changed.Target.Name) return;
        HideTooltips();
        TryShowTooltip(changed);
    }

    private void TryShowTooltip(ISelectable selectable)
    {
        if (!Enabled || _silentUntil > 0 || selectable is not { Selected: true, Target: { Alive: true } target }) return;
        if (_adviceService.GetTooltip(target) is { Length: > 0 } key) _toolTipManager.Require().ShowToolTip<SimpleToolTipPanel>("#" + key);
    }
}
