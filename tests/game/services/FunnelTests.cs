/*
 * Checks which loading stages the watchdog reports and what it sends. The reports go over UDP to a
 * collector on the same machine, which lets the test read each line and see that no other follows.
 */
using Framework.Tests;

namespace Noxel.Tests.Game.Services;

public class FunnelTests : ServerFixture
{
    private static WatchdogService Watchdog => Get<WatchdogService>();
    private static MonitoringRepository Runs => Get<MonitoringRepository>();

    [Fact]
    public void Each_stage_is_reported_once_and_in_order()
    {
        using var collector = new UdpListener();
        Get<OvrinClient>().Configure(new OvrinClientConfig().SetProject("noxel")
            .AddSender(new InfluxUdpSenderConfig().SetHost("127.0.0.1").SetPort(collector.Port)));
        Runs.Set(new MonitoringInfo { RunId = 4 });
        // Of these four calls only two send a line: the repeated stage and the earlier AUTH_START
        // are dropped.
        Watchdog.CompleteStage(WatchdogStage.AUTH_COMPLETE);
        Watchdog.CompleteStage(WatchdogStage.AUTH_COMPLETE);
        Watchdog.CompleteStage(WatchdogStage.AUTH_START);
        Watchdog.CompleteStage(WatchdogStage.LOCATION_LOAD_COMPLETED);
        Assert.Equal("ov_watchdog_load,project=noxel,stage=AuthComplete,funnel=70,runId=4,completeRunId=0 funnel=70i", Sorted(collector.Receive()));
        Assert.Equal("ov_watchdog_load,project=noxel,stage=LocationLoadCompleted,funnel=150,runId=4,completeRunId=0 funnel=150i", Sorted(collector.Receive()));
        Assert.False(collector.HasMore);
        // The run counts as complete only after its last line was sent, which is why that line
        // still says completeRunId=0.
        Assert.Equal((4, 1), (Runs.Require().RunId, Runs.Require().CompleteRunId));
    }

    /// <summary>
    /// A number without a name gives an empty text and no error.
    /// </summary>
    [Theory]
    [InlineData(137, "WorldControllersLoaded")]
    [InlineData(11, "")]
    public void Stages_have_names(int stage, string name) => Assert.Equal(name, ((WatchdogStage)stage).GetName());

    /// <summary>Moves the project's tag to the front, since it may stand anywhere in the line.</summary>
    private static string Sorted(string line) => line.Replace(",project=noxel", "").Replace("ov_watchdog_load", "ov_watchdog_load,project=noxel");
}
