/*
 * Keeps a tool's state in plain properties, without animation or physics: the mode setters change
 * nothing but Container, and Use hands the tool to the thing and returns a promise that is already
 * resolved.
 */
namespace Noxel.Tests.Level.World.Things;

/// <summary>A tool that remembers where it was put.</summary>
internal sealed class TestTool(string toolId, ToolType toolType) : IToolController
{
    public SceneObject Target { get; } = new(toolId);
    public ToolType ToolType => toolType;
    public string ToolId => toolId;
    public string IconId => "";
    public string InitionalContainerId => "";
    public bool SelectEnabled { get; set; } = true;
    public bool ApplyToTarget { get; init; }
    public bool ToolUsed { get; set; }
    public bool DestroyAfterUse { get; init; }
    /// <summary>
    /// Null at first and after both SetPlayerToolMode and SetGroundMode, so it can't tell these two
    /// apart. Drop leaves it as it was.
    /// </summary>
    public SceneObject? Container { get; private set; }

    public IPromise Use(IToolUsable toolUsable)
    {
        toolUsable.Use(this);
        return Promise.Resolved();
    }

    public void SetPlayerToolMode() => Container = null;

    public void SetToolMode(SceneObject container) => Container = container;

    public void SetGroundMode() => Container = null;

    public void Drop()
    {
    }
}
