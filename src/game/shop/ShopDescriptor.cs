using System.Xml.Serialization;

namespace Noxel.Descriptor;

/// <summary>What the shop offers for buttons.</summary>
[XmlRoot("shop")]
public sealed class ShopDescriptor
{
    [XmlElement("shopCategory")] public List<ShopCategoryDescriptor> ShopCategoryDescriptors { get; set; } = [];

    public List<ShopItemDescriptor> GetShopItems => [.. ShopCategoryDescriptors.SelectMany(category => category.ShopItemDescriptors)];

    public ShopItemDescriptor? GetShopItem(string itemId) => GetShopItems.Find(item => item.Id == itemId);

    public ShopItemDescriptor RequireShopItem(string itemId) =>
        GetShopItem(itemId) ?? throw new NullReferenceException($"ShopItemDescriptor with id= {itemId} of collection not found");

    public ShopCategoryDescriptor? GetShopCategoryDescriptor(string name) => ShopCategoryDescriptors.Find(category => category.Name == name);

    public List<ShopItemDescriptor> GetShopItemsByShopCategory(string name) => GetShopCategoryDescriptor(name)?.ShopItemDescriptors ?? [];
}

public sealed class ShopCategoryDescriptor
{
    [XmlAttribute("name")] public string Name { get; set; } = "";
    [XmlElement("shopItem")] public List<ShopItemDescriptor> ShopItemDescriptors { get; set; } = [];
}

public sealed class ShopItemDescriptor
{
    /// <summary>Skins, decor and boosts know the item by this id, too.</summary>
    [XmlAttribute("id")] public string Id { get; set; } = "";
    [XmlAttribute("type")] public InventoryType Type { get; set; }

    /// <summary>In buttons.</summary>
    [XmlAttribute("price")] public int Price { get; set; }
    [XmlAttribute("icon")] public string Icon { get; set; } = "";

    /// <summary>The key of a translation, as are all texts of an item.</summary>
    [XmlAttribute("name")] public string Name { get; set; } = "";
    [XmlAttribute("description")] public string Description { get; set; } = "";

    /// <summary>Shown while the item is locked.</summary>
    [XmlAttribute("descriptionLock")] public string DescriptionLock { get; set; } = "";

    /// <summary>Whether the description is shown only after a click on a button.</summary>
    [XmlAttribute("detailedDescription")] public bool DetailedDescription { get; set; }
    [XmlElement("visibility")] public VisibilityDescriptor? Visibility { get; set; }
    [XmlElement("availability")] public AvailabilityDescriptor? Availability { get; set; }

    public bool IsFree => Price == 0;
}

/// <summary>When an item is shown to those who don't own it.</summary>
public sealed class VisibilityDescriptor
{
    [XmlElement("condition")] public List<ConditionDescriptor> Conditions { get; set; } = [];
}

/// <summary>When an item can be bought.</summary>
public sealed class AvailabilityDescriptor
{
    [XmlElement("condition")] public List<ConditionDescriptor> Conditions { get; set; } = [];
}
