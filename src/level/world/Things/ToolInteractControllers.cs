/*
 * Lets tools change the state of a thing. CanUseTool decides whether a tool fits; Use then
 * requests the change through ChangeState, passes a tool that applies to its target on to a
 * container, and announces TOOL_USED. The first class knows one tool and one target state, while
 * the second looks the state up in ObjectStates and also reacts to changes of other things in the
 * world. Init must come first, since the other methods read the model it casts.
 */
namespace Noxel.Location;

/// <summary>A thing that one tool brings into one state: a board for the nail puller, a chain for the pliers.</summary>
public sealed class DefaultToolInteractController : SelectableStateObjectController, IToolUsable
{
    private ToolInteractModel _model = null!;

    public override void Init(StateModel model)
    {
        _model = (ToolInteractModel)model;
        base.Init(model);
    }

    public bool CanUseTool(IToolController? tool) =>
        tool != null && tool.ToolType == _model.ToolType && tool.ToolId == _model.ToolId && ObjectState != _model.ToolUseState;

    public void Use(IToolController tool)
    {
        ChangeState(Object.Name, _model.ToolUseState);
        if (tool.ApplyToTarget && _model.ToolContainer is { } container) tool.SetToolMode(container);
        Dispatch(new UseToolEvent(UseToolEvent.TOOL_USED));
    }
}

/// <summary>A thing that several tools and the changes of other things bring into different states.</summary>
public sealed class MultiToolInteractController : SelectableStateObjectController, IToolUsable
{
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    private MultiToolInteractModel _model = null!;

    public override void Init(StateModel model)
    {
        _model = (MultiToolInteractModel)model;
        base.Init(model);
    }

    /// <summary>
    /// The id must be a key of ObjectStates, or the lookup throws. CanUseTool therefore checks the
    /// key first.
    /// </summary>
    public bool HasTransition(string toolId) => StateService.FindTransition(Object.Name, _model.ObjectStates[toolId]) != null;

    public bool CanUseTool(IToolController tool) => _model.ObjectStates.ContainsKey(tool.ToolId) && HasTransition(tool.ToolId);

    public void Use(IToolController tool)
    {
        if (!HasTransition(tool.ToolId)) return;
        ChangeState(Object.Name, _model.ObjectStates[tool.ToolId]);
        if (tool.ApplyToTarget)
        {
            if (_model.ToolAttachContainer.FindLast(container => container.Name == tool.ToolId) is not { } container) return;
            tool.SetToolMode(container);
        }
        Dispatch(new UseToolEvent(UseToolEvent.TOOL_USED));
    }

    protected override void OnStarted() =>
        Listening.To<WorldObjectEvent>(_world.Require(), WorldObjectEvent.CHANGED, ObjectChanged);

    private void ObjectChanged(WorldObjectEvent evt)
    {
        // ObjectStates is keyed by the ids of other things as well as of tools, and its values are
        // states of this thing. If this thing is in A and A leads to B, an entry of B or ANY moves
        // it on, while an entry of C is ignored.
        if (evt.GetController<StateObjectController>() is { } changed && _model.ObjectStates.ContainsKey(changed.ObjectId)
            && IsRightState(changed)) MoveToNextState();
    }

    /// <summary>Whether this thing has waited for the change of the other one.</summary>
    private bool IsRightState(StateObjectController other) =>
        _model.ObjectStates[other.ObjectId] is var wanted && (wanted == ObjectState.ANY || wanted == GetNextState(ObjectState));
}
