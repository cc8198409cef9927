namespace Noxel.Location;

/// <summary>What every thing in the house can say of itself.</summary>
public interface IWorldObject
{
    WorldObjectType ObjectType { get; }

    /// <summary>Left out of saved games.</summary>
    bool Transient { get; }

    /// <summary>Who it is in saved games.</summary>
    string SnapshotId { get; }

    /// <summary>The template that it was made from; empty for what stands in the house from the start.</summary>
    string PrefabId { get; }

    /// <summary>A part of another thing.</summary>
    bool InternalObject { get; }
}

/// <summary>Gives a thing its behaviour, told by its model.</summary>
public interface IWorldObjectController<in TModel> : IWorldObject where TModel : PrefabModel
{
    void Init(TModel model);
}

/// <summary>Marks the child at which a thing puts down what it leaves behind.</summary>
public sealed class ObjectsContainer : SceneComponent;
