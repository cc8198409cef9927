namespace Noxel.Tests.Game.Accounts;

public class ServerTimeTests : ServerFixture
{
    [Fact]
    public void The_clock_of_the_server_goes_on_here_but_not_in_a_pause()
    {
        var time = Get<ServerTimeService>();
        Assert.Equal(0, time.CurrentServerTime);
        Assert.Null(Outcome(time.Initialize()));
        var start = time.CurrentServerTime;
        Assert.InRange(start, DateTimeOffset.UtcNow.ToUnixTimeSeconds() - 10, DateTimeOffset.UtcNow.ToUnixTimeSeconds());

        Frames(260);
        Assert.InRange(time.CurrentServerTime, start + 4, start + 6);
        start = time.CurrentServerTime;
        Clock.TimeScale = 0;
        Frames(100);
        Assert.Equal(start, time.CurrentServerTime);
    }

    [Fact]
    public void A_server_that_is_gone_is_reported()
    {
        StopServer();
        Assert.NotNull(Outcome(Get<ServerTimeService>().Initialize()));
        Assert.Contains("Info: Server time not recived ", Log.Texts);
    }
}
