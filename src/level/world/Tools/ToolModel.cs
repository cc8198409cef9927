namespace Noxel.Location.Model;

public class ToolModel : InteractDistanceModel
{
    public ToolType ToolType { get; protected set; }

    /// <summary>The template's name.</summary>
    public string ToolId { get; private set; } = "";

    /// <summary>It stays with what it was used on.</summary>
    public bool ApplyToTarget { get; private set; } = true;

    /// <summary>It falls when it is let go. Without it, it hangs in the air.</summary>
    public bool CanBeDropped { get; private set; }

    /// <summary>The animator's state that plays the use.</summary>
    public string AnimationName { get; private set; } = "";
    public bool HasAnimation { get; private set; }

    /// <summary>How loud it falls.</summary>
    public float NoizeLevel { get; private set; }
    public string SoundName { get; private set; } = "";
    public bool HasSound { get; private set; }
    public bool DestroyAfterUse { get; private set; }
}

/// <summary>Used on the floor, where it becomes something else.</summary>
public sealed class GroundToolModel : ToolModel
{
    /// <summary>Shown where it would stand: a resource name with its pack.</summary>
    public string PhantomPrefabName { get; private set; } = "";

    /// <summary>A name pattern of the thing that must be near; without one, any floor will do.</summary>
    public string? InteractObjectName { get; private set; }
    public float InteractObjectDistance { get; private set; }
    public WorldObjectType ObjectTypeToCreate { get; private set; }
}

/// <summary>Holds a door shut for a while.</summary>
public sealed class ToolDoorLockModel : ToolModel
{
    /// <summary>Seconds.</summary>
    public float RestoreTimeLock { get; private set; }

    /// <summary>Gone when it lets go; else it can be picked up again.</summary>
    public bool BreakingAfterUse { get; private set; }
}
