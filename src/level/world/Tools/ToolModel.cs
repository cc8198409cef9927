namespace Noxel.Location.Model;

public class ToolModel : InteractDistanceModel
{
    public ToolType ToolType { get; protected set; }

    /// <summary>The template's name.</summary>
    public string ToolId { get; private set; } = "";

    /// <summary>Whether the tool stays with the thing on which it was used.</summary>
    public bool ApplyToTarget { get; private set; } = true;

    /// <summary>Whether the tool falls when it is dropped. Otherwise it hangs in the air.</summary>
    public bool CanBeDropped { get; private set; }

    /// <summary>The state of the tool's animator that shows how the tool is used.</summary>
    public string AnimationName { get; private set; } = "";
    public bool HasAnimation { get; private set; }

    /// <summary>How loud the tool is when it falls.</summary>
    public float NoizeLevel { get; private set; }
    public string SoundName { get; private set; } = "";
    public bool HasSound { get; private set; }
    public bool DestroyAfterUse { get; private set; }
}

/// <summary>A tool that becomes another thing when it is put on the floor, such as a trap.</summary>
public sealed class GroundToolModel : ToolModel
{
    /// <summary>The path and resource pack of the template that shows where the thing would stand.</summary>
    public string PhantomPrefabName { get; private set; } = "";

    /// <summary>A name pattern of the thing near which the tool must be put down. If empty, any floor will do.</summary>
    public string? InteractObjectName { get; private set; }
    public float InteractObjectDistance { get; private set; }
    public WorldObjectType ObjectTypeToCreate { get; private set; }
}

/// <summary>A lock that keeps a door shut for a while.</summary>
public sealed class ToolDoorLockModel : ToolModel
{
    /// <summary>For how many seconds the lock holds.</summary>
    public float RestoreTimeLock { get; private set; }

    /// <summary>Whether the lock is gone once it has fallen off. Otherwise it can be picked up again.</summary>
    public bool BreakingAfterUse { get; private set; }
}
