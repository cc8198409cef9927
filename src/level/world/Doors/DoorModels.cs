namespace Noxel.Location.Model;

public class DoorModel : StateModel
{
    /// <summary>The id of the thing whose change frees a blocked door.</summary>
    public string BlockingObjectName { get; private set; } = "";

    /// <summary>The open state of a door that opens in one direction only. Other doors swing away from the player or monster who opens them.</summary>
    public ObjectState SwingsTo { get; private set; } = ObjectState.NONE;

    /// <summary>Where a lock hangs on either side of the door.</summary>
    public SceneObject? LockAttachContainerLeft { get; private set; }
    public SceneObject? LockAttachContainerRight { get; private set; }

    /// <summary>The tool that can lock this door.</summary>
    public string BlockingLockId { get; private set; } = "";

    /// <summary>Hides what lies behind the closed door.</summary>
    public SceneObject? CullingBox { get; private set; }

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.DOOR;
}

/// <summary>A thing that keeps the exit door shut until the thing changes.</summary>
public sealed class BlockingObject
{
    public string ObjectId { get; private set; } = "";

    /// <summary>Whether the thing is there only on levels with additional locks.</summary>
    public bool IsAdditionalLock { get; private set; }
}

/// <summary>The exit door of the house.</summary>
public sealed class EscapeDoorModel : DoorModel
{
    public List<BlockingObject> BlockingObjects { get; private set; } = [];

    /// <summary>The type of the tool that the door lacks while <see cref="BlockedByTool"/> is true.</summary>
    public ToolType ToolTypeUse { get; private set; }
    public string ToolId { get; private set; } = "";
    public bool BlockedByTool { get; private set; }
    public Transform? ToolPosition { get; private set; }

    /// <summary>The state in which the door is shut, but can be opened.</summary>
    public ObjectState CloseState { get; private set; }
    public ObjectState OpenedState { get; private set; }

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.ESCAPE_DOOR;
}

/// <summary>A lock on a door.</summary>
public sealed class DoorLockModel : PrefabModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.DOOR_LOCK;
}
