/*
 * Checks the timer texts of the time helper and the sequence of values that the digit tween passes
 * to its callback.
 */
namespace Noxel.Tests.Shell.Util;

public class UtilTests : Framework.Tests.HostFixture
{
    /// <summary>
    /// Hours wrap at a full day: 90000 seconds are 25 hours and read 01:00:00. The short form shows
    /// one minute more than the full one, so 3599 seconds become 01:00.
    /// </summary>
    [Theory]
    [InlineData(3725, "01:02:05", "01:03")]
    [InlineData(90000, "01:00:00", "01:01")]
    [InlineData(0, "00:00:00", "00:01")]
    [InlineData(3599, "00:59:59", "01:00")]
    public void Timers_read_as_hours_and_minutes(int seconds, string full, string withoutSeconds) =>
        Assert.Equal((full, withoutSeconds), (TimeUtils.ConvertToTimerFormat(seconds), TimeUtils.ConvertToTimerWithoutSeconds(seconds)));

    /// <summary>
    /// From 10 to 20 in 3 periods the step is 3, which reaches 19, and the end value follows. With
    /// more periods than distance the step is 1, and 0 comes twice.
    /// </summary>
    [Theory]
    [InlineData(10, 20, 3, "13 16 19 20")]
    [InlineData(5, 5, 4, "5")]
    [InlineData(3, 0, 100, "2 1 0 0")]
    public void A_counter_always_ends_at_its_last_value(int from, int to, int periods, string steps)
    {
        var seen = new List<int>();
        new SceneObject("counter").Add<ChangeDigitsTween>().DoChange(from, to, periods, 0.1f, seen.Add);
        Frames(60);
        Assert.Equal(steps, string.Join(' ', seen));
    }
}
