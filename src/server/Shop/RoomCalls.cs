/*
 * Registers the calls that list, put up and take down a player's decor, which is kept as rows of
 * the decor table. Add checks that the id has a place and that the player holds it, then clears
 * that place through Applied and Remove before it inserts the new row.
 */
namespace GameServer;

/// <summary>The decor that dresses the house: one for each place.</summary>
internal sealed class RoomCalls(GameData data, Inventory inventory)
{
    public void AddTo(CallTable calls)
    {
        calls.Add("room/get", CallKind.Read, call => new { decors = Applied(call) });
        calls.Add("room/addDecor", CallKind.Write, Add);
        calls.Add("room/removeDecor", CallKind.Write, call =>
        {
            Remove(call, call.Id("decorId"));
            return true;
        });
    }

    private static List<string> Applied(Call call) =>
        call.Db.List("SELECT id FROM decor WHERE user_id = ?1 ORDER BY position", row => row.GetString(0), call.UserId);

    private object Add(Call call)
    {
        var id = call.Id("decorId");
        if (!data.DecorPlaces.TryGetValue(id, out var place) || !inventory.Has(call.Db, call.UserId, id))
            return false;
        // Applied returns a finished list, so rows can be deleted while the loop runs. A decor
        // that is already up matches its own place and is deleted too, so the insert can't violate
        // the key of user and id.
        foreach (var other in Applied(call).Where(other => data.DecorPlaces.GetValueOrDefault(other) == place))
            Remove(call, other);
        // The new decor goes to the end: after positions 1 and 3 it gets 4, and in an empty house
        // 1.
        call.Db.Change("INSERT INTO decor SELECT ?1, ?2, COALESCE(MAX(position), 0) + 1 FROM decor WHERE user_id = ?1", call.UserId, id);
        return true;
    }

    private static void Remove(Call call, string id) => call.Db.Change("DELETE FROM decor WHERE user_id = ?1 AND id = ?2", call.UserId, id);
}
