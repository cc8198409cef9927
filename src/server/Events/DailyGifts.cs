namespace GameServer;

/// <summary>A gift a day for whoever comes back; a missed day starts the row anew.</summary>
internal sealed class DailyGifts(GameData data)
{
    private const int Hour = 3600;
    private const int Day = 24 * Hour;

    private enum Status
    {
        LastTaken,
        InProgress,
    }

    private sealed record State(int Day, Status DailyGiftStatus, long TakeTime);

    public void AddTo(CallTable calls)
    {
        calls.Add("dailyGift/get", CallKind.Write, call => Current(call.Db, call.UserId, call.Now));
        calls.Add("dailyGift/take", CallKind.Once, Take);
    }

    public void MoveTakeTime(Db db, long user, int hours, long now)
    {
        var state = Current(db, user, now);
        Save(db, user, state with { TakeTime = state.TakeTime + hours * (long)Hour });
    }

    private object? Take(Call call)
    {
        var state = Current(call.Db, call.UserId, call.Now);
        if (call.Now <= state.TakeTime + Day)
            return null;
        var index = data.DailyGifts.ToList().FindIndex(gift => gift.Day == state.Day);
        Money.Add(call.Db, call.UserId, data.DailyGifts[index].Buttons);
        return Save(call.Db, call.UserId, index + 1 < data.DailyGifts.Count
            ? new State(data.DailyGifts[index + 1].Day, Status.InProgress, call.Now)
            : new State(state.Day, Status.LastTaken, call.Now));
    }

    private State Current(Db db, long user, long now)
    {
        var state = db.Find("SELECT day, status, take_time FROM daily_gift WHERE user_id = ?1",
            row => new State(row.GetInt32(0), (Status)row.GetInt32(1), row.GetInt64(2)), user);
        var refreshed = state == null ? First(now) : state with { TakeTime = Math.Min(state.TakeTime, now) };
        var idle = now - refreshed.TakeTime;
        if (idle > 2 * Day || (idle > Day && refreshed.DailyGiftStatus == Status.LastTaken) || data.DailyGifts.All(gift => gift.Day != refreshed.Day))
            refreshed = First(now);
        return refreshed == state ? state : Save(db, user, refreshed);
    }

    /// <summary>As if the last gift was taken a day and a half ago: the first one can be had at once.</summary>
    private State First(long now) => new(data.DailyGifts[0].Day, Status.InProgress, now - 36 * Hour);

    private static State Save(Db db, long user, State state)
    {
        db.Change("INSERT OR REPLACE INTO daily_gift VALUES (?1, ?2, ?3, ?4)", user, state.Day, state.DailyGiftStatus, state.TakeTime);
        return state;
    }
}
