namespace Noxel.Spawn;

public sealed class SpawnEvent(string name) : GameEvent(name)
{
    public const string FINISHED = "objectSpawnFinished";
    public const string ITERATION_SPAWN_FINISHED = "iterationObjectsSpawned";
}

/// <summary>Puts player, monster and tools into the house. The same seed puts them into the same places.</summary>
public sealed class SpawnService : GameEventDispatcher
{
    private const int BatchSpawnLoadSize = 7;
    private const int BatchSpawnSize = 10;

    /// <summary>Metres. Shorter things lie anywhere.</summary>
    private const float Long = 0.4f;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<SpawnService>();

    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private LocationObjectCreateService _createService = null!;
    [Inject] private DescriptorCollection<SpawnScenarioDescriptor> _scenarios = null!;
    [Inject] private DescriptorCollection<ObjectPrefabDescriptor> _prefabs = null!;
    [Inject] private ConditionService _conditionService = null!;
    private readonly RayHit[] _side = new RayHit[1];
    private SpawnScenarioDescriptor _scenario = null!;

    /// <summary>All draws of a game come from it, in a fixed order, and nothing else draws from it.</summary>
    private Random _random = null!;

    public void InitScenario(SessionSpawnScenario scenario)
    {
        _random = new Random(scenario.SeedNumber);
        _scenario = _scenarios.Require(scenario.SpawnScenarioId);
    }

    /// <summary>For a new game.</summary>
    public async Task SpawnScenarioObjects()
    {
        // The first letter is Cyrillic.
        _logger.Debug("Сurrent spawn scenario: " + _scenario.Id);
        var prefabs = await LoadSpawnPrefabs();
        try
        {
            // Tools may lie in things that come with the others.
            foreach (var list in new[] { prefabs.Where(data => data.Prefab is not ToolModel), prefabs.Where(data => data.Prefab is ToolModel) })
            {
                await SpawnListPrefabs(list);
                _world.Require().RecacheComponents();
            }
        }
        catch (Exception error)
        {
            _logger.Error("Can't spawn objects", error);
        }
        Dispatch(new SpawnEvent(SpawnEvent.FINISHED));
    }

    /// <summary>For a new day.</summary>
    public void SpawnIterationObjects()
    {
        foreach (var descriptor in _scenario.IterationSpawnScenarioSection.SpawnDescriptors)
        {
            if (!CanSpawnByConditions(descriptor)) continue;
            try
            {
                SpawnIterationObject(descriptor);
            }
            catch (Exception error)
            {
                _logger.Error("Cant find object spawn container for prefab: " + descriptor.PrefabId, error);
            }
        }
        Dispatch(new SpawnEvent(SpawnEvent.ITERATION_SPAWN_FINISHED));
    }

    public bool CanSpawnByConditions(SpawnDescriptor descriptor) => _conditionService.CheckConditions(descriptor.Conditions, null).IsAllowed;

    /// <summary>In the order of the game's data, on which the draws depend. One that can't be loaded costs only what is made of it.</summary>
    private async Task<List<SpawnData>> LoadSpawnPrefabs()
    {
        var loaded = new List<SpawnData>();
        foreach (var batch in _prefabs.Chunk(BatchSpawnLoadSize))
        {
            var loads = batch.Select(prefab => _createService.LoadSpawnPrefab(prefab).Then(data => (SpawnData?)data).Catch(error =>
            {
                _logger.Error("Can't load prefab: " + prefab.Id, error);
                return null as SpawnData;
            }));
            loaded.AddRange((await Promise<SpawnData?>.All(loads).AsTask()).OfType<SpawnData>());
        }
        return loaded;
    }

