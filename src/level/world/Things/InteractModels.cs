namespace Noxel.Location.Model;

/// <summary>Moved on by hand. It may wait for a tool, or until another thing has changed.</summary>
public class StateInteractObjectModel : StateModel
{
    public bool BlockedObject { get; private set; }
    public bool BlockedTool { get; private set; }

    /// <summary>A name pattern of the things that it waits for.</summary>
    public string BlockingObjectName { get; private set; } = "";
    public string ToolId { get; private set; } = "";

    /// <summary>Where a tool goes that stays.</summary>
    public SceneObject? ToolContainer { get; private set; }

    /// <summary>The state in which the tool fits.</summary>
    public ObjectState StateWithTool { get; private set; }

    /// <summary>The state in which the other thing's change counts.</summary>
    public ObjectState StateWithObject { get; private set; }

    /// <summary>What the other thing must have come to.</summary>
    public ObjectState ReactObjectState { get; private set; } = ObjectState.ANY;
}

/// <summary>Brought into one state by one tool.</summary>
public class ToolInteractModel : StateModel
{
    public ObjectState ToolUseState { get; private set; }
    public ToolType ToolType { get; private set; }
    public string ToolId { get; private set; } = "";

    /// <summary>Where a tool goes that stays.</summary>
    public SceneObject? ToolContainer { get; private set; }
}

/// <summary>Each tool, and each other thing that changes, leads to a state of its own.</summary>
public class MultiToolInteractModel : StateModel
{
    /// <summary>By tool id or by the id of the other thing.</summary>
    public Dictionary<string, ObjectState> ObjectStates { get; } = [];

    /// <summary>Where tools go that stay, each named like its tool.</summary>
    public List<SceneObject> ToolAttachContainer { get; private set; } = [];

    public void AddObjectState(string id, ObjectState state) => ObjectStates.TryAdd(id, state);
}
