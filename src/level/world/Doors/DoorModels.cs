namespace Noxel.Location.Model;

public class DoorModel : StateModel
{
    /// <summary>The id of the thing whose change frees a blocked door.</summary>
    public string BlockingObjectName { get; private set; } = "";

    /// <summary>The only way in which it may open. Otherwise it swings away from whoever opens it.</summary>
    public ObjectState SwingsTo { get; private set; } = ObjectState.NONE;

    /// <summary>Where a lock hangs on either side.</summary>
    public SceneObject? LockAttachContainerLeft { get; private set; }
    public SceneObject? LockAttachContainerRight { get; private set; }

    /// <summary>The tool that can lock this door.</summary>
    public string BlockingLockId { get; private set; } = "";

    /// <summary>Hides what lies behind the closed door.</summary>
    public SceneObject? CullingBox { get; private set; }

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.DOOR;
}

/// <summary>A thing that keeps the exit door shut until it changes.</summary>
public sealed class BlockingObject
{
    public string ObjectId { get; private set; } = "";

    /// <summary>There only on levels that ask for more locks.</summary>
    public bool IsAdditionalLock { get; private set; }
}

/// <summary>The way out of the house.</summary>
public sealed class EscapeDoorModel : DoorModel
{
    public List<BlockingObject> BlockingObjects { get; private set; } = [];

    /// <summary>The tool that the door lacks, as long as it is blocked by it.</summary>
    public ToolType ToolTypeUse { get; private set; }
    public string ToolId { get; private set; } = "";
    public bool BlockedByTool { get; private set; }
    public Transform? ToolPosition { get; private set; }

    /// <summary>Shut, but ready to be opened.</summary>
    public ObjectState CloseState { get; private set; }
    public ObjectState OpenedState { get; private set; }

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.ESCAPE_DOOR;
}

/// <summary>A lock on a door.</summary>
public sealed class DoorLockModel : PrefabModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.DOOR_LOCK;
}
