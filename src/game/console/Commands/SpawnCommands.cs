namespace Noxel.Console;

/// <summary>Commands that put new things into the house.</summary>
public static partial class ConsoleCommandFactory
{
    private const float TrapReach = 3;

    [ConsoleMethod("tool", "Put a tool in front of you")]
    public static void SpawnTool([OneOf<ToolType>] string toolType) => InHouse(world =>
    {
        if (Parse(toolType, ToolTypeExtensions.ValueOf) is not { } type) return;
        Spawn(world, model => model is ToolModel tool && tool.ToolType == type, world.Player!.Position.Coords, Vector3.Zero,
            model => $"{((ToolModel)model).ToolId} lies in front of you");
    });

    [ConsoleMethod("trap", "Put a trap where you look")]
    public static void SpawnTrap() => IfAllowed(() =>
    {
        if (Camera.Current is not { } camera || Find<NoxelWorld>() is not { Player: not null } world)
        {
            _logger.Info("World doesn't exist");
            return;
        }
        var hits = new RayHit[1];
        var ray = camera.ScreenRay(new Vector2(Display.Width, Display.Height) / 2);
        SpawnObjects(world, WorldObjectType.MONSTER_TRAP, Physics.Ray(ray.From, ray.Direction, TrapReach, hits) > 0 ? hits[0].Point : null);
    });

    [ConsoleMethod("weapon", "Put loaded weapons in front of you")]
    public static void SpawnWeapon() => InHouse(world =>
    {
        foreach (var weapon in SpawnObjects(world, WorldObjectType.WEAPON)) weapon.Get<WeaponController>()?.Reload();
    });

    [ConsoleMethod("obj", "Put a thing in front of you")]
    public static void SpawnObject([OneOf<WorldObjectType>] string objectType) => IfAllowed(() =>
    {
        if (Parse(objectType, name => Enum.Parse<WorldObjectType>(name, ignoreCase: true)) is { } type) InHouse(world => SpawnObjects(world, type));
    });

    /// <summary>Places the things in a row that leads away from the player.</summary>
    /// <param name="first">The place of the first one. Null for right in front of the player.</param>
    private static List<SceneObject> SpawnObjects(NoxelWorld world, WorldObjectType type, Vector3? first = null)
    {
        var step = world.Player!.MainCamera.Transform.Forward with { Y = 0 };
        return Spawn(world, model => model.ObjectType == type, first ?? world.Player.Position.Coords + step, step,
            model => $"{model.Object.Name} stands in front of you");
    }

    /// <summary>Makes one thing of each wanted template.</summary>
    private static List<SceneObject> Spawn(NoxelWorld world, Predicate<PrefabModel> wanted, Vector3 place, Vector3 step, Func<PrefabModel, string> report)
    {
        var made = new List<SceneObject>();
        foreach (var template in Assets.Templates)
        {
            if (template.Master.Get<PrefabModel>() is not { } model || !wanted(model)) continue;
            var prefab = FindPrefab(template);
            var thing = AppContext.Resolve<LocationObjectCreateService>().InitObject(template, LocationObject.LocationObjectBuilder.Create()
                .SetPrefabId(prefab?.Id ?? "")
                .SetContainer(world.InteractGameObjectsContainer)
                .SetPosition(new Position(place.X, place.Y, place.Z))
                .SetWorldPosition(true)
                .SetRunChild(true)
                .Build());
            // A saved game makes its things again by their prefab's id. This thing has none, so keep it out of saved games.
            if (prefab == null) thing.AllInChildren<PrefabModel>(inactive: true).ForEach(part => part.Transient = true);
            made.Add(thing);
            _logger.Info(report(model));
            place += step;
        }
        return made;
    }

    /// <summary>Null for things that exist only as parts of the house.</summary>
    private static ObjectPrefabDescriptor? FindPrefab(Template template) => AppContext.Resolve<DescriptorCollection<ObjectPrefabDescriptor>>()
        .FirstOrDefault(prefab => template.Path.EndsWith("/" + prefab.Path, StringComparison.Ordinal));
}
