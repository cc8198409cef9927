namespace Noxel.Location;

/// <summary>The house of one level: finds its things, pauses its time, switches it on and off.</summary>
public sealed class NoxelWorld : GameWorld
{
    private const string LooseThings = "pfDropTool";
    private const float FloorHeight = 1.5f;
    private const string Clone = "(Clone)";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<NoxelWorld>();

    private WorldRegistry? _registry;
    private SceneObject? _interactObjectsContainer;
    private PlayerController? _playerController;

    /// <summary>Things by the names that they had when they were registered.</summary>
    public IReadOnlyDictionary<string, PrefabModel> Controllers => Registry.ByName;

    public PlayerController? Player => _playerController = _playerController.OrNull() ?? FindComponent<PlayerController>();

    public MonsterController Monster =>
        Registry.Things.Select(thing => thing.Object.Get<MonsterController>()).FirstOrDefault(found => found != null)
        ?? throw new InvalidOperationException("The house has no monster");

    public List<WaypointController> Waypoints => GetControllers<WaypointController>();
    public List<SpawnController> SpawnControllers => GetControllers<SpawnController>();
    public List<PlayerObstacleController> PlayerObstacles => GetObjectComponents<PlayerObstacleController>();

    /// <summary>The parent of loose tools, traps and locks.</summary>
    public SceneObject InteractGameObjectsContainer =>
        _interactObjectsContainer ??= RequireGameObjectByName(LooseThings);

    public SceneObject ToolInventoryContainer => RequireGameObjectByName(LooseThings);

    public bool WorldEnabled
    {
        set
        {
            Object.Active = value;
            Dispatch(new WorldEvent(WorldEvent.ENABLED, value));
        }
    }

    private WorldRegistry Registry => _registry ??= new WorldRegistry(GetObjectComponents<PrefabModel>());

    public static string GetGameObjectNameWithOutSalt(string gameObjectName) =>
        gameObjectName.LastIndexOf('-') is >= 0 and var salt ? gameObjectName[..salt] : gameObjectName;

    public static bool IsDifferentFloor(Vector3 a, Vector3 b) => MathF.Abs(a.Y - b.Y) > FloorHeight;

    /// <summary>The first object with this name. The object may also have "(Clone)" or the number added by which names are made unique.</summary>
    public static SceneObject? GetObjectByPrefabName(IEnumerable<SceneObject> objects, string objectName) =>
        objects.FirstOrDefault(obj => IsCalled(obj.Name, objectName));

    /// <summary>Registers all things again under their current names.</summary>
    public void RecacheComponents() => _registry = new WorldRegistry(GetObjectComponents<PrefabModel>());

    public void AddController(PrefabModel model) => _registry?.Add(model);

    public void RemoveController(string controllerName) => _registry?.Remove(controllerName);

    /// <summary>Takes a thing out of the house for good.</summary>
    public void DestroyThing(SceneObject thing)
    {
        if (thing.Get<PrefabModel>() is { } model) _registry?.Remove(model);
        Destroy(thing);
    }

    /// <summary>Null if the thing has no such component. Throws if no thing has this name.</summary>
    public T? GetComponentByName<T>(string objectId) where T : class
    {
        var model = Registry.Find(objectId);
        if (model == null)
        {
            model = GetObjectComponent<PrefabModel>(objectId) ?? throw new InvalidOperationException($"controller for {objectId} not found");
            Registry.Add(model);
        }
        return model.Object.Get<T>();
    }

    public T? GetObjectBySnapshotId<T>(string snapshotId) where T : class
    {
        var model = Registry.Things.FirstOrDefault(IsIt);
        if (model == null)
        {
            model = GetObjectComponents<PrefabModel>().Find(IsIt);
            if (model == null) return null;
            Registry.Add(model);
        }
        return model.Object.Get<T>();

        bool IsIt(PrefabModel thing) => thing.SnapshotId == snapshotId;
    }

    public List<T> GetControllers<T>() where T : class => [.. Registry.Things.Select(thing => thing.Object.Get<T>()).OfType<T>()];

    /// <summary>The first thing of a kind that fits. Fast enough to be called every frame.</summary>
    public T? FindThing<T>(Predicate<T> fits) where T : PrefabModel
    {
        foreach (var thing in Registry.All)
            if (thing is T { Alive: true } model && fits(model))
                return model;
        return null;
    }

    /// <summary>Calls the visitor for all things of a kind. Allocates nothing, so it may run every frame. The visitor must not add or remove things.</summary>
    public void VisitThings<T>(Action<T> visit) where T : PrefabModel
    {
        foreach (var thing in Registry.All)
            if (thing is T { Alive: true } model)
                visit(model);
    }

    /// <summary>At most one component from each thing. It may be on a part of the thing.</summary>
    public List<T> GetCachedComponents<T>() where T : class =>
        [.. Registry.Things.Select(thing => thing.Object.InChildren<T>()).OfType<T>()];

    public StateObjectController? GetStateObjectControllerById(string objectId)
    {
        foreach (var thing in Registry.Things)
            if (thing.Object.Get<StateObjectController>() is { } controller && controller.ObjectId == objectId)
                return controller;
        return null;
    }

    /// <summary>Searches all objects of the house in the same way as <see cref="GetObjectByPrefabName"/>.</summary>
    public SceneObject? GetObjectByName(string objectName) => FindObject(objectName, IsCalled);

    public SceneObject? GetCachedObjectByName(string objectName) =>
        GetObjectByPrefabName(Registry.Things.Select(thing => thing.Object), objectName);

    public ToolModel? GetToolById(string objectId, bool onlyActive) => FindTool(tool => tool.ToolId == objectId, onlyActive);

    public ToolModel? GetToolByType(ToolType toolType, bool onlyActive) => FindTool(tool => tool.ToolType == toolType, onlyActive);

    public void Pause()
    {
        Clock.TimeScale = 0;
        Dispatch(new WorldEvent(WorldEvent.PAUSED));
    }

    public void Resume()
    {
        Clock.TimeScale = 1;
        Dispatch(new WorldEvent(WorldEvent.UNPAUSED));
    }

    /// <summary>To be called after something has been added or removed that people walk on or around.</summary>
    public void RebuildNavMesh() => Nav.Build();

    protected override void OnDestroyed()
    {
        _logger.Debug("Destroy NoxelWorld");
        Dispatch(new WorldEvent(WorldEvent.DESTROYED));
    }

    private static bool IsCalled(string name, string wanted)
    {
        if (name.Length < wanted.Length) return false;
        if (!name.Contains(Clone, StringComparison.Ordinal))
            return name == wanted || name.LastIndexOf('-') == wanted.Length && name.StartsWith(wanted, StringComparison.Ordinal);
        return name.Replace(Clone, "", StringComparison.Ordinal) == wanted
            || name.Contains('-') && GetGameObjectNameWithOutSalt(name).Replace(Clone, " ", StringComparison.Ordinal) == wanted;
    }

    private ToolModel? FindTool(Predicate<ToolModel> isIt, bool onlyActive) =>
        FindThing<ToolModel>(tool => isIt(tool) && (!onlyActive || tool.Object.Active));
}
