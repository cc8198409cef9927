namespace Noxel.Location;

/// <summary>What all things in the house have in common.</summary>
public interface IWorldObject
{
    WorldObjectType ObjectType { get; }

    /// <summary>Whether saved games leave the thing out.</summary>
    bool Transient { get; }

    /// <summary>The id by which saved games recognise the thing.</summary>
    string SnapshotId { get; }

    /// <summary>The template from which the thing was created. Empty for things that stand in the house from the start.</summary>
    string PrefabId { get; }

    /// <summary>Whether the thing is part of another thing.</summary>
    bool InternalObject { get; }
}

/// <summary>Gives a thing its behaviour. The settings come from the thing's model.</summary>
public interface IWorldObjectController<in TModel> : IWorldObject where TModel : PrefabModel
{
    void Init(TModel model);
}

/// <summary>Marks the child object at whose position a thing leaves something behind, as a door lock does when it falls off.</summary>
public sealed class ObjectsContainer : SceneComponent;
