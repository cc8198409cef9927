/*
 * Adds to each model the controller that WorldObjectControllers lists for its ObjectType, and
 * creates new things from templates while the level runs. CreateObjectByWorldType leads to
 * CreateObjectByPrefabId, which loads the template and hands it to InitObject. InitObject places
 * the object, settles its ids, runs CreateController for the parts and then the root, and
 * registers them with the world. NoxelWorldBuilder calls CreateController directly for things that
 * already stand in the house.
 */
namespace Noxel.Location;

/// <summary>Gives the things of the house their controllers, and puts new things into the house.</summary>
public sealed class LocationObjectCreateService
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<LocationObjectCreateService>();

    [Inject] private ResourceService _resourceService = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private DescriptorCollection<StateObjectDescriptor> _stateDescriptors = null!;
    [Inject] private DescriptorCollection<ObjectPrefabDescriptor> _objectPrefabs = null!;
    [Inject] private ConditionService _conditionService = null!;

    /// <summary>
    /// Injection comes before the initialiser, so a controller's Init can already use its services.
    /// NONE and kinds without an entry in the table throw before anything is added to the object.
    /// </summary>
    public void CreateController(PrefabModel model)
    {
        if (model.ObjectType == WorldObjectType.NONE)
            throw new ArgumentException($"Prefab model dont contains propper type {model.ObjectType}");
        if (!WorldObjectControllers.ByType.TryGetValue(model.ObjectType, out var data))
            throw new ArgumentException($"Invalid objectType {model.ObjectType}");
        var controller = model.Object.Add(data.Controller);
        try
        {
            AppContext.Inject(controller);
            switch (data.Binding)
            {
                // OWN calls the initialiser directly, so whatever it throws reaches the catch
                // below. STATE and the default go through InitController, which handles two kinds
                // of exception itself.
                case ControllerBinding.OWN: data.Initializer(controller, model); break;
                case ControllerBinding.STATE: InitStateController(data, controller, model); break;
                default: InitController(data, controller, model); break;
            }
        }
        catch
        {
            // Other code would find the half-initialised controller and fail.
            EngineObject.DestroyNow(controller);
            // The caller decides what a failure means: NoxelWorldBuilder logs it and goes on,
            // while InitObject lets it end the creation.
            throw;
        }
    }

    /// <summary>Creates a thing from a loaded template.</summary>
    public SceneObject InitObject(Template template, LocationObject locationObject)
    {
        var world = _world.Require();
        var obj = template.Create();
        AppContext.Inject(obj);
        world.AddGameObject(obj, locationObject.Container, locationObject.WorldPositionStays);
        // Set after the object has its parent, so a given position has the last word over
        // WorldPositionStays. Without one, the parent and that flag decide the place.
        if (locationObject.Position is { } position) UpdateObjectPosition(position, obj);
        var model = obj.RequireComponent<PrefabModel>();
        model.PrefabId = locationObject.PrefabId;
        model.SnapshotId = locationObject.SnapshotId;
        // An id passed in, as for a thing from a saved game, is kept as it is.
        if (model.SnapshotId.Length == 0) GiveNewId(world, model);
        if (locationObject.RunChild)
        {
            // Parts get new ids even if the template holds some, because two copies of one
            // template would otherwise share them. They come before the root, so their controllers
            // exist when the root's controller starts.
            foreach (var part in obj.GetComponentsOnlyInChildren<PrefabModel>(includeNotActive: true))
            {
                GiveNewId(world, part);
                CreateController(part);
                world.AddController(part);
            }
        }
        CreateController(model);
        // Registered only now because a controller may rename its object in Init, as
        // SpawnController does, and the registry files things under the name they have at this
        // moment.
        world.AddController(model);
        return obj;
    }

    /// <summary>
    /// The descriptor is looked up at once, but InitObject runs only after loading, so the house
    /// must exist at that later moment.
    /// </summary>
    public IPromise<SceneObject> CreateObjectByPrefabId(LocationObject locationObject) =>
        _resourceService.LoadPrefab(_objectPrefabs.Require(locationObject.PrefabId).BundledPath)
            .Then(template => InitObject(template, locationObject));

    public IPromise CreateObjectByWorldType(WorldObjectType type, Position position, SceneObject? container) =>
        CreateObjectByPrefabId(LocationObject.LocationObjectBuilder.Create()
            .SetPrefabId(type.GetPrefab())
            .SetContainer(container)
            .SetPosition(position)
            .SetWorldPosition(true)
            .SetRunChild(true)
            .Build());

    /// <summary>For arrows, effects and other objects that need no model and no controller.</summary>
    /// <param name="prefabName">The template's path and resource pack, as in "World/pfCupboard@embeded".</param>
    public IPromise<SceneObject> CreateObjectWithOutController(string prefabName, Position position, SceneObject? parent, bool worldPositionStays) =>
        _resourceService.LoadPrefab(prefabName).Then(template =>
        {
            // Unlike InitObject, this injects nothing, sets no ids and registers nothing.
            var obj = template.Create();
            _world.Require().AddGameObject(obj, parent, worldPositionStays);
            UpdateObjectPosition(position, obj);
            return obj;
        });

    /// <summary>
    /// Reads the model from the template itself and creates no object, so its settings can be
    /// checked before a place is chosen.
    /// </summary>
    public IPromise<SpawnData> LoadSpawnPrefab(ObjectPrefabDescriptor descriptor) =>
        _resourceService.LoadPrefab(descriptor.BundledPath)
            .Then(template => new SpawnData(template.Master.RequireComponent<PrefabModel>(), descriptor.Id!));

    public bool IsAllowedConditions(List<ConditionDescriptor>? conditions, string objectId) =>
        conditions == null || _conditionService.CheckConditions(conditions, objectId).IsAllowed;

    public void UpdateObjectPosition(Position position, SceneObject obj)
    {
        (obj.Transform.Position, obj.Transform.Rotation) = (position.Coords, position.Rotation);
        // An object with a NavAgent has its agent moved to the same spot, so that both agree on
        // where it is.
        obj.Get<NavAgent>()?.Warp(position.Coords);
    }

    /// <summary>Ids are made from the time, so a thing from a saved game may already have the same one.</summary>
    private static void GiveNewId(NoxelWorld world, PrefabModel model)
    {
        // The model is already in the house, so without "other != model" it would match itself and
        // the loop would never end. Each round draws a different id.
        do model.CalculateSnapshotId(ignoreAlreadyCalculated: true);
        while (world.GetObjectComponents<PrefabModel>().Exists(other => other != model && other.SnapshotId == model.SnapshotId));
    }

    /// <summary>
    /// InvalidCastException and NullReferenceException end here in the log. Any other exception
    /// passes on to CreateController, which destroys the controller and rethrows.
    /// </summary>
    private static void InitController(ControllerData data, SceneComponent controller, PrefabModel model)
    {
        try
        {
            data.Initializer(controller, model);
        }
        catch (InvalidCastException error)
        {
            _logger.Error($"Error while init controller. PrefabModel: {model.ObjectType}", error);
        }
        catch (NullReferenceException error)
        {
            _logger.Error($"Error while init controller. Cant find Controler for PrefabModel: {model.ObjectType}", error);
        }
    }

    private void InitStateController(ControllerData data, SceneComponent controller, PrefabModel model)
    {
        if (model is not StateModel stateModel)
        {
            _logger.Error($"Not found State Model for prefabModel: {model.ObjectType}");
            return;
        }
        // Found by the name of the kind, so all things of one kind share a descriptor. The
        // conditions are checked with the model's own name, so two doors may still end up with
        // different transitions.
        var descriptor = _stateDescriptors.Require(model.ObjectType.GetName());
        foreach (var transaction in descriptor.Transactions)
            if (IsAllowedConditions(transaction.Conditions, model.Name))
                stateModel.AddTransition(transaction.From, transaction.To, transaction.Type);
        // Transitions and default state must be in place before the controller's Init, which may
        // already read the state.
        stateModel.Init(descriptor.DefaultState);
        InitController(data, controller, model);
    }
}
