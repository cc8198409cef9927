/*
 * Keeps each player's best score on each level and answers the leaderboards from these rows. Save
 * reads the details of a finished game, lets Score calculate the points, and stores them only if
 * they beat the row that is there. Both boards go through Top, which numbers the rows of one level
 * that a filter lets through. The filter is SQL text written here, while values from the client
 * travel as parameters.
 */
using System.Text.Json;

namespace GameServer;

/// <summary>The leaderboards. The server calculates each score itself; the one that the game sends is only compared.</summary>
internal sealed class RatingCalls(GameData data, ServerLog log)
{
    private const int Shown = 100;
    private const int MostDays = 1000;

    /// <summary>
    /// A word's index in this array is its key in rules.Options, so Score depends on the order of
    /// the words.
    /// </summary>
    private static readonly string[] _options = DataSchema.WordsOf("option");
    private static readonly string[] _quests = DataSchema.WordsOf("quest");

    private enum TopType
    {
        World,
        Country,
    }

    public void AddTo(CallTable calls)
    {
        calls.Add("rating/save", CallKind.Write, Save);
        calls.Add("rating/top", CallKind.Read, call =>
        {
            // The field is read for the country board only. For the world the value stays null,
            // and "?3 IS NULL" lets each row through.
            var country = (TopType)call.Int("topType", 0, 1) == TopType.Country ? call.Id("county") : null;
            return Top(call, "?3 IS NULL OR r.country = ?3", country);
        });
        calls.Add("rating/friends", CallKind.Read, call =>
        {
            // A JSON array lets one parameter carry many ids: "12,34" becomes ["12","34"], which
            // json_each unfolds into rows. The player's own id, ?2, puts him among his friends.
            var accounts = JsonSerializer.Serialize(call.Text("accounts", Call.RecordLength).Split(','));
            return Top(call, $"""
                r.user_id = ?2 OR r.user_id IN (
                    SELECT user_id FROM account WHERE type = {(int)AccountType.Facebook} AND account_id IN (SELECT value FROM json_each(?3)))
                """, accounts);
        });
    }

    private object Save(Call call)
    {
        var level = call.Int("difficulty", 0, Levels.Hardest);
        var time = call.Int("gameTime", 0);
        // Clamped, not refused: 1200 days count as 1000, and -3 as 0.
        var days = Math.Clamp(call.Int("gameDays"), 0, MostDays);
        var quests = Names(call, "additionalQuestsAsString", _quests);
        var options = Names(call, "levelOptionsAsString", _options);
        var questRating = Math.Clamp(call.Int("questRating"), 0, data.Rating.Quests.Values.Sum());
        var country = call.Id("country");
        var claimed = call.Int("rating");
        // Practice has no leaderboard. The fields are read first, so a malformed one is refused
        // here, too.
        if (level == Levels.Practice)
            return false;

        var rating = Score(data.Rating, level, time, days, questRating, options);
        if (rating != claimed)
            log.Note($"rating/save: user {call.UserId} has earned {rating}, not {claimed}");
        // An equal score leaves the old row with its earlier time, which decides between equals in
        // Top.
        call.Db.Change("""
            INSERT INTO rating VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7, ?8, ?9, ?10) ON CONFLICT DO UPDATE SET
                rating = ?3, game_days = ?4, game_time = ?5, quest_rating = ?6, quests = ?7, options = ?8, country = ?9, saved = ?10
            WHERE rating < ?3
            """, call.UserId, level, rating, days, time, questRating, string.Join(',', quests), string.Join(',', options), country, call.Now);
        return true;
    }

    /// <summary>Takes the same steps with the same number types as the game, so that both get the same score.</summary>
    internal static int Score(RatingRules rules, int level, int seconds, int days, int questRating, IEnumerable<string> options)
    {
        // With a DefaultBonus of 100, a MeanTime of 600, 450 seconds, a questRating of 31, one
        // option worth 20, and 2 days at a DieBonus of 10, the sum is 100 + 150 + 31 + 20 + 20 =
        // 321. A level factor of 1.5 makes 481.5, rounded up to 482. A game slower than MeanTime
        // loses nothing, and a level without a factor scores 0.
        var sum = rules.DefaultBonus + Math.Max(0, rules.MeanTime - seconds) + questRating
            + options.Sum(option => rules.Options.GetValueOrDefault(Array.IndexOf(_options, option)))
            + rules.DieBonus * days;
        return (int)MathF.Ceiling(rules.Levels.GetValueOrDefault(level) * sum);
    }

    private static List<string> Names(Call call, string field, string[] known)
    {
        // Without Distinct, an option named twice would count twice in Score. An empty text gives
        // an empty list, which is valid.
        var names = call.Text(field).Split(',', StringSplitOptions.RemoveEmptyEntries).Distinct().ToList();
        return names.All(known.Contains) ? names : throw Call.Bad(field, "holds an unknown name");
    }

    /// <summary>
    /// The filter stands in brackets because its OR would otherwise let in rows of other levels.
    /// ROW_NUMBER gives equals different places: the earlier saved comes first, then the lower user
    /// id.
    /// </summary>
    private static object Top(Call call, string filter, string? filterValue)
    {
        // The best places and, even if it is far below them, the player's own.
        var rows = call.Db.List($"""
            SELECT * FROM (
                SELECT r.user_id, u.name, r.game_days, r.difficulty, r.game_time, r.rating, r.country,
                    ROW_NUMBER() OVER (ORDER BY r.rating DESC, r.saved, r.user_id) AS place
                FROM rating r JOIN user u ON u.id = r.user_id
                WHERE r.difficulty = ?1 AND ({filter}))
            WHERE place <= {Shown} OR user_id = ?2 ORDER BY place
            """,
            row => new
            {
                place = row.GetInt32(7),
                userId = row.GetInt64(0),
                playerName = row.IsDBNull(1) ? null : row.GetString(1),
                gameDays = row.GetInt32(2),
                levelDifficulty = row.GetInt32(3),
                gameTime = row.GetInt32(4),
                rating = row.GetInt32(5),
                country = row.GetString(6),
            }, call.Int("levelDifficulty", 0, Levels.Hardest), call.UserId, filterValue);
        // A player in place 250 is among the rows but not in generalRating, only in selfRating,
        // which is null if he has no row on this board.
        return new { generalRating = rows.Where(row => row.place <= Shown), selfRating = rows.Find(row => row.userId == call.UserId) };
    }
}
