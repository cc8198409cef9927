namespace Noxel.Location;

/// <summary>Tells the engine who walks in the house and what its layers mean.</summary>
public static class HouseRules
{
    public static LevelRules Level { get; } = new()
    {
        Layers = Enum.GetValues<WorldLayers>().ToDictionary(layer => (int)layer, layer => layer.ToString().UnderscoreToCamelCase()),
        Solid = Mask(WorldLayers.DEFAULT, WorldLayers.DOOR, WorldLayers.GEOMETRY, WorldLayers.FLOOR_FURNITURE),
        // Without furniture, which hardly muffles sounds.
        Muffling = Mask(WorldLayers.DEFAULT, WorldLayers.DOOR, WorldLayers.GEOMETRY),
        Unseen = Mask(WorldLayers.INVISIBLE_OBJECTS, WorldLayers.WAYPOINT),
        // The player and the things in his hand must not cast shadows in his own flashlight.
        Shadowless = Mask(WorldLayers.PLAYER, WorldLayers.TOOL_IN_HAND),
        InHand = (int)WorldLayers.TOOL_IN_HAND,
        Walkers =
        [
            new(NavMeshService.HUMANOID_AGENT_NAME, 0.25f, 0.8f),
            new(NavMeshService.MONSTER_AGENT_NAME, 0.35f, 1.9f),
            // The path that a hint shows may lead through closed doors.
            new(NavMeshService.SUGGEST_AGENT_NAME, 0.25f, 0.8f, Unhindered: true),
        ],
        Areas = ["Jump", "Door", NavMeshService.SUGGEST_AREA_NAME],
    };

    /// <summary>Mask for rays that start at the player or near him and must not hit him.</summary>
    public static int AllButPlayer { get; } = ~Mask(WorldLayers.IGNORE_RAYCAST, WorldLayers.PLAYER);

    public static int Mask(params ReadOnlySpan<WorldLayers> layers)
    {
        var mask = 0;
        foreach (var layer in layers) mask |= 1 << (int)layer;
        return mask;
    }
}
