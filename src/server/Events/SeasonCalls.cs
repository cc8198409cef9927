/*
 * Keeps each player's progress, level and tree stage in the season table, one row per player and
 * season, and the gifts already given in season_gift. A call first finds the season through
 * SeasonCalendar, then loads the state, changes it and answers with what the database now holds.
 * Gifts requested by players, handed over later or given by testers all pass through Give, which
 * lets each be given once. Increasing progress and taking gifts need a running season, while
 * results are shown only after its end.
 */
namespace GameServer;

/// <summary>The season's challenge: balls hung on the tree bring progress, progress brings levels, and each level holds a gift.</summary>
internal sealed class SeasonCalls(GameData data, SeasonCalendar calendar)
{
    private sealed record State(int Level, int Progress, int ChristmasTreeLevel);

    public void AddTo(CallTable calls)
    {
        calls.Add("christmas/get", CallKind.Read, call => Answer(call.Db, call.UserId, Running(call.Db, call.Now)));
        calls.Add("christmas/increaseProgress", CallKind.Once, Increase);
        calls.Add("christmas/takeGift", CallKind.Once, TakeGift);
        calls.Add("christmas/result", CallKind.Read, Result);
        calls.Add("christmas/resultWatched", CallKind.Write, MarkWatched);
    }

    /// <summary>Gives a player the gifts of past seasons that he earned but never opened.</summary>
    public void HandOver(Db db, long user, long now)
    {
        // Without a running season -1 stands in, which is no season's start, so the query then
        // returns all of the player's seasons.
        var running = calendar.Latest(db, now) is { } latest && latest.IsRunning(now) ? latest.Start : -1;
        var over = db.List("SELECT season_start, level FROM season WHERE user_id = ?1 AND season_start <> ?2", row => (Start: row.GetInt64(0), Level: row.GetInt32(1)), user, running);
        foreach (var (start, reached) in over)
        {
            // Gifts already taken are skipped inside Give, so running this again pays nothing
            // twice.
            foreach (var level in data.SeasonLevels.Where(level => level.Id <= reached))
                Give(db, user, start, level.Id);
        }
    }

    /// <summary>Sets a player's progress and level, for testers.</summary>
    public bool Set(Db db, long user, int progress, int level, long now)
    {
        if (calendar.Latest(db, now) is not { } season || !season.IsRunning(now))
            return false;
        // The level must exist, but it need not fit the progress; the next Increase works the
        // level out from progress alone.
        if (progress < 0 || data.SeasonLevels.All(l => l.Id != level))
            return false;
        Save(db, user, season, new State(level, progress, Tree(level)));
        return true;
    }

    /// <summary>Gives the gift of a level even when it was not reached, for testers.</summary>
    public bool GiveGift(Db db, long user, int level, long now)
    {
        if (calendar.Latest(db, now) is not { } season || !season.IsRunning(now) || data.SeasonLevels.FirstOrDefault(l => l.Id == level) is not { } reached)
            return false;
        var state = Load(db, user, season);
        // Progress is raised to what the level needs, or the next Increase would drop the player
        // back. With 25 points and a level that needs 40 it becomes 40; a player with 50 keeps
        // them. Whoever has already reached the level is left unchanged.
        if (state.Level < level)
            Save(db, user, season, new State(level, Math.Max(state.Progress, reached.Progress), Tree(level)));
        return Give(db, user, season.Start, level);
    }

    private object Increase(Call call)
    {
        var more = call.Int("progress", 1, 100);
        var season = Running(call.Db, call.Now);
        // The cap bounds the stored total however often the call comes.
        var progress = Math.Min(Load(call.Db, call.UserId, season).Progress + more, Money.Most);
        // Relies on levels in ascending order. With thresholds 0, 10 and 30 a progress of 20 gives
        // the second level, and one call may climb several levels.
        var level = data.SeasonLevels.Last(l => l.Progress <= progress).Id;
        Save(call.Db, call.UserId, season, new State(level, progress, Tree(level)));
        SavedGames.SaveAlong(call);
        return Answer(call.Db, call.UserId, season);
    }

    /// <summary>
    /// The level is checked against the stored state before Give runs, since Give itself doesn't
    /// ask whether the level was reached.
    /// </summary>
    private object TakeGift(Call call)
    {
        var level = call.Int("level");
        var season = Running(call.Db, call.Now);
        // An error, not "false": the game would show the gift to the player after any other answer.
        if (level > Load(call.Db, call.UserId, season).Level || !Give(call.Db, call.UserId, season.Start, level))
            throw new Refusal(ErrorCode.AgainstTheRules, "this gift can't be taken");
        return Answer(call.Db, call.UserId, season);
    }

