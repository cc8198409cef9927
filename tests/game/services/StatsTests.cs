/*
 * Checks what the game reports to the statistics server. Each test starts a whole game and only
 * then points its ApiClient at a TestServer, so the requests of the start don't mix with the
 * reports. The reports are then read from the requests that this server has received.
 */
using Framework.Tests;

namespace Noxel.Tests.Game.Services;

public class StatsTests
{
    [Fact]
    public void Events_are_reported_only_after_the_start_and_a_failed_report_is_only_logged()
    {
        using var run = new GameRun();
        run.WaitForStart();
        using var log = new LogCapture();
        // Only reports about tool.use get an error, so one run shows a report that succeeds and
        // one that fails.
        using var server = new TestServer(request => request.Body.Contains("tool.use") ? TestServer.Answer.Error(1) : "true");
        AppContext.Resolve<ApiClient>().Init(server.Url, AppContext.Resolve<NoxelTokenResolver>());

        // TOOL_DROP is reported while the filters aren't ready. It is missing from the expected
        // requests, so such an event is dropped and not kept for later.
        GameApplication.Instance.FiltersInited = false;
        Report(StatsEvent.TOOL_DROP);
        GameApplication.Instance.FiltersInited = true;
        Report(StatsEvent.TOOL_TAKE);
        Report(StatsEvent.TOOL_USE);
        // Both events are sent at the same time, so either may arrive first, and long before the other.
        IEnumerable<string> Arrived() => server.Requests.Where(request => request.Path == "pirrow/logEvent").Select(request => request.Body).Order();
        // The request arrives before its error is logged, so the wait needs both. Otherwise the
        // test could end before the failure was handled.
        Assert.True(run.Until(() => Arrived().Count() > 1 && log.Texts.Contains("Error: Can't send logEvent, eventName: tool.use")), string.Join('\n', log.Texts));
        Assert.Equal(["eventName=tool.take&toolId=pfKey&bonusLife=True&lives=2", "eventName=tool.use&toolId=pfKey&bonusLife=True&lives=2"], Arrived());
    }

    [Fact]
    public void Each_request_for_a_video_is_reported()
    {
        using var run = new GameRun();
        run.WaitForStart();
        using var server = new TestServer(_ => "true");
        AppContext.Resolve<ApiClient>().Init(server.Url, AppContext.Resolve<NoxelTokenResolver>());
        AppContext.Resolve<AdRewardMoneyService>().RequestRewardedVideo();
        AppContext.Resolve<SuggestAdService>().RequestRewardedVideo();
        AppContext.Resolve<NextIterationAdService>().RequestRewardedVideo();
        // Three services ask for one video each, and their reports are equal in text, so only the
        // count can tell that none is missing.
        run.WaitFor(() => server.Requests.Count(request => request.Body == "eventName=ad.request&adType=reward") == 3);
    }

    private static void Report(string eventName) => AppContext.Resolve<StatsService>().LogEvent(eventName,
        new Dictionary<string, object> { [StatsFields.TOOL_ID] = "pfKey", [StatsFields.BONUS_LIFE] = true, [StatsFields.LIVES] = 2 });
}
