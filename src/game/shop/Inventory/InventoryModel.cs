namespace Noxel.Inventory;

/// <summary>What the player owns, in the server's order. Free items need not be in it.</summary>
public sealed class InventoryModel
{
    public List<InventoryItem> Items { get; init; } = [];

    public InventoryItem? GetItem(string itemId) => Items.Find(item => item.ItemId == itemId);

    public bool HasItem(string itemId) => GetItem(itemId) != null;
}

public sealed class InventoryItem
{
    public string ItemId { get; init; } = "";
    public InventoryType Type { get; init; }
    public int Count { get; set; }
}
