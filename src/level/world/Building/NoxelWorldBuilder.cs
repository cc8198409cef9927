/*
 * Loads the house template, creates the house in the level's screen and brings its things to life.
 * NoxelBuilderManager supplies a builder with services and container; the caller adds the template
 * with Prefab and then awaits Build. Build works in a fixed order: objects, navigation meshes,
 * ids, controllers, services, and last the CREATED event. It reports its progress to the watchdog
 * in stages.
 */
namespace Noxel.Location;

public static class LevelPrefabs
{
    public const string LEVEL_PREFAB = "World/House/pfHouse@embeded";
}

/// <summary>Creates builders that put the house into the level's screen.</summary>
public sealed class NoxelBuilderManager
{
    [Inject] private ResourceService _resourceService = null!;
    [Inject] private LocationObjectCreateService _createService = null!;
    [Inject] private WatchdogService _watchdogService = null!;
    [Inject] private ScreenStructureManager _screenStructureManager = null!;

    /// <summary>
    /// The screen must already have its world container, or this throws. The template is not chosen
    /// here, so Prefab has to be called before Build.
    /// </summary>
    public NoxelWorldBuilder CreateDefault() => NoxelWorldBuilder.Create(_resourceService, _createService, _watchdogService)
        .Container(_screenStructureManager.ScreenWorldViewContainer!.Transform);
}

/// <summary>Builds a house from its template, spread over several frames so that the loading screen keeps moving.</summary>
public sealed class NoxelWorldBuilder
{
    private const string WorldName = "house";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<NoxelWorldBuilder>();

    private readonly ResourceService _resourceService;
    private readonly LocationObjectCreateService _createService;
    private readonly WatchdogService _watchdogService;
    private string _prefab = "";
    private Transform? _container;

    private NoxelWorldBuilder(ResourceService resourceService, LocationObjectCreateService createService, WatchdogService watchdogService) =>
        (_resourceService, _createService, _watchdogService) = (resourceService, createService, watchdogService);

    public static NoxelWorldBuilder Create(ResourceService resourceService, LocationObjectCreateService createService, WatchdogService watchdogService) =>
        new(resourceService, createService, watchdogService);

    public NoxelWorldBuilder Container(Transform container)
    {
        _container = container;
        return this;
    }

    public NoxelWorldBuilder Prefab(string prefab)
    {
        _prefab = prefab;
        return this;
    }

    /// <summary>If a step fails, the unfinished house is left as it is. It is destroyed with the screen.</summary>
    public async Task Build()
    {
        _watchdogService.CompleteStage(WatchdogStage.WORLD_LOADING);
        // The result is dropped, so nothing here waits for it.
        _ = TransferObjectSerializer.Prepare();
        var template = await _resourceService.LoadPrefab(_prefab).AsTask();
        _watchdogService.CompleteStage(WatchdogStage.WORLD_PREFAB_LOADED);
        _logger.Debug("Will start instantiate world");
        await Frames.Next();

        // The house is returned before its objects have finished waking. The navigation meshes are
        // built only after that, once awake has completed.
        var house = template.Create(_container, out var awake);
        var world = house.Add<NoxelWorld>();
        await awake;
        await NavMeshService.CreateNavMeshes(house);

        world.CreateWorld(WorldName);
        await Frames.Next();

        var models = world.GetObjectComponents<PrefabModel>();
        // Ids are hashed from object names, and controllers may change those names. After the loop
        // below, the ids would no longer match those in saved games.
        PlacedIds.Fill(models);
        house.Get<PrefabHouseModel>()?.Fix();
        foreach (var model in models) CreateController(model);
        // Services start after the controllers, so their Init can look up finished things. An
        // exception from one of them ends Build before CREATED is sent.
        foreach (var service in AppContext.ResolveCollection<IWorldServiceInitiable>()) service.Init();
        _watchdogService.CompleteStage(WatchdogStage.WORLD_CONTROLLERS_LOADED);
        world.Dispatch(new WorldEvent(WorldEvent.CREATED));
    }

    /// <summary>If this fails, the thing stays without a controller and the level goes on.</summary>
    private void CreateController(PrefabModel model)
    {
        // When this call throws, the service has already destroyed the controller it had added, so
        // logging is all that is left to do.
        try
        {
            _createService.CreateController(model);
        }
        catch (Exception error)
        {
            _logger.Error($"{model.Name} can't come to life", error);
        }
    }
}
