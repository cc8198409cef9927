using System.Text.RegularExpressions;

namespace Noxel.Location;

/// <summary>A thing that the player moves to its next state by hand, unless it waits for a tool or for another thing.</summary>
public class StateInteractObjectController : SelectableStateObjectController, IToolUsable
{
    [Inject] protected IoCProvider<NoxelWorld> World = null!;
    private StateInteractObjectModel _model = null!;
    private Regex? _blockingObject;

    /// <summary>Whether the thing waits for another one to change.</summary>
    public bool BlockedObject { get; set; }

    /// <summary>Whether the thing waits for its tool.</summary>
    public bool BlockedTool { get; set; }

    public ObjectState CurrentObjectState => ObjectState;

    public override void Init(StateModel model)
    {
        _model = (StateInteractObjectModel)model;
        BlockedObject = _model.BlockedObject;
        BlockedTool = _model.BlockedTool;
        // An empty pattern would match every name.
        if (_model.BlockingObjectName.Length > 0) _blockingObject = new Regex(_model.BlockingObjectName);
        base.Init(model);
    }

    public bool CanInteract() => !BlockedObject && !BlockedTool;

    public void Interact() => MoveToNextState();

    public virtual bool CanUseTool(IToolController tool) =>
        IsIn(_model.StateWithTool) && tool.ToolId == _model.ToolId;

    public virtual void Use(IToolController tool)
    {
        ChangeState(Object.Name, GetNextState(ObjectState));
        BlockedTool = false;
        if (tool.ApplyToTarget)
        {
            if (_model.ToolContainer is not { } container) return;
            tool.SetToolMode(container);
        }
        Dispatch(new UseToolEvent(UseToolEvent.TOOL_USED));
    }

    protected override void OnStarted() =>
        Listening.To<WorldObjectEvent>(World.Require(), WorldObjectEvent.CHANGED, UnLockObject);

    /// <summary>Moves this thing to its next state once the thing that blocked it has changed.</summary>
    private void UnLockObject(WorldObjectEvent evt)
    {
        if (!BlockedObject || _blockingObject == null || !IsIn(_model.StateWithObject)) return;
        if (evt.Target is not { } changed || !_blockingObject.IsMatch(changed.Name)) return;
        if (!HasReactObjectState(changed.Get<StateObjectController>())) return;
        var next = GetNextState(ObjectState);
        if (next == ObjectState.NONE) return;
        ChangeState(Object.Name, next);
        BlockedObject = false;
    }

    private bool HasReactObjectState(StateObjectController? changed) =>
        _model.ReactObjectState == ObjectState.ANY || changed == null || changed.ObjectState == _model.ReactObjectState;

    private bool IsIn(ObjectState wanted) => wanted == ObjectState.ANY || ObjectState == wanted;
}
