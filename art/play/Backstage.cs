using Noxel.Tests.Game.Rating;

namespace Noxel.Art;

/// <summary>What only time and other players could bring: the server's clock and its guest book.</summary>
internal sealed class Backstage(string serverFolder) : TimeProvider
{
    private TimeSpan _ahead;

    public override DateTimeOffset GetUtcNow() => System.GetUtcNow() + _ahead;

    /// <summary>The game must start again to hear of it.</summary>
    public void Pass(float days) => _ahead += TimeSpan.FromDays(days);

    /// <summary>So many players got out, from all over the world and from here.</summary>
    public void FillLeaderboard(LevelDifficulty difficulty, int count) =>
        LeaderboardRows.Add(serverFolder, difficulty, count, best: 3000, AppContext.Resolve<SelfInfo>().User!.Country!, others: "DELVBRJPFRPL");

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
