/*
 * Keeps a row in ad_view for each announced view and moves it from open to paid or failed. Create
 * makes the row, Fail closes it without pay, and Check decides on the reward. Check pays a view
 * once, because it answers for a paid row before it reaches the money step.
 */
namespace GameServer;

/// <summary>Rewarded adverts: the game announces each view and then asks for the reward, which it gets once, after the advert has run long enough.</summary>
internal sealed class AdvertCalls(GameData data, AdvertMode mode)
{
    private const int ViewIdLength = 200;
    private const string Open = "open";
    private const string Paid = "paid";
    private const string Failed = "failed";

    public void AddTo(CallTable calls)
    {
        calls.Add("ad/create", CallKind.Write, Create);
        calls.Add("ad/check", CallKind.Write, Check);
        calls.Add("ad/fail", CallKind.Write, Fail);
    }

    private static object? Create(Call call)
    {
        // A repeated announcement is ignored, so the view keeps its first owner and start time.
        call.Db.Change("INSERT OR IGNORE INTO ad_view VALUES (?1, ?2, ?3, ?4, ?5)",
            call.Text("viewId", ViewIdLength), call.UserId, call.Id("adId"), Open, call.Now);
        return null;
    }

    private object Check(Call call)
    {
        var id = call.Text("viewId", ViewIdLength);
        var (user, advert, state, begun) = call.Db.Find("SELECT user_id, ad_id, state, created FROM ad_view WHERE view_id = ?1",
            row => (row.GetInt64(0), row.GetString(1), row.GetString(2), row.GetInt64(3)), id);
        // The game's announcement of this view may still be on its way.
        if (user == 0)
            return new { data = false, delayTime = 1 };
        if (user != call.UserId || state == Failed || mode == AdvertMode.Unpaid)
            return new { data = false, delayTime = 0 };
        if (state == Paid)
            return new { data = true, delayTime = 0 };
        // A view begun at 1000 has 2 seconds left at 1003; from 1005 on, left is no longer
        // positive and the check goes on.
        if (begun + DevAdverts.SecondsToReward - call.Now is var left and > 0)
            return new { data = false, delayTime = left };
        if (data.PaidViews.TryGetValue(advert, out var pay))
        {
            // The cooldown runs between the starts of views: with begun 1000 and Cooldown 60, a
            // paid view of the same advert created after 940 blocks this one. The view itself is
            // still open, so it doesn't match.
            if (call.Db.Any("SELECT 1 FROM ad_view WHERE user_id = ?1 AND ad_id = ?2 AND state = ?3 AND created > ?4", user, advert, Paid, begun - pay.Cooldown))
                return new { data = false, delayTime = 0 };
            Money.Add(call.Db, user, pay.Buttons);
        }
        call.Db.Change("UPDATE ad_view SET state = ?2 WHERE view_id = ?1", id, Paid);
        return new { data = true, delayTime = 0 };
    }

    private static object? Fail(Call call)
    {
        // Only an open view can fail, so a late report can't undo a paid one.
        call.Db.Change("UPDATE ad_view SET state = ?3 WHERE view_id = ?1 AND user_id = ?2 AND state = ?4",
            call.Text("viewId", ViewIdLength), call.UserId, Failed, Open);
        return null;
    }
}
