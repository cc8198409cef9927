/*
 * Lists the kinds of quest, with their names in XML, and ties each kind to the handler that checks
 * its steps.
 */
using System.Xml.Serialization;

namespace Noxel.Quest;

public enum QuestType
{
    [XmlEnum("darkBook")] DARK_BOOK = 0,
    [XmlEnum("pump")] PUMP = 1,
    [XmlEnum("runes")] RUNES = 2,
    [XmlEnum("glove")] GLOVE = 3,
    [XmlEnum("mainDoor")] MAIN_DOOR = 4,
}

public static class QuestTypeExtensions
{
    /// <summary>
    /// Holds factories, not handlers, since each handler keeps its own quest. A type without an
    /// entry makes CreateHandler throw KeyNotFoundException.
    /// </summary>
    private static readonly Dictionary<QuestType, Func<QuestHandler>> _handlers = new()
    {
        [QuestType.MAIN_DOOR] = () => new QuestHandler(),
        [QuestType.PUMP] = () => new PumpHandler(),
        [QuestType.DARK_BOOK] = () => new DarkBookHandler(),
        [QuestType.RUNES] = () => new QuestHandler(),
        [QuestType.GLOVE] = () => new QuestHandler(),
    };

    /// <summary>The quest's name, as in "darkBook"; empty for a number without a name.</summary>
    public static string GetName(this QuestType type) => Enum.GetName(type)?.UnderscoreToCamelCase().Uncapitalize() ?? "";

    /// <summary>
    /// Takes the enum's own names in any case, such as "main_door", and throws ArgumentException
    /// for an unknown one.
    /// </summary>
    public static QuestType ValueOf(string name) => Enum.Parse<QuestType>(name, ignoreCase: true);

    internal static QuestHandler CreateHandler(this QuestType type) => _handlers[type]();
}
