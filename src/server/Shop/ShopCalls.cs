/*
 * Registers the calls that list, use up and buy items, paid for with the player's buttons. Each
 * kind of item has its own path, but all lead to Buy, which refuses an id of another type, so a
 * boost can't be bought as a skin. A purchase runs its checks first, then takes the price, then
 * hands over the goods.
 */
namespace GameServer;

/// <summary>Buying for buttons. Price and item change hands in one transaction.</summary>
internal sealed class ShopCalls(GameData data, Inventory inventory)
{
    public void AddTo(CallTable calls)
    {
        calls.Add("inventory/get", CallKind.Read, call => new
        {
            items = call.Db.List("SELECT item_id, type, count FROM item WHERE user_id = ?1 ORDER BY type, item_id",
                row => new { itemId = row.GetString(0), type = row.GetInt32(1), count = row.GetInt32(2) }, call.UserId),
        });
        calls.Add("inventory/use", CallKind.Once, call => Inventory.Use(call.Db, call.UserId, call.Id("itemId")));
        calls.Add("shop/buySkin", CallKind.Once, call => Buy(call, ItemType.Skin));
        calls.Add("shop/buyDecor", CallKind.Once, call => Buy(call, ItemType.Decor));
        calls.Add("shop/buyBoost", CallKind.Once, call => Buy(call, ItemType.Boost));
        calls.Add("shop/buyLife", CallKind.Once, BuyLife);
    }

    private object BuyLife(Call call)
    {
        // The id is compared first, so a wrong one costs nothing.
        if (call.Id("lifeId") != data.BonusLife.Id || !Money.Take(call.Db, call.UserId, data.BonusLife.Price))
            return false;
        SavedGames.SaveAlong(call);
        return true;
    }

    private object Buy(Call call, ItemType type)
    {
        var id = call.Id("itemId");
        if (!data.Shop.TryGetValue(id, out var item) || item.Type != type)
            return false;
        // Boosts can pile up, so only other types are refused when held. Free items count as held
        // by everybody and are refused here too.
        if (type != ItemType.Boost && inventory.Has(call.Db, call.UserId, id))
            return false;
        // This comes after all checks, because returning false does not by itself undo a change: a
        // refusal after this line would leave the price taken.
        if (!Money.Take(call.Db, call.UserId, item.Price))
            return false;
        Inventory.Add(call.Db, call.UserId, id, type);
        return true;
    }
}
