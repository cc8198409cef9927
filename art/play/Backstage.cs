using Microsoft.Data.Sqlite;
using Noxel.Christmas;
using Noxel.Location.Model;
using Noxel.Rating;
using Noxel.User;

namespace Noxel.Art;

/// <summary>What only time and other players could bring: the server's clock and its guest book.</summary>
internal sealed class Backstage(string serverFolder) : TimeProvider
{
    private TimeSpan _ahead;

    public override DateTimeOffset GetUtcNow() => System.GetUtcNow() + _ahead;

    /// <summary>The game must start again to hear of it.</summary>
    public void Pass(float days) => _ahead += TimeSpan.FromDays(days);

    /// <summary>So many players got out, from all over the world and from here.</summary>
    public void FillLeaderboard(LevelDifficulty difficulty, int count)
    {
        using var store = new SqliteConnection($"Data Source={Path.Combine(serverFolder, "game.db")};Pooling=False");
        store.Open();
        using var command = store.CreateCommand();
        command.CommandText = """
            WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < $count)
            INSERT OR IGNORE INTO user SELECT 1000 + i, 'player' || i, 'Player ' || i, 0, 'XX', 0, 0, 'defaultSkin', 0 FROM n;
            WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < $count)
            INSERT OR REPLACE INTO rating SELECT 1000 + i, $difficulty, 3000 * i / $count, 1 + i % 5, 1200 + 17 * i, 0, '', '',
                CASE i % 8 WHEN 0 THEN 'DE' WHEN 1 THEN 'LV' WHEN 2 THEN 'BR' WHEN 3 THEN 'JP' WHEN 4 THEN 'FR' WHEN 5 THEN 'PL' ELSE $country END, 0 FROM n;
            """;
        command.Parameters.AddWithValue("$count", count);
        command.Parameters.AddWithValue("$difficulty", (int)difficulty);
        command.Parameters.AddWithValue("$country", AppContext.Resolve<SelfInfo>().User!.Country!);
        command.ExecuteNonQuery();
    }

    public static void GetOut(LevelDifficulty difficulty, int seconds)
    {
        AppContext.Resolve<SelfInfo>().User!.Name = "Mira";
        AppContext.Resolve<UserService>().ChangeName("Mira")
            .Then(_ => AppContext.Resolve<RatingNetService>().Save(new RatingModel(seconds, 1, difficulty, [], [], 0, 0))).Done();
    }

    public static void HangBall()
    {
        var season = AppContext.Resolve<ChristmasChallengeService>();
        var challenge = season.ChristmasChallenge!;
        season.IncreaseProgress(challenge.Progress + 5, 5, challenge.Level);
    }
}
