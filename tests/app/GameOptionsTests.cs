/*
 * Checks how GameOptions.Parse reads the command line and which folders it hands on to the
 * server's options.
 */
using GameServer;

namespace Noxel.Program.Tests;

public class GameOptionsTests
{
    [Fact]
    public void The_server_keeps_its_data_below_those_of_the_game()
    {
        var usual = GameOptions.Parse(["--admin"]);
        // The server's own default must equal the game's folder plus "server", so both find the
        // same data without any option.
        Assert.Equal((new ServerOptions().DataFolder, usual.LogFolder, true), (Path.Combine(usual.DataFolder, "server"), usual.Server.LogFolder, usual.Server.Admin));
        var chosen = GameOptions.Parse(["--data", "/games/mine", "--server", "http://localhost:9999/"]);
        Assert.Equal(("/games/mine", "/games/mine/server"), (chosen.DataFolder, chosen.Server.DataFolder));
        Assert.Equal("http://localhost:9999", chosen.ServerAddress);
    }

    /// <summary>
    /// In order: help, which Parse itself refuses, a missing value, a file address, and a port that
    /// is no number.
    /// </summary>
    [Theory]
    [InlineData("--help")]
    [InlineData("--server")]
    [InlineData("--server", "file:///etc/passwd")]
    [InlineData("--port", "many")]
    public void Wrong_options_are_refused(params string[] arguments) =>
        Assert.Throws<ArgumentException>(() => GameOptions.Parse(arguments));
}
