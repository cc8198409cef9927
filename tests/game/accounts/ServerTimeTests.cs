/*
 * Checks that ServerTimeService takes its time from the server and lets it run on by itself, with
 * clocks that move only with the test's frames.
 */
namespace Noxel.Tests.Game.Accounts;

public class ServerTimeTests() : ServerFixture(startTime: new DateTime(2026, 6, 1, 12, 0, 0, DateTimeKind.Utc))
{
    [Fact]
    public void The_servers_time_also_passes_while_the_game_is_paused()
    {
        var time = Get<ServerTimeService>();
        Assert.Equal(0, time.CurrentServerTime);
        Assert.Null(Outcome(time.Initialize()));
        var start = time.CurrentServerTime;
        // 1780315200 is 1 June 2026, 12:00 UTC, in Unix seconds, the fixture's start time.
        Assert.InRange(start, 1780315200, 1780315210);
        Clock.TimeScale = 0;
        // These frames last about five seconds, even at a time scale of 0.
        Frames(250);
        Assert.InRange(time.CurrentServerTime, start + 4, start + 6);
    }

    [Fact]
    public void A_server_that_is_gone_is_reported()
    {
        StopServer();
        Assert.NotNull(Outcome(Get<ServerTimeService>().Initialize()));
        Assert.Contains("Info: Server time not recived ", Log.Texts);
    }
}
