namespace Noxel.Core.UI.ToolTip;

/// <summary>Shows short texts at the place that the screen keeps for them.</summary>
public sealed class ToolTipManager : SceneComponent
{
    private const string Container = "pfToolTipContainer";

    [Inject] private UIService _uiService = null!;
    private List<SceneObject> _toolTips = [];
    private SceneObject? _toolTipContainer;

    public SceneObject? ToolTipContainer => _toolTipContainer = _toolTipContainer.OrNull() ?? Object.Parent?.GetChildByPattern(Container);

    public void ShowToolTip<T>(params object?[] initParams) where T : SceneComponent
    {
        var shown = _toolTips;
        _uiService.Create<T>(UiModel.Create<T>(initParams).Container(Object)).Done(toolTip =>
        {
            // The tool tips were hidden while this one was loading, or there is no place for it.
            if (shown != _toolTips || ToolTipContainer is not { } target)
            {
                Destroy(toolTip.Object);
                return;
            }
            toolTip.Object.Add<UIToolTip>().Init(target);
            shown.Add(toolTip.Object);
        });
    }

    public void HideAllTooltips()
    {
        _toolTips.ForEach(Destroy);
        _toolTips = [];
    }
}

/// <summary>Keeps a tool tip at the place of its target.</summary>
public sealed class UIToolTip : SceneComponent
{
    private SceneObject? _target;

    public void Init(SceneObject target)
    {
        _target = target;
        Transform.Position = target.Transform.Position;
    }

    protected override void OnLateUpdate()
    {
        if (_target.OrNull() is { } target) Transform.Position = target.Transform.Position;
    }
}

[UIController("UI/Panel/ToolTip/pfToolTip@embeded")]
public sealed class SimpleToolTipPanel : SceneComponent
{
    [UIComponentBinding("Text")] private UILabel _text = null!;

    public string Message
    {
        set => _text.Text = value;
    }

    [UICreated]
    private void Init(string message) => Message = message;
}
