namespace Noxel.Location;

/// <summary>Something that the player takes along and uses on other things.</summary>
public interface IToolController
{
    /// <summary>Resolves when the thing has taken it, or refused it.</summary>
    IPromise Use(IToolUsable toolUsable);

    SceneObject Target { get; }
    ToolType ToolType { get; }

    /// <summary>By this, things know the tool that they want.</summary>
    string ToolId { get; }
    string IconId { get; }

    /// <summary>Where it lay at first.</summary>
    string InitionalContainerId { get; }
    bool SelectEnabled { get; set; }

    /// <summary>It stays with what it was used on.</summary>
    bool ApplyToTarget { get; }

    /// <summary>Being used right now.</summary>
    bool ToolUsed { get; set; }
    bool DestroyAfterUse { get; }

    /// <summary>In the player's hand.</summary>
    void SetPlayerToolMode();

    /// <summary>Kept by another thing.</summary>
    void SetToolMode(SceneObject container);

    /// <summary>Lying about.</summary>
    void SetGroundMode();

    /// <summary>The next thing that it touches is heard.</summary>
    void Drop();
}

/// <summary>A thing that takes tools.</summary>
public interface IToolUsable
{
    /// <summary>Another button offers the use. With both, one key press would use two tools.</summary>
    bool HasOwnMenuItem => false;

    bool CanUseTool(IToolController tool);
    void Use(IToolController tool);
}
