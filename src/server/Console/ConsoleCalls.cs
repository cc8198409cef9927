/*
 * Runs one console command for each call of consoleCommand/execute. Execute first reads the
 * caller's role from the database, then picks the command by name and hands the work to the class
 * that owns the data. A false result stands for a missing right, an unknown command or a change
 * that was not made.
 */
namespace GameServer;

/// <summary>Commands of the developer console, for users of the admin role.</summary>
internal sealed class ConsoleCalls(GameData data, Skins skins, SeasonCalls season, SeasonCalendar calendar, DailyGifts gifts, ServerLog log)
{
    public const int AdminRole = 10;

    public void AddTo(CallTable calls) => calls.Add("consoleCommand/execute", CallKind.Write, call => Execute(call));

    private bool Execute(Call call)
    {
        if (call.Db.Value<long>("SELECT role FROM user WHERE id = ?1", call.UserId) < AdminRole)
        {
            log.Note($"consoleCommand/execute: user {call.UserId} has no right to it");
            return false;
        }
        return call.Id("command") switch
        {
            "changeSkin" => ChangeSkin(call),
            "setButtons" => SetButtons(call),
            "addVip" => Vip.Extend(call.Db, call.Int("userId"), data.VipSeconds, call.Now),
            "removeVip" => Vip.Remove(call.Db, call.Int("userId")),
            "addProgress" => season.Set(call.Db, call.UserId, call.Int("progress"), call.Int("level"), call.Now),
            "giveAward" => season.GiveGift(call.Db, call.UserId, call.Int("level"), call.Now),
            "christmasFinish" => calendar.Finish(call.Db, call.Now),
            "hoursDaily" => MoveGift(call),
            _ => false,
        };
    }

    private bool ChangeSkin(Call call)
    {
        var skin = call.Id("skinId");
        if (!skins.Exists(skin))
            return false;
        // Only a skin that isn't free needs an inventory entry before it is put on.
        if (!data.IsFree(skin))
            Inventory.Add(call.Db, call.UserId, skin, ItemType.Skin);
        return Skins.Wear(call.Db, call.UserId, skin);
    }

    private static bool SetButtons(Call call)
    {
        var buttons = call.Int("buttonsValue");
        // The range is tested first, so a bad amount never reaches the database. An unknown user
        // changes no row and gives false.
        return buttons is >= 0 and <= Money.Most && call.Db.Change("UPDATE user SET buttons = ?2 WHERE id = ?1", call.Int("userId"), buttons) > 0;
    }

    private bool MoveGift(Call call)
    {
        gifts.MoveTakeTime(call, call.Int("hours", -24 * 365, 24 * 365));
        return true;
    }
}
