/*
 * Names the kinds of conditions and gives each kind up to two names. The XmlEnum name is the one
 * written in the data, while GetId derives another from the member's own name. That id is the key
 * under which checkers are registered and resolved, and it also ends the text keys for locked
 * levels.
 */
using System.Xml.Serialization;

namespace Noxel.Condition.Descriptor;

/// <summary>What a condition of the game's data asks for.</summary>
public enum ConditionType
{
    NONE = 0,
    [XmlEnum("levelOption")] LEVEL_OPTION = 1,
    [XmlEnum("levelDifficulty")] LEVEL_DIFFICULTY = 2,
    [XmlEnum("tutorial")] TUTORIAL = 3,
    /// <summary>
    /// The two names differ here: the data says "questComplete", but the id is "Quest".
    /// </summary>
    [XmlEnum("questComplete")] QUEST = 4,
    [XmlEnum("escapeDoor")] ESCAPE_DOOR = 5,
    [XmlEnum("christmas")] CHRISTMAS_CHALLENGE = 6,
    [XmlEnum("notChristmas")] NOT_CHRISTMAS_CHALLENGE = 7,
    [XmlEnum("decor")] DECOR = 8,
    [XmlEnum("excludedDecor")] EXCLUDED_DECOR = 9,
    [XmlEnum("monsterSkin")] MONSTER_SKIN = 10,
    [XmlEnum("christmasChallengeNotComplete")] CHRISTMAS_CHALLENGE_NOT_COMPLETE = 11,
    [XmlEnum("inventory")] INVENTORY = 12,
    [XmlEnum("notProduction")] NOT_PRODUCTION = 13,
    [XmlEnum("levelCompleted")] LEVEL_COMPLETED = 14,
    [XmlEnum("feature")] FEATURE = 15,
    [XmlEnum("includedDecor")] INCLUDED_DECOR = 16,
    [XmlEnum("platform")] PLATFORM = 17,
}

public static class ConditionTypeExtensions
{
    /// <summary>The value's id, as in "LevelCompleted"; empty for a number without a name.</summary>
    public static string GetId(this ConditionType type) => Enum.GetName(type)?.UnderscoreToCamelCase() ?? "";
}
