/*
 * Builds the navigation meshes of a level. Surfaces that the level already has are built as they
 * are; otherwise one is added for each of the three agents, with a layer mask that says which
 * objects count for it.
 */
using Engine;

namespace Noxel.Location;

/// <summary>The meshes that player, monster and hints walk on.</summary>
public static class NavMeshService
{
    public const string HUMANOID_AGENT_NAME = "Humanoid";
    public const string MONSTER_AGENT_NAME = "Monster";
    public const string SUGGEST_AGENT_NAME = "Suggest";
    public const string SUGGEST_AREA_NAME = "Suggest";

    /// <summary>
    /// Takes in DOOR and OFF_MESHES, which the monster's mask leaves out; that one has
    /// MONSTER_OBSTACLE instead.
    /// </summary>
    public static int CreatePlayerObjectsLayerMask { get; } = Mask(
        WorldLayers.DOOR, WorldLayers.GEOMETRY, WorldLayers.FLOOR_FURNITURE, WorldLayers.OFF_MESHES, WorldLayers.INVISIBLE_GEOMETRY);

    public static int CreateMonsterObjectsLayerMask { get; } = Mask(
        WorldLayers.GEOMETRY, WorldLayers.FLOOR_FURNITURE, WorldLayers.MONSTER_OBSTACLE, WorldLayers.INVISIBLE_GEOMETRY);

    public static int CreatSuggestObjectsLayerMask { get; } = Mask(WorldLayers.GEOMETRY, WorldLayers.FLOOR_FURNITURE);

    /// <summary>A house may bring its surfaces itself.</summary>
    public static void CreateNavMeshes(SceneObject level)
    {
        // A single surface in the level is enough to keep the three standard ones from being
        // added.
        if (level.GetAll<NavSurface>() is not { Count: > 0 } surfaces)
        {
            surfaces =
            [
                Add(level, HUMANOID_AGENT_NAME, CreatePlayerObjectsLayerMask),
                Add(level, MONSTER_AGENT_NAME, CreateMonsterObjectsLayerMask),
                Add(level, SUGGEST_AGENT_NAME, CreatSuggestObjectsLayerMask),
            ];
            // Index 2 is the Suggest surface, so the order of the list above matters.
            surfaces[2].Area = SUGGEST_AREA_NAME;
        }
        foreach (var surface in surfaces) surface.Build();
    }

    /// <summary>
    /// Sets one bit for each layer: layers 3 and 5 give 8 | 32 = 40. The shift binds tighter than
    /// the OR, and a layer named twice changes nothing.
    /// </summary>
    private static int Mask(params WorldLayers[] layers) => layers.Aggregate(0, (mask, layer) => mask | 1 << (int)layer);

    private static NavSurface Add(SceneObject level, string agent, int layerMask)
    {
        var surface = level.Add<NavSurface>();
        (surface.Agent, surface.LayerMask) = (agent, layerMask);
        return surface;
    }
}
