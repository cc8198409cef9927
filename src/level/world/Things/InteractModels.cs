namespace Noxel.Location.Model;

/// <summary>A thing that the player moves to its next state by hand. It may first need a tool, or wait until another thing has changed.</summary>
public class StateInteractObjectModel : StateModel
{
    public bool BlockedObject { get; private set; }
    public bool BlockedTool { get; private set; }

    /// <summary>A name pattern of the things that block this one until they change.</summary>
    public string BlockingObjectName { get; private set; } = "";
    public string ToolId { get; private set; } = "";

    /// <summary>Where the tool is put if it stays with the thing.</summary>
    public SceneObject? ToolContainer { get; private set; }

    /// <summary>The state in which the tool can be used on the thing.</summary>
    public ObjectState StateWithTool { get; private set; }

    /// <summary>The state in which this thing reacts to a change of the thing that blocks it.</summary>
    public ObjectState StateWithObject { get; private set; }

    /// <summary>The state that the blocking thing must reach to set this one free.</summary>
    public ObjectState ReactObjectState { get; private set; } = ObjectState.ANY;
}

/// <summary>A thing that one tool brings into one state.</summary>
public class ToolInteractModel : StateModel
{
    public ObjectState ToolUseState { get; private set; }
    public ToolType ToolType { get; private set; }
    public string ToolId { get; private set; } = "";

    /// <summary>Where the tool is put if it stays with the thing.</summary>
    public SceneObject? ToolContainer { get; private set; }
}

/// <summary>A thing that several tools and the changes of other things bring into different states.</summary>
public class MultiToolInteractModel : StateModel
{
    /// <summary>The states into which tools and other things bring this one, by their ids.</summary>
    public Dictionary<string, ObjectState> ObjectStates { get; } = [];

    /// <summary>Where tools are put if they stay with the thing. Each container is named like its tool.</summary>
    public List<SceneObject> ToolAttachContainer { get; private set; } = [];

    public void AddObjectState(string id, ObjectState state) => ObjectStates.TryAdd(id, state);
}
