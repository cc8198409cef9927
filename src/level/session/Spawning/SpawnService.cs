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

    /// <summary>Longer things, in metres, need a place with room at both sides.</summary>
    private const float Long = 0.4f;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<SpawnService>();

    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private LocationObjectCreateService _createService = null!;
    [Inject] private DescriptorCollection<SpawnScenarioDescriptor> _scenarios = null!;
    [Inject] private DescriptorCollection<ObjectPrefabDescriptor> _prefabs = null!;
    [Inject] private ConditionService _conditionService = null!;
    private readonly RayHit[] _side = new RayHit[1];
    private SpawnScenarioDescriptor _scenario = null!;

    /// <summary>Chooses all places of a game, in a fixed order. Nothing else may draw from it, or the same seed would give other places.</summary>
    private Random _random = null!;

    public void InitScenario(SessionSpawnScenario scenario)
    {
        _random = new Random(scenario.SeedNumber);
        _scenario = _scenarios.Require(scenario.SpawnScenarioId);
    }

    /// <summary>Makes the things of a new game and puts them into their places.</summary>
    public async Task SpawnScenarioObjects()
    {
        // The first letter of this message is Cyrillic: a search of the log for "Current" doesn't find it.
        _logger.Debug("Сurrent spawn scenario: " + _scenario.Id);
        var prefabs = await LoadSpawnPrefabs();
        try
        {
            // Tools come last, since they may lie in other things that are made here.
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

    /// <summary>Puts the player, the monster and some things back into their places for a new day.</summary>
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

    /// <summary>Loads templates in the order of the game's data, on which the seed's places depend. If one fails, only its own things are missing.</summary>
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

    /// <summary>Moves one object to its place for the new day. Does nothing if the house doesn't have it.</summary>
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

    /// <summary>The place that the descriptor names, even if something lies there, or a random free one with its tag.</summary>
    private SpawnController FindSpawn(SpawnDescriptor descriptor, float length = 0)
    {
        var points = _world.Require().SpawnControllers;
        if (!string.IsNullOrEmpty(descriptor.Container))
            return points.Find(point => point.ContainerSpawnId == descriptor.Container)
                ?? throw new InvalidOperationException($"The house has no place '{descriptor.Container}'");
        if (string.IsNullOrEmpty(descriptor.Tag)) throw new ArgumentException("Neither a place nor a tag is given");
        var free = points.FindAll(point => !point.Occupied && point.IsTagEqual(descriptor.Tag));
        // A plank would stick out of most cupboards.
        if (free.FindAll(point => length <= point.Length && (length <= Long || HasRoom(point.Transform, length / 2))) is { Count: > 0 } wide) free = wide;
        return free.Count > 0 ? free[_random.Next(0, free.Count)] : throw new InvalidOperationException($"No place '{descriptor.Tag}' is free");
    }

    /// <summary>True if nothing is within reach to the left and right of the place. Long things lie in that direction.</summary>
    private bool HasRoom(Transform place, float reach)
    {
        var from = place.Position + new Vector3(0, 0.05f, 0);
        return Physics.Ray(from, place.Right, reach, _side) == 0 && Physics.Ray(from, -place.Right, reach, _side) == 0;
    }

    /// <summary>Makes an object stand on its place, since its origin is its middle. One that is too tall for the place is laid on its back.</summary>
    private static void CorrectPositionInSpawn(SceneObject obj, SpawnController point)
    {
        var shape = obj.InChildren<Renderer>();
        if (shape?.Bounds.Size.Y > point.Room) obj.Transform.LocalRotation = Angles.FromEuler(-90, 0, 0);
        obj.Transform.LocalPosition = new Vector3(0, (shape?.Bounds.Size.Y ?? 0) / 2, 0);
    }
}
