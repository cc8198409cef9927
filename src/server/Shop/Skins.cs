/*
 * Reads and changes the skin column of the user's row. Change lets a skin through only if the shop
 * has it and the player holds it, while Get checks just that the shop still has it.
 */
namespace GameServer;

/// <summary>What the user's monster wears.</summary>
internal sealed class Skins(GameData data, Inventory inventory)
{
    /// <summary>The monster's original look.</summary>
    public const string Default = "defaultSkin";

    public void AddTo(CallTable calls)
    {
        calls.Add("monster/get", CallKind.Read, Get);
        calls.Add("monster/changeSkin", CallKind.Write, Change);
        calls.Add("monster/setDefaultSkin", CallKind.Write, call => Wear(call.Db, call.UserId, Default));
    }

    /// <summary>
    /// Checks neither shop nor inventory, so callers must do so for any skin but the default. False
    /// means that there is no such user.
    /// </summary>
    public static bool Wear(Db db, long user, string skin) => db.Change("UPDATE user SET skin = ?2 WHERE id = ?1", user, skin) > 0;

    public bool Exists(string id) => data.Shop.TryGetValue(id, out var item) && item.Type == ItemType.Skin;

    private object Get(Call call)
    {
        var worn = call.Db.Value<string>("SELECT skin FROM user WHERE id = ?1", call.UserId)!;
        // A skin that has left the shop's data is shown as the default, but the row keeps it, so
        // it reappears if the data has it again.
        return new { skin = Exists(worn) ? worn : Default };
    }

    private object Change(Call call)
    {
        var skin = call.Id("skinId");
        return Exists(skin) && inventory.Has(call.Db, call.UserId, skin) && Wear(call.Db, call.UserId, skin);
    }
}
