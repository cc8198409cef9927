namespace Noxel.Location.Model;

/// <summary>A workbench, where tools are put together to make a new one.</summary>
public sealed class CraftModel : StateModel
{
    /// <summary>Where the new tool appears.</summary>
    public SceneObject? TargetObjectContainer { get; private set; }

    /// <summary>Whether the tools from which the new tool is made are destroyed.</summary>
    public bool RemoveAfterCraft { get; private set; }
    public ObjectState CraftState { get; private set; }

    /// <summary>Whether the animation decides when the new tool appears.</summary>
    public bool HasCraftAnimatorEvent { get; private set; }

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.CRAFTING_OBJECT;
}
