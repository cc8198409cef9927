namespace Noxel.Location;

/// <summary>The templates of things that the code itself puts into the house.</summary>
public static class WorldObjectPrefabs
{
    /// <summary>A path with its resource pack, or the id of a template in the game data.</summary>
    private static readonly Dictionary<WorldObjectType, string> _prefabs = new()
    {
        [WorldObjectType.PLAYER] = "World/Player/Prefab/pfPlayer@embeded",
        [WorldObjectType.CUPBOARD] = "World/pfCupboard@embeded",
        [WorldObjectType.DOOR] = "World/Door/pfDoor@embeded",
        [WorldObjectType.PLAYER_TRAP] = "boostTrap",
        [WorldObjectType.MONSTER_TRAP] = "monsterTrap",
        [WorldObjectType.TRAP_TOOL] = "World/Trap/pfTrapTool@embeded",
        [WorldObjectType.MONSTER] = "World/Monster/pfMonster@embeded",
        [WorldObjectType.AMMO_BOX] = "World/AmmoBox/pfAmmoBox@embeded",
        [WorldObjectType.LATCH] = "World/Latch/pfLatch@embeded",
        [WorldObjectType.FLASHLIGHT] = "World/FlashLight/pfFlashLight@embeded",
        [WorldObjectType.TOOL_DOOR_LOCK] = "toolDoorLock",
        [WorldObjectType.DOOR_LOCK] = "doorLock",
        [WorldObjectType.RAT] = "World/Rat/pfRat@embeded",
        [WorldObjectType.RAT_DISH] = "World/Rat/pfRatDish@embeded",
        [WorldObjectType.MARKER_DAY] = "World/Calendar/Prefab/pfMarkerDay@embeded",
        [WorldObjectType.MARKER_FINAL_DAY] = "World/Calendar/Prefab/pfMarkerFinalDay@embeded",
    };

    public static string GetPrefab(this WorldObjectType type) => _prefabs[type];
}
