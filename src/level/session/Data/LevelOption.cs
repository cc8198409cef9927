using System.Xml.Serialization;

namespace Noxel.Descriptor;

/// <summary>Rules that make a level harder.</summary>
public enum LevelOption
{
    [XmlEnum("oneLife")] ONE_LIFE = 0,
    [XmlEnum("trapKills")] TRAP_KILLS = 1,
    [XmlEnum("cantStunMonster")] CANT_STUN_MONSTER = 2,
    [XmlEnum("monsterCanHearDoors")] MONSTER_CAN_HEAR_DOORS = 3,
    [XmlEnum("additionalDoorLock")] ADDITIONAL_DOOR_LOCK = 4,
    [XmlEnum("spawnMoveDetector")] SPAWN_MOVE_DETECTOR = 5,
}

public static class LevelOptionExtensions
{
    /// <summary>The option's name, as in "oneLife"; empty for a number without a name.</summary>
    public static string GetName(this LevelOption option) => Enum.GetName(option)?.UnderscoreToCamelCase().Uncapitalize() ?? "";
}
