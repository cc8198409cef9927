namespace Noxel.Snapshot.Service;

/// <summary>
/// Turns things of the house into records, and brings them back into the recorded states. <see cref="Row"/> says how for one
/// kind of thing, by the exact class of its controller. Things of all other kinds are as in a new house when the game is resumed.
/// </summary>
public sealed partial class ObjectSnapshotMapper
{
    private sealed record SnapshotObjectData(Func<IWorldObject, ObjectSnapshot> Creator, Action<IWorldObject, ObjectSnapshot> Applicator);

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<ObjectSnapshotMapper>();

    private static readonly Dictionary<Type, Action<ObjectSnapshotMapper>> _added = [];

    private readonly Dictionary<Type, SnapshotObjectData> _objectMap = [];
    [Inject] private IoCProvider<NoxelWorld> _world = null!;

    private NoxelWorld World => _world.Require();

    /// <summary>Lets a feature above the house save a tool of its own like any other.</summary>
    public static void AddTool<T>() where T : DefaultToolObjectController => _added[typeof(T)] = mapper => mapper.PlainToolRow<T>();

    /// <summary>Lets a feature above the house save a thing of its own that needs no state from the saved game, only its name and id.</summary>
    public static void AddThing<T>() where T : SceneComponent, IWorldObject =>
        _added[typeof(T)] = mapper => mapper.Row<T, ObjectSnapshot>(_ => new ObjectSnapshot(), (_, _) => { });

    public bool HasMapper(IWorldObject controller) => _objectMap.ContainsKey(controller.GetType());

    /// <summary>The thing's record; null if things of this kind aren't saved.</summary>
    public ObjectSnapshot? CreateSnapshot(IWorldObject controller)
    {
        if (_objectMap.TryGetValue(controller.GetType(), out var row)) return row.Creator(controller);
        _logger.Error($"Does not contain controller type= {controller.GetType().FullName}");
        return null;
    }

    public void ApplySnapshot(IWorldObject controller, ObjectSnapshot snapshot)
    {
        if (_objectMap.TryGetValue(controller.GetType(), out var row)) row.Applicator(controller, snapshot);
        else _logger.Error($"Does not contain controller type= {controller.GetType().FullName}. Prefab name= {snapshot.Name}");
    }

    private static SceneObject ObjectOf(IWorldObject thing) => ((SceneComponent)thing).Object;

    private static string GetParentSnapshotId(SceneObject? parent) => parent?.Get<IWorldObject>()?.SnapshotId ?? "";

    private static string GetNotInternalParentSnapshotId(SceneObject thing)
    {
        for (var at = thing.Parent; at != null; at = at.Parent)
            if (at.Get<PrefabModel>() is { InternalObject: false } model)
                return model.SnapshotId;
        return "";
    }

    /// <param name="part">Whether the record says that the thing is a part of another one.</param>
    /// <param name="keepsName">Whether the thing keeps the name that it got in the new house.</param>
    private void Row<TController, TRecord>(
        Func<TController, TRecord> create, Action<TController, TRecord> apply, bool part = false, bool keepsName = false)
        where TController : SceneComponent, IWorldObject where TRecord : ObjectSnapshot
    {
        _objectMap.Add(typeof(TController), new SnapshotObjectData(
            thing =>
            {
                var record = create((TController)thing);
                Describe(thing, record, part);
                return record;
            },
            (thing, record) =>
            {
                var saved = (TRecord)record;
                if (!keepsName) ObjectOf(thing).Name = record.Name;
                if (record is StateSnapshot { State: var state }) ((StateObjectController)thing).ForceState(ObjectStateExtension.ValueOf(state));
                apply((TController)thing, saved);
            }));
    }

    private static void Describe(IWorldObject thing, ObjectSnapshot record, bool part)
    {
        var obj = ObjectOf(thing);
        var (place, inWorld) = (obj.Transform, thing is ISpawnObject);
        (record.SnapshotId, record.Name, record.PrefabId) = (thing.SnapshotId, obj.Name, thing.PrefabId);
        (record.Position, record.Rotation) = inWorld ? (place.Position, place.Rotation) : (place.LocalPosition, place.LocalRotation);
        (record.ParentGameObjectName, record.ParentSnapshotId) = (obj.Parent?.Name ?? "", GetParentSnapshotId(obj.Parent));
        if (part) (record.InternalObject, record.NotInternalParentSnapshotId) = (thing.InternalObject, GetNotInternalParentSnapshotId(obj));
        if (record is StateSnapshot state) state.State = ((StateObjectController)thing).ObjectState.GetName();
    }

    private static Position PlaceOf(ObjectSnapshot record)
    {
        var (at, turn) = (record.Position, record.Rotation);
        return new Position(at.X, at.Y, at.Z, turn.X, turn.Y, turn.Z, turn.W);
    }

    private static void PutBack(SceneComponent thing, ObjectSnapshot record) =>
        (thing.Transform.LocalPosition, thing.Transform.LocalRotation) = (record.Position, record.Rotation);

    /// <summary>Puts a tool where it was left, which is seldom the place where it was made.</summary>
    private void CorrectPosition(SceneComponent tool, ObjectSnapshot record)
    {
        var parent = record.ParentSnapshotId.Length > 0
            ? World.GetObjectBySnapshotId<PrefabModel>(record.ParentSnapshotId)?.Object
            : World.GetObjectByName(record.ParentGameObjectName);
        if (parent == null)
        {
            _logger.Error($"Does not parent game object, parentGameObjectName= {record.ParentGameObjectName}");
            return;
        }
        tool.Transform.SetParent(parent.Transform, false);
        PutBack(tool, record);
    }
}
