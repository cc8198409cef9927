/*
 * Registers the calls for found buttons, completed levels, spawn scenarios and the moments of a
 * session. The queries are bound to call.UserId, so a player reads and changes only his own rows.
 * The session calls leave the database alone and only append to the event log.
 */
namespace GameServer;

/// <summary>The buttons that a player finds, the levels he has completed, and the seeds by which a level places its things.</summary>
internal sealed class ProgressCalls(EventLog events)
{
    /// <summary>
    /// The numbers are nullable so that a field missing from the JSON shows up as null and can be
    /// refused, instead of passing for 0.
    /// </summary>
    private sealed record Scenario(int? LevelDifficulty, int? SeedNumber, string? ScenarioId);

    public void AddTo(CallTable calls)
    {
        // Running this twice would add the buttons twice, whereas the writes below leave the same
        // rows when repeated.
        calls.Add("buttons/add", CallKind.Once, AddButtons);
        calls.Add("completedLevel/load", CallKind.Read, call => new
        {
            completedLevels = call.Db.List("SELECT difficulty FROM completed_level WHERE user_id = ?1 ORDER BY difficulty",
                row => row.GetInt32(0), call.UserId),
        });
        calls.Add("completedLevel/add", CallKind.Write, AddLevel);
        calls.Add("spawnScenario/load", CallKind.Read, call => new
        {
            spawnScenarios = call.Db.List("SELECT difficulty, seed, scenario_id FROM spawn_scenario WHERE user_id = ?1 ORDER BY difficulty",
                row => new Scenario(row.GetInt32(0), row.GetInt32(1), row.GetString(2)), call.UserId),
        });
        calls.Add("spawnScenario/save", CallKind.Write, SaveScenario);
        calls.Add("spawnScenario/delete", CallKind.Write, DeleteScenario);
        // Each moment gives both the path, such as "session/logSessionStart", and the event's name
        // in the log.
        foreach (var moment in new[] { "logSessionStart", "logIterationStart", "logIterationFinish", "logSessionFinish" })
            calls.Add("session/" + moment, CallKind.Read, call => Log(call, moment));
    }

    private static object AddButtons(Call call)
    {
        // Money caps the balance: 999,999,900 buttons and 500 more make 1,000,000,000.
        Money.Add(call.Db, call.UserId, call.Int("buttonCount", 1, 1000));
        SavedGames.SaveAlong(call);
        return true;
    }

    private static object AddLevel(Call call)
    {
        call.Db.Change("INSERT OR IGNORE INTO completed_level VALUES (?1, ?2)", call.UserId, call.Int("levelDifficulty", 0, Levels.Hardest));
        return true;
    }

    private static object SaveScenario(Call call)
    {
        var scenario = ReadScenario(call);
        // The seed is checked here and not in ReadScenario, because a delete needs none. The
        // arguments follow the table's columns, not the order of the record.
        call.Db.Change("INSERT OR REPLACE INTO spawn_scenario VALUES (?1, ?2, ?3, ?4)",
            call.UserId, scenario.ScenarioId, scenario.LevelDifficulty, scenario.SeedNumber ?? throw Call.Bad("spawnScenario", "has no seed"));
        return true;
    }

    private static object DeleteScenario(Call call)
    {
        var scenario = ReadScenario(call);
        call.Db.Change("DELETE FROM spawn_scenario WHERE user_id = ?1 AND scenario_id = ?2 AND difficulty = ?3",
            call.UserId, scenario.ScenarioId, scenario.LevelDifficulty);
        return true;
    }

    /// <summary>
    /// A null level or id fails the pattern, too, so callers get a level from 0 to 5 and an id that
    /// isn't empty.
    /// </summary>
    private static Scenario ReadScenario(Call call)
    {
        var scenario = call.Record<Scenario>("spawnScenario");
        return scenario is { LevelDifficulty: >= 0 and <= Levels.Hardest, ScenarioId.Length: > 0 and <= Call.IdLength }
            ? scenario
            : throw Call.Bad("spawnScenario", "names no scenario and level");
    }

    private object? Log(Call call, string moment)
    {
        events.Add(call.Now, call.UserId, moment, call.Record<Dictionary<string, object>>("sessionLogDto"));
        return null;
    }
}
