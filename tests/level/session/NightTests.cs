using Noxel.Night;

namespace Noxel.Tests.Level.Session;

public sealed class NightTests
{
    /// <summary>Three simulated players, each in a process of his own. `tests/night/run play` shows what such a player does.</summary>
    [Fact]
    public void A_player_who_plays_for_a_while_meets_no_error_and_can_always_go_on()
    {
        var games = Lane.PlayAll([.. Enum.GetValues<Temper>().Select(temper => new Order(1, LevelDifficulty.NORMAL, temper, Minutes: 8))], atOnce: 3);
        Assert.Equal(3, games.Count);
        Assert.All(games, game =>
        {
            Assert.Null(game.Stuck);
            Assert.Empty(game.Errors);
            Assert.True(game.Played > 60, $"{game.Order} was over after {game.Played} s");
        });
    }
}
