/*
 * Sorts shop items into three kinds, which descriptors name in XML, and maps a kind to the panel
 * class that shows it.
 */
using System.Xml.Serialization;

namespace Noxel.Inventory;

public enum InventoryType
{
    [XmlEnum("skin")] SKIN = 0,
    [XmlEnum("decor")] DECOR = 1,
    [XmlEnum("boost")] BOOST = 2,
}

public static class InventoryTypeExtensions
{
    /// <summary>
    /// ShopItemPanel builds the key of its purchase notice from this, so renaming a member changes
    /// that key.
    /// </summary>
    public static string GetName(this InventoryType type) => type.ToString().UnderscoreToCamelCase().Uncapitalize();

    public static InventoryType ValueOf(string name) => Enum.Parse<InventoryType>(name, ignoreCase: true);

    /// <summary>The panel that sells such an item.</summary>
    public static Type GetShopPanel(this InventoryType type) => type switch
    {
        InventoryType.SKIN => typeof(SkinShopItemPanel),
        InventoryType.DECOR => typeof(DecorShopItemPanel),
        InventoryType.BOOST => typeof(BoostShopItemPanel),
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
    };
}
