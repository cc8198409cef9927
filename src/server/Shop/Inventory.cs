namespace GameServer;

/// <summary>The shop items that a user holds.</summary>
internal sealed class Inventory(GameData data)
{
    /// <summary>Free items belong to everybody.</summary>
    public bool Has(Db db, long user, string item) =>
        data.IsFree(item) || db.Any("SELECT 1 FROM item WHERE user_id = ?1 AND item_id = ?2", user, item);

    /// <summary>A player can have several of the same boost, but only one of each other item.</summary>
    public static void Add(Db db, long user, string item, ItemType type) => db.Change(
        "INSERT INTO item VALUES (?1, ?2, ?3, 1) ON CONFLICT DO UPDATE SET count = count + (type = ?4)", user, item, type, ItemType.Boost);

    public static bool Use(Db db, long user, string item)
    {
        if (db.Change("DELETE FROM item WHERE user_id = ?1 AND item_id = ?2 AND type = ?3 AND count = 1", user, item, ItemType.Boost) > 0)
            return true;
        return db.Change("UPDATE item SET count = count - 1 WHERE user_id = ?1 AND item_id = ?2 AND type = ?3", user, item, ItemType.Boost) > 0;
    }
}
