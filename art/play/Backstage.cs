using Noxel.Tests.Game.Rating;

namespace Noxel.Art;

/// <summary>Fakes on the server what otherwise takes days or other players: passing time, results on the leaderboard, progress of the season.</summary>
internal sealed class Backstage(string serverFolder) : TimeProvider
{
    private TimeSpan _ahead;

    public override DateTimeOffset GetUtcNow() => System.GetUtcNow() + _ahead;

    /// <summary>Moves the server's clock forward. The game only notices after a restart.</summary>
    public void Pass(float days) => _ahead += TimeSpan.FromDays(days);

    /// <summary>Adds results of other players, from the player's country and from others.</summary>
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
