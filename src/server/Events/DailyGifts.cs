namespace GameServer;

/// <summary>
/// A player who comes back every day gets a better gift each time; after a missed day the gifts begin again with the first.
/// A day begins at midnight where the player is.
/// </summary>
internal sealed class DailyGifts(GameData data, TimeProvider clock)
{
    private const int Hour = 3600;
    private const int Day = 24 * Hour;
    private const int LargestOffset = 14 * 60;

    private enum Status
    {
        LastTaken,
        InProgress,
    }

    private sealed record State(int Day, Status DailyGiftStatus, long TakeTime);

    public void AddTo(CallTable calls)
    {
        calls.Add("dailyGift/get", CallKind.Write, call => Current(call, new Calendar(OffsetOf(call))));
        calls.Add("dailyGift/take", CallKind.Once, Take);
    }

    public void MoveTakeTime(Call call, int hours)
    {
        var state = Current(call, new Calendar(OffsetOf(call)));
        Save(call, state with { TakeTime = state.TakeTime + hours * (long)Hour });
    }

    private object? Take(Call call)
    {
        var calendar = new Calendar(OffsetOf(call));
        var state = Current(call, calendar);
        var today = calendar.DayOf(call.Now);
        if (calendar.DayOf(state.TakeTime) == today)
            return null;
        var index = data.DailyGifts.ToList().FindIndex(gift => gift.Day == state.Day);
        Money.Add(call.Db, call.UserId, data.DailyGifts[index].Buttons);
        return Save(call, index + 1 < data.DailyGifts.Count
            ? new State(data.DailyGifts[index + 1].Day, Status.InProgress, calendar.NoonOf(today))
            : new State(state.Day, Status.LastTaken, calendar.NoonOf(today)));
    }

    private State Current(Call call, Calendar calendar)
    {
        var state = call.Db.Find("SELECT day, status, take_time FROM daily_gift WHERE user_id = ?1",
            row => new State(row.GetInt32(0), (Status)row.GetInt32(1), row.GetInt64(2)), call.UserId);
        var today = calendar.DayOf(call.Now);
        var first = new State(data.DailyGifts[0].Day, Status.InProgress, calendar.NoonOf(today - 1));
        if (state == null || data.DailyGifts.All(gift => gift.Day != state.Day))
            return Save(call, first);
        return (today - calendar.DayOf(state.TakeTime)) switch
        {
            // The last gift seems to be from the future: a clock was set back.
            < 0 => Save(call, state with { TakeTime = calendar.NoonOf(today) }),
            1 when state.DailyGiftStatus == Status.LastTaken => Save(call, first),
            > 1 => Save(call, first),
            _ => state,
        };
    }

    /// <summary>By how many minutes the player's clock is ahead of UTC. A game that doesn't send it is taken to run on the server's machine.</summary>
    private int OffsetOf(Call call) => call.Has("utcOffset")
        ? call.Int("utcOffset", -LargestOffset, LargestOffset)
        : (int)clock.LocalTimeZone.GetUtcOffset(DateTimeOffset.FromUnixTimeSeconds(call.Now)).TotalMinutes;

    private static State Save(Call call, State state)
    {
        call.Db.Change("INSERT OR REPLACE INTO daily_gift VALUES (?1, ?2, ?3, ?4)", call.UserId, state.Day, state.DailyGiftStatus, state.TakeTime);
        return state;
    }

    private readonly record struct Calendar(int OffsetMinutes)
    {
        public long DayOf(long time) => (time + OffsetMinutes * 60) / Day;

        /// <summary>The time stored for a gift of that day: noon stays on the same day when summer time begins or ends.</summary>
        public long NoonOf(long day) => day * Day + Day / 2 - OffsetMinutes * 60;
    }
}
