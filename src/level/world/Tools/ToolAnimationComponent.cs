namespace Noxel.Resource.Tool;

/// <summary>Hides the tool in the player's hand for animations that show it in another place. The game doesn't use this class.</summary>
public sealed class ToolAnimationComponent : GameEventDispatcher
{
    [Inject] private IoCProvider<NoxelWorld> _world = null!;

    public void HideTool() => _world.Get()?.Dispatch(new ToolEvent(ToolEvent.TOOL_APPLICATION_STARTED));

    public void ShowTool() => _world.Get()?.Dispatch(new ToolEvent(ToolEvent.TOOL_APPLICATION_COMPLETED));

    protected override void OnCreated() => AppContext.Inject(this);
}
