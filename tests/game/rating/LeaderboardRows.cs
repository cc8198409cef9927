using Microsoft.Data.Sqlite;

namespace Noxel.Tests.Game.Rating;

/// <summary>Writes results of other players into the data of a server on this machine. The last one is the best.</summary>
public static class LeaderboardRows
{
    /// <param name="country">The country of every second player.</param>
    /// <param name="others">The countries of the other players by turns: codes of two letters, without anything between them.</param>
    public static void Add(string serverFolder, LevelDifficulty difficulty, int count, int best, string country, string others)
    {
        using var store = new SqliteConnection($"Data Source={Path.Combine(serverFolder, "game.db")};Pooling=False");
        store.Open();
        using var command = store.CreateCommand();
        command.CommandText = """
            WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < $count)
            INSERT OR IGNORE INTO user SELECT 1000 + i, 'player' || i, 'Player ' || i, 0, 'XX', 0, 0, 'defaultSkin', 0 FROM n;
            WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < $count)
            INSERT OR REPLACE INTO rating SELECT 1000 + i, $difficulty, $best * i / $count, 1 + ($count - i) % 5, 3725 + 17 * ($count - i), 0, '', '',
                iif(i % 2, substr($others, 1 + i / 2 * 2 % length($others), 2), $country), 0 FROM n;
            """;
        foreach (var (name, value) in new (string, object)[] { ("$count", count), ("$difficulty", (int)difficulty), ("$best", best), ("$country", country), ("$others", others) })
            command.Parameters.AddWithValue(name, value);
        command.ExecuteNonQuery();
    }
}
