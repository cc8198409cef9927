namespace Noxel.Snapshot.Service;

/// <summary>Makes the things that the saved game has and a new house lacks. Their states are restored later.</summary>
public sealed class SnapshotSpawnService : GameEventDispatcher
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<SnapshotSpawnService>();

    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private IoCProvider<LocationObjectCreateService> _createService = null!;
    [Inject] private SnapshotRepository _snapshotRepository = null!;
    private List<ObjectSnapshot> _objectSnapshots = [];

    public IPromise SpawnObjectsBySnapshots()
    {
        _objectSnapshots = _snapshotRepository.Require().HouseSnapshot.ObjectSnapshots;
        if (_objectSnapshots.Count == 0) return Promise.Rejected(new InvalidOperationException("The saved game is empty"));
        var present = _world.Require().GetCachedComponents<IWorldObject>().Select(thing => thing.SnapshotId).ToHashSet();
        // If two records have the same id, the first one counts.
        var missing = _objectSnapshots.Where(record => !record.InternalObject && present.Add(record.SnapshotId)).ToList();
        return SpawnObjects(missing).Then(() =>
        {
            _world.Require().RecacheComponents();
            Dispatch(new SnapshotEvent(SnapshotEvent.OBJECTS_CREATED));
        });
    }

    internal static string Describe(ObjectSnapshot record) => $"object name= {record.Name}, objectSnapshotId= {record.SnapshotId}, "
        + $"objectPrefabId= {record.PrefabId}, parentGameObjectName= {record.ParentGameObjectName}";

    /// <summary>A thing may lie in another one that isn't made yet. So the things are made in rounds, until no further thing finds its place.</summary>
    private IPromise SpawnObjects(List<ObjectSnapshot> records)
    {
        var (made, waiting) = (new List<IPromise>(), new List<ObjectSnapshot>());
        foreach (var record in records)
        {
            if (GetContainer(record) is { } container) made.Add(SpawnObject(record, container));
            else waiting.Add(record);
        }
        if (made.Count > 0) return Promise.All(made).Then(() => waiting.Count > 0 ? SpawnObjects(waiting) : Promise.Resolved());
        foreach (var record in waiting)
            _logger.Error($"Does not find parent container for gameObject. GameObject name:= {record.Name}. Parent gameObject name= {record.ParentGameObjectName}");
        return Promise.Resolved();
    }

    private SceneObject? GetContainer(ObjectSnapshot record) => record.ParentSnapshotId.Length > 0
        ? _world.Require().GetObjectBySnapshotId<PrefabModel>(record.ParentSnapshotId)?.Object
        : _world.Require().GetObjectByName(record.ParentGameObjectName);

    /// <summary>Always resolves: if a thing can't be made, the game goes on without it.</summary>
    private IPromise SpawnObject(ObjectSnapshot record, SceneObject container) => Promise.Resolved()
        .Then(() =>
        {
            if (record.SnapshotId.Length == 0 || record.PrefabId.Length == 0) throw new ArgumentException("The record does not say what to make");
            return _createService.Require().CreateObjectByPrefabId(LocationObject.LocationObjectBuilder.Create()
                .SetPrefabId(record.PrefabId)
                .SetContainer(container)
                .SetPosition(new Position(container.Transform))
                .SetWorldPosition(true)
                .SetSnapshotId(record.SnapshotId)
                .Build());
        })
        .Then(thing =>
        {
            SetPosition(thing, record);
            if (container.Get<SpawnController>() is { } place) place.Occupied = true;
            CreateControllerInChild(thing, record);
        })
        .Catch(error => _logger.Error($"Can't spawn object by snapshot, {Describe(record)}", error));

    private static void SetPosition(SceneObject thing, ObjectSnapshot record)
    {
        var place = thing.Transform;
        // The player and the monster are saved with their places in the world, since they leave the objects below which they were made.
        if (thing.Get<ISpawnObject>() != null) (place.Position, place.Rotation) = (record.Position, record.Rotation);
        else (place.LocalPosition, place.LocalRotation) = (record.Position, record.Rotation);
    }

    /// <summary>The parts of a thing get back the ids that they had.</summary>
    private void CreateControllerInChild(SceneObject thing, ObjectSnapshot record)
    {
        foreach (var part in thing.GetComponentsOnlyInChildren<PrefabModel>(includeNotActive: true))
        {
            var saved = _objectSnapshots.Find(other => other.NotInternalParentSnapshotId == record.SnapshotId
                && NoxelWorld.GetGameObjectNameWithOutSalt(other.Name) == part.Name);
            if (saved == null)
            {
                // "СhildrenPrefabModel" begins with a Cyrillic letter: a search of the log for the Latin spelling doesn't find it.
                _logger.Error($"Does not find objectSnapshot for children of the object. GameObject name:= {record.Name}. "
                    + $"ParentSnapshotId:= {record.SnapshotId}. СhildrenPrefabModel:= {part.Name}");
                continue;
            }
            part.SnapshotId = saved.SnapshotId;
            _createService.Require().CreateController(part);
        }
    }
}
