namespace Noxel.Location;

/// <summary>Something that the player takes along and uses on other things.</summary>
public interface IToolController
{
    /// <summary>Resolves when the tool has been used, or when the thing has refused it.</summary>
    IPromise Use(IToolUsable toolUsable);

    SceneObject Target { get; }
    ToolType ToolType { get; }

    /// <summary>The id by which things recognise the tool that they need.</summary>
    string ToolId { get; }
    string IconId { get; }

    /// <summary>The id of the place where the tool lay at first.</summary>
    string InitionalContainerId { get; }
    bool SelectEnabled { get; set; }

    /// <summary>Whether the tool stays with the thing on which it was used.</summary>
    bool ApplyToTarget { get; }

    /// <summary>Whether the player is using the tool at this moment.</summary>
    bool ToolUsed { get; set; }
    bool DestroyAfterUse { get; }

    /// <summary>Prepares the tool for the player's hand.</summary>
    void SetPlayerToolMode();

    /// <summary>Gives the tool to another thing, which keeps it in this container.</summary>
    void SetToolMode(SceneObject container);

    /// <summary>Lets the tool lie about, where it can fall and be picked up.</summary>
    void SetGroundMode();

    /// <summary>Lets the tool make a sound when it touches something next.</summary>
    void Drop();
}

/// <summary>A thing on which tools can be used.</summary>
public interface IToolUsable
{
    /// <summary>Whether the thing has a menu button of its own for using tools. If the common button were shown as well, one key press would use two tools.</summary>
    bool HasOwnMenuItem => false;

    bool CanUseTool(IToolController tool);
    void Use(IToolController tool);
}
