namespace Noxel.Location.Model;

/// <summary>A place where tools are put together to a new one.</summary>
public sealed class CraftModel : StateModel
{
    /// <summary>Where the new one appears.</summary>
    public SceneObject? TargetObjectContainer { get; private set; }

    /// <summary>The parts are gone afterwards.</summary>
    public bool RemoveAfterCraft { get; private set; }
    public ObjectState CraftState { get; private set; }

    /// <summary>The animation says when the new one appears.</summary>
    public bool HasCraftAnimatorEvent { get; private set; }

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.CRAFTING_OBJECT;
}
