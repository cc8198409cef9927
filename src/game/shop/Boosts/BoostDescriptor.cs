/*
 * Reads a boost from XML and gives typed access to its free-form parameters. The handler attribute
 * picks the slot type, which GetHandler maps to the class of the slot. The typed properties look
 * up and parse their parameter at each read, so a missing or malformed one shows only when it is
 * asked for, not at loading. A boost therefore needs only the parameters that its users read.
 */
using System.Globalization;
using System.Xml.Serialization;

namespace Noxel.Descriptor;

/// <summary>What using a boost does.</summary>
[XmlRoot("boost")]
public sealed class BoostDescriptor
{
    private const string BoostIconPath = "UI/Shop/Texture/Bonuses/txIconBonus:boostId:@embeded";

    /// <summary>The boost's id, which is also that of the item in the shop.</summary>
    [XmlAttribute("id")] public string BoostId { get; set; } = "";
    /// <summary>
    /// Without the attribute this stays TOOL, the member with the value 0.
    /// </summary>
    [XmlAttribute("handler")] public BoostSlotType SlotType { get; set; }
    [XmlElement("param")] public List<ParameterDescriptor> Parameters { get; set; } = [];

    /// <summary>
    /// The id "Speed" gives "UI/Shop/Texture/Bonuses/txIconBonusSpeed@embeded".
    /// </summary>
    public string IconId => BoostIconPath.Replace(":boostId:", BoostId);

    public string ToolPrefabId => RequireValue("tool");
    /// <summary>
    /// Case does not matter, but a name outside the enumeration throws.
    /// </summary>
    public ModifierType ModifierType => Enum.Parse<ModifierType>(RequireValue("type"), ignoreCase: true);
    public ModifierTarget ModifierTarget => Enum.Parse<ModifierTarget>(RequireValue("target"), ignoreCase: true);
    public string ModificatorSource => RequireValue("source");
    /// <summary>
    /// Parsed the same under any system language: "1.5" is one and a half.
    /// </summary>
    public float ModificatorValue => float.Parse(RequireValue("value"), CultureInfo.InvariantCulture);

    /// <summary>How many seconds the boost works.</summary>
    public float ModificatorDuration => float.Parse(RequireValue("duration"), CultureInfo.InvariantCulture);

    /// <summary>
    /// Takes the first parameter whose name matches exactly, case included. A missing parameter and
    /// one with a null value both throw.
    /// </summary>
    public string RequireValue(string name) => Parameters.Find(parameter => parameter.ParameterName == name)?.ParameterValue
        ?? throw new ArgumentException($"there is no parameter with name = {name} in boostDescriptor");
}

public enum BoostSlotType
{
    /// <summary>
    /// The XML names are what the handler attribute has to contain. A new member also needs a case
    /// in GetHandler, which throws for values it doesn't know.
    /// </summary>
    [XmlEnum("tool")] TOOL = 0,
    [XmlEnum("modification")] MODIFICATION = 1,
    [XmlEnum("shop")] SHOP = 2,
}

public static class BoostExtensions
{
    /// <summary>The class of the pocket that shows such a boost in a level.</summary>
    public static Type GetHandler(this BoostSlotType type) => type switch
    {
        BoostSlotType.TOOL => typeof(ToolBoostSlot),
        BoostSlotType.MODIFICATION => typeof(ModificationBoostSlot),
        BoostSlotType.SHOP => typeof(ShopBoostSlot),
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
    };
}