    /// <summary>
    /// Gives the first award of a level and says whether anything was given. False means that the
    /// level is unknown, that it only decorates the tree, or that the gift was given before.
    /// Callers must check that the player has earned it.
    /// </summary>
    private bool Give(Db db, long user, long seasonStart, int level)
    {
        var award = data.SeasonLevels.FirstOrDefault(l => l.Id == level)?.Awards[0];
        if (award is null or { Type: AwardType.ChristmasTreeLevel })
            return false;
        // The row is the record that the gift was given, and it is written before anything is
        // paid. If it already exists the insert is ignored, no row changes and the method ends
        // here.
        if (db.Change("INSERT OR IGNORE INTO season_gift VALUES (?1, ?2, ?3, ?4, ?5)", user, seasonStart, level, award.Id, award.Type) == 0)
            return false;
        // Money goes to the balance; anything else must be an item of the shop, as its type is
        // looked up there and an unknown id throws.
        if (award.Type == AwardType.Money)
            Money.Add(db, user, award.Amount);
        else
            Inventory.Add(db, user, award.Value, data.Shop[award.Value].Type);
        return true;
    }

    /// <summary>
    /// Null while a season runs, when seasons are off, and for a player who made no progress or has
    /// already seen the result.
    /// </summary>
    private object? Result(Call call)
    {
        if (calendar.Latest(call.Db, call.Now) is not { } season || season.IsRunning(call.Now))
            return null;
        return call.Db.Find("SELECT progress, level FROM season WHERE user_id = ?1 AND season_start = ?2 AND watched = 0 AND progress > 0",
            row => new { progress = row.GetInt32(0), level = row.GetInt32(1) }, call.UserId, season.Start);
    }

    /// <summary>
    /// Does nothing while the season runs, so a result can't be marked as seen before it exists.
    /// </summary>
    private object? MarkWatched(Call call)
    {
        if (calendar.Latest(call.Db, call.Now) is { } season && !season.IsRunning(call.Now))
            call.Db.Change("UPDATE season SET watched = 1 WHERE user_id = ?1 AND season_start = ?2", call.UserId, season.Start);
        return null;
    }

    /// <summary>
    /// Guards the calls that need a running season: they get the season or end with a refusal.
    /// </summary>
    private Season Running(Db db, long now) => calendar.Latest(db, now) is { } season && season.IsRunning(now)
        ? season
        : throw new Refusal(ErrorCode.AgainstTheRules, "there is no season now");

    /// <summary>How richly the tree is decorated at a level: the highest stage that this level or an earlier one gives.</summary>
    private int Tree(int level) => data.SeasonLevels.Where(l => l.Id <= level).SelectMany(l => l.Awards)
        .Where(a => a.Type == AwardType.ChristmasTreeLevel).Max(a => a.Amount);

    /// <summary>
    /// A player without a row counts as being at the first level with no progress; nothing is saved
    /// for that.
    /// </summary>
    private State Load(Db db, long user, Season season) =>
        db.Find("SELECT level, progress, tree FROM season WHERE user_id = ?1 AND season_start = ?2",
            row => new State(row.GetInt32(0), row.GetInt32(1), row.GetInt32(2)), user, season.Start)
        ?? new State(data.SeasonLevels[0].Id, 0, Tree(data.SeasonLevels[0].Id));

    /// <summary>
    /// The table takes progress before level, the reverse of State. A new row starts as unwatched,
    /// and an update leaves the watched mark as it was.
    /// </summary>
    private static void Save(Db db, long user, Season season, State state) => db.Change(
        "INSERT INTO season VALUES (?1, ?2, ?3, ?4, ?5, 0) ON CONFLICT DO UPDATE SET progress = ?3, level = ?4, tree = ?5",
        user, season.Start, state.Progress, state.Level, state.ChristmasTreeLevel);

    /// <summary>
    /// Reads the state afresh, so callers must save their changes before they call this.
    /// </summary>
    private object Answer(Db db, long user, Season season)
    {
        var state = Load(db, user, season);
        return new
        {
            state.Level,
            state.Progress,
            state.ChristmasTreeLevel,
            christmasChallengeLog = db.List("SELECT award_id, award_type, level FROM season_gift WHERE user_id = ?1 AND season_start = ?2 ORDER BY level",
                row => new { awardId = row.GetString(0), awardType = row.GetInt32(1), level = row.GetInt32(2) }, user, season.Start),
        };
    }
}
