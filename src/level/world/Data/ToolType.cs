using System.Xml.Serialization;

namespace Noxel.Location.Model;

/// <summary>What the player can carry. The numbers are part of saved games.</summary>
public enum ToolType
{
    NONE = 0,
    KEY = 1,
    LIGHT_BALL = 2,
    FLASHLIGHT = 3,
    SLINGSHOT_INGREDIENT = 4,
    WEAPON = 5,
    PADLOCK_KEY = 6,
    HAMMER = 7,
    NAIL_PULLER = 8,
    [XmlEnum("handSaw")] HANDSAW = 9,
    PLIERS = 10,
    HANDLE = 11,
    PIN_CODE = 12,
    GLOVE = 13,
    PIPE = 14,
    LIGHTER = 15,
    VALVE = 16,
    FIREIRON = 17,
    SKULL = 18,
    ELECTRICAL_TAPE = 19,
    BELT = 20,
    FUSE = 21,
    TEDDY = 22,
    RABBIT = 23,
    MONKEY = 24,
    FLASK = 25,
    SCREWDRIVER = 26,
    [XmlEnum("pageBook")] PAGEBOOK = 27,
    [XmlEnum("doorLock")] DOORLOCK = 28,
    TRAP_INGREDIENT = 29,
    TRAP_TOOL = 30,
    RAT_FOOD = 31,
    RAT_DISH = 32,
    COIN = 33,
    MONSTER_STUN_GUN_INGREDIENT = 34,
    BOARD = 35,
    DARK_BOOK = 36,
    CHRISTMAS_BALL = 37,
    PLAYER_TRAP_TOOL = 38,
}

public static class ToolTypeExtensions
{
    /// <summary>The type's name, as in "padlock_key". Empty for a number without a name.</summary>
    public static string GetTypeName(this ToolType type) => type.GetName();

    public static ToolType ValueOf(string name) => Enum.Parse<ToolType>(name, ignoreCase: true);
}
