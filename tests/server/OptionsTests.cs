namespace GameServer.Tests;

public sealed class OptionsTests
{
    [Fact]
    public void ReadsTheCommandLineAndLeavesWhatIsNotForTheServer()
    {
        var options = ServerOptions.Parse(
            ["--port", "1234", "--fullscreen", "--season", "on", "--data", "/tmp/x", "--admin", "--dev-accounts", "--protect", "--udp", "--store", "late", "--adverts", "empty", "--min-version", "1.2", "--server", "a"],
            out var others);
        Assert.Equal(new ServerOptions
        {
            Port = 1234,
            Season = SeasonMode.On,
            DataFolder = Path.GetFullPath("/tmp/x"),
            Admin = true,
            DevAccounts = true,
            Protect = true,
            Udp = true,
            Store = StoreMode.Late,
            Adverts = AdvertMode.Empty,
            MinVersion = new Version(1, 2),
        }, options);
        Assert.Equal(["--fullscreen", "--server", "a"], others);
    }

    [Theory]
    [InlineData("--port")]
    [InlineData("--port", "70000")]
    [InlineData("--season", "summer")]
    [InlineData("--season", "7")]
    [InlineData("--min-version", "new")]
    public void RefusesBadValues(params string[] arguments) =>
        Assert.Throws<ArgumentException>(() => ServerOptions.Parse(arguments, out _));
}
