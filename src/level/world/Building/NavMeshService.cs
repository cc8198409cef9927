/*
 * Puts one navigation surface per agent on the house's root and has the meshes built from them.
 * Each surface joins an agent name to a layer mask, which decides what geometry counts for that
 * agent. NoxelWorldBuilder awaits CreateNavMeshes before it creates any controllers.
 */
namespace Noxel.Location;

/// <summary>Builds the navigation meshes for player, monster and the paths of hints.</summary>
public static class NavMeshService
{
    public const string HUMANOID_AGENT_NAME = "Humanoid";
    public const string MONSTER_AGENT_NAME = "Monster";
    public const string SUGGEST_AGENT_NAME = "Suggest";
    public const string SUGGEST_AREA_NAME = "Suggest";

    /// <summary>
    /// DOOR and OFF_MESHES count for the player but not for the monster, whose mask has
    /// MONSTER_OBSTACLE instead.
    /// </summary>
    public static int CreatePlayerObjectsLayerMask { get; } = HouseRules.Mask(
        WorldLayers.DOOR, WorldLayers.GEOMETRY, WorldLayers.FLOOR_FURNITURE, WorldLayers.OFF_MESHES, WorldLayers.INVISIBLE_GEOMETRY);

    public static int CreateMonsterObjectsLayerMask { get; } = HouseRules.Mask(
        WorldLayers.GEOMETRY, WorldLayers.FLOOR_FURNITURE, WorldLayers.MONSTER_OBSTACLE, WorldLayers.INVISIBLE_GEOMETRY);

    public static int CreatSuggestObjectsLayerMask { get; } = HouseRules.Mask(WorldLayers.GEOMETRY, WorldLayers.FLOOR_FURNITURE);

    /// <summary>Adds the usual surfaces unless the house defines its own. The meshes are ready when the task ends.</summary>
    public static Task CreateNavMeshes(SceneObject level)
    {
        // A single surface on the level is enough to skip all three, so a house that brings its
        // own must cover each agent it needs.
        if (level.GetAll<NavSurface>().Count == 0)
        {
            Add(level, HUMANOID_AGENT_NAME, CreatePlayerObjectsLayerMask);
            Add(level, MONSTER_AGENT_NAME, CreateMonsterObjectsLayerMask);
            Add(level, SUGGEST_AGENT_NAME, CreatSuggestObjectsLayerMask).Area = SUGGEST_AREA_NAME;
        }
        return Nav.BuildBeside();
    }

    private static NavSurface Add(SceneObject level, string agent, int layerMask)
    {
        var surface = level.Add<NavSurface>();
        (surface.Agent, surface.LayerMask) = (agent, layerMask);
        return surface;
    }
}
