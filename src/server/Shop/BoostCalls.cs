namespace GameServer;

/// <summary>The boosts that the player takes into the next level.</summary>
internal sealed class BoostCalls(GameData data, Inventory inventory)
{
    private const int Slots = 3;

    public void AddTo(CallTable calls)
    {
        calls.Add("boosts/get", CallKind.Write, call => Applied(call).Select(boostId => new { boostId }));
        calls.Add("boosts/addBoost", CallKind.Once, Add);
        calls.Add("boosts/removeBoost", CallKind.Once, call => Remove(call, call.Id("boostId")));
    }

    /// <summary>The game uses up a boost with two calls. If only "inventory/use" arrived, a spent boost is left in the slots: remove it.</summary>
    private List<string> Applied(Call call)
    {
        var applied = call.Db.List("SELECT id FROM boost WHERE user_id = ?1 ORDER BY position", row => row.GetString(0), call.UserId);
        foreach (var spent in applied.Where(id => !inventory.Has(call.Db, call.UserId, id)).ToList())
        {
            Remove(call, spent);
            applied.Remove(spent);
        }
        return applied;
    }

    private object Add(Call call)
    {
        var id = call.Id("boostId");
        var applied = Applied(call);
        if (applied.Count >= Slots || applied.Contains(id))
            return false;
        if (!data.Shop.TryGetValue(id, out var item) || item.Type != ItemType.Boost || !inventory.Has(call.Db, call.UserId, id))
            return false;
        call.Db.Change("INSERT INTO boost SELECT ?1, ?2, COALESCE(MAX(position), 0) + 1 FROM boost WHERE user_id = ?1", call.UserId, id);
        return true;
    }

    private static bool Remove(Call call, string id) => call.Db.Change("DELETE FROM boost WHERE user_id = ?1 AND id = ?2", call.UserId, id) > 0;
}
