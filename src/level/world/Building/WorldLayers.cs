namespace Noxel.Location;

/// <summary>The layers of the house. In a mask, each layer is the bit with its number.</summary>
public enum WorldLayers
{
    DEFAULT = 0,
    TRANSPARENT_FX = 1,
    IGNORE_RAYCAST = 2,
    WATER = 4,
    UI = 5,
    INVISIBLE_OBJECTS = 8,
    WAYPOINT = 9,
    DOOR = 10,
    PLAYER = 11,
    GEOMETRY = 12,
    FLOOR_FURNITURE = 13,
    MONSTER_OBSTACLE = 14,
    OFF_MESHES = 15,
    SOUND_TRIGGER = 16,
    PLAYER_OBSTACLES = 17,
    INVISIBLE_GEOMETRY = 18,
    TOOL_IN_HAND = 19,
}
