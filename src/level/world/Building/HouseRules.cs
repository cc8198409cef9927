namespace Noxel.Location;

/// <summary>Who walks in the house, and what its layers mean.</summary>
public static class HouseRules
{
    public static LevelRules Level { get; } = new()
    {
        Layers = new Dictionary<int, string>
        {
            [0] = "Default", [1] = "TransparentFX", [2] = "IgnoreRaycast", [4] = "Water", [5] = "UI",
            [8] = "InvisibleObjects", [9] = "Waypoint", [10] = "Door", [11] = "Player", [12] = "Geometry",
            [13] = "FloorFurniture", [14] = "MonsterObstacle", [15] = "OffMeshes", [16] = "SoundTrigger",
            [17] = "PlayerObstacles", [18] = "InvisibleGeometry", [19] = "ToolInHand",
        },
        Solid = Mask(WorldLayers.DEFAULT, WorldLayers.DOOR, WorldLayers.GEOMETRY, WorldLayers.FLOOR_FURNITURE),
        // Furniture hardly dulls anything.
        Muffling = Mask(WorldLayers.DEFAULT, WorldLayers.DOOR, WorldLayers.GEOMETRY),
        Unseen = Mask(WorldLayers.INVISIBLE_OBJECTS, WorldLayers.WAYPOINT),
        // The flashlight's own holder must not stand in its light.
        Shadowless = Mask(WorldLayers.PLAYER, WorldLayers.TOOL_IN_HAND),
        InHand = (int)WorldLayers.TOOL_IN_HAND,
        Walkers =
        [
            new(NavMeshService.HUMANOID_AGENT_NAME, 0.25f, 0.8f),
            new(NavMeshService.MONSTER_AGENT_NAME, 0.35f, 1.9f),
            // A hint leads through shut doors.
            new(NavMeshService.SUGGEST_AGENT_NAME, 0.25f, 0.8f, Unhindered: true),
        ],
        Areas = ["Jump", "Door", NavMeshService.SUGGEST_AREA_NAME],
    };

    public static int Mask(params ReadOnlySpan<WorldLayers> layers)
    {
        var mask = 0;
        foreach (var layer in layers) mask |= 1 << (int)layer;
        return mask;
    }
}
