namespace Noxel.Location;

/// <summary>The base of all things' controllers: offers the model's values, and dispatches the thing's events.</summary>
public abstract class WorldObjectController<TModel> : GameEventDispatcher, IWorldObjectController<TModel> where TModel : PrefabModel
{
    protected TModel Model { get; private set; } = null!;

    /// <summary>The event subscriptions of the thing. They end when it is destroyed.</summary>
    protected Listening Listening { get; } = new();

    public WorldObjectType ObjectType => Model.ObjectType;
    public bool Transient => Model.Transient;
    public string SnapshotId => Model.SnapshotId;
    public string PrefabId => Model.PrefabId;
    public bool InternalObject => Model.InternalObject;

    public virtual void Init(TModel model) => Model = model;

    /// <summary>Makes the object's name unique in the house.</summary>
    protected void SaltName() => Object.Name += Object.Id;

    protected override void OnDestroyed() => Listening.End();
}