    private async Task SpawnListPrefabs(IEnumerable<SpawnData> prefabs)
    {
        var count = 0;
        foreach (var data in prefabs)
        {
            foreach (var descriptor in _scenario.GameSpawnScenarioSection.SpawnDescriptors)
            {
                if (descriptor.PrefabId != data.PrefabId || !CanSpawnByConditions(descriptor)) continue;
                if (count > BatchSpawnSize)
                {
                    count = 0;
                    await Frames.Next();
                }
                for (var i = Math.Max(1, descriptor.CountToSpawn); i > 0; i--, count++) SpawnObject(descriptor, data);
            }
        }
    }

    private void SpawnObject(SpawnDescriptor descriptor, SpawnData data)
    {
        try
        {
            var point = FindSpawn(descriptor, data.Prefab.Object.Get<BoxCollider>()?.Size.X ?? 0);
            var place = LocationObject.LocationObjectBuilder.Create()
                .SetPrefabId(data.PrefabId)
                .SetContainer(point.Object)
                .SetPosition(new Position(point.Transform))
                .SetWorldPosition(true)
                .SetRunChild(true)
                .Build();
            point.Occupied = true;
            var obj = _createService.InitObject(Template.Of(data.Prefab.Object)!, place);
            CorrectPositionInSpawn(obj, point);
            if (!string.IsNullOrEmpty(descriptor.InstanceName)) obj.Name = descriptor.InstanceName;
        }
        catch (Exception error)
        {
            _logger.Error("Cant SpawnObject for prefab: " + descriptor.PrefabId, error);
        }
    }

    /// <summary>Does nothing for an object that the house doesn't have.</summary>
    private void SpawnIterationObject(SpawnDescriptor descriptor)
    {
        var name = _prefabs.Require(descriptor.PrefabId).Path!.Split('/')[^1];
        if (_world.Require().GetCachedObjectByName(name) is not { } obj) return;
        var point = FindSpawn(descriptor);
        var position = new Position(point.Transform);
        if (obj.Get<ISpawnObject>() is { } spawnObject)
        {
            spawnObject.Spawn(position);
            return;
        }
        _createService.UpdateObjectPosition(position, obj);
        obj.Transform.SetParent(point.Transform, true);
        CorrectPositionInSpawn(obj, point);
    }

    /// <summary>The named place, also when something lies there, or any free one of the tag.</summary>
    private SpawnController FindSpawn(SpawnDescriptor descriptor, float length = 0)
    {
        var points = _world.Require().SpawnControllers;
        if (!string.IsNullOrEmpty(descriptor.Container))
            return points.Find(point => point.ContainerSpawnId == descriptor.Container)
                ?? throw new InvalidOperationException($"The house has no place '{descriptor.Container}'");
        if (string.IsNullOrEmpty(descriptor.Tag)) throw new ArgumentException("Neither a place nor a tag is given");
        var free = points.FindAll(point => !point.Occupied && point.IsTagEqual(descriptor.Tag));
        // A plank sticks out of most cupboards.
        if (length > Long && free.FindAll(point => HasRoom(point.Transform, length / 2)) is { Count: > 0 } wide) free = wide;
        return free.Count > 0 ? free[_random.Next(0, free.Count)] : throw new InvalidOperationException($"No place '{descriptor.Tag}' is free");
    }

    /// <summary>To the left and to the right, along which things lie.</summary>
    private bool HasRoom(Transform place, float reach)
    {
        var from = place.Position + new Vector3(0, 0.05f, 0);
        return Physics.Ray(from, place.Right, reach, _side) == 0 && Physics.Ray(from, -place.Right, reach, _side) == 0;
    }

    /// <summary>Templates have their middle at their origin, and stand on the place. What is too tall for it lies on its back.</summary>
    private static void CorrectPositionInSpawn(SceneObject obj, SpawnController point)
    {
        var shape = obj.InChildren<Renderer>();
        if (shape?.Bounds.Size.Y > point.Room) obj.Transform.LocalRotation = Angles.FromEuler(-90, 0, 0);
        obj.Transform.LocalPosition = new Vector3(0, (shape?.Bounds.Size.Y ?? 0) / 2, 0);
    }
}
