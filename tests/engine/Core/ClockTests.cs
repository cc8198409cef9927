/*
 * Runs frames of chosen length through the host and checks what they do to the clock: how many
 * physics steps they give, what real time and the device's date then read, and that a frame in
 * which objects merely turn allocates nothing. Small nested components count the steps or do the
 * work.
 */
namespace Engine.Tests;

public class ClockTests() : HostFixture(new DateTime(2026, 5, 1, 10, 0, 0, DateTimeKind.Utc))
{
    private sealed class Steps : SceneComponent
    {
        public int Count { get; private set; }
        public float LastTime { get; private set; }

        protected override void OnPhysicsStep()
        {
            Count++;
            LastTime = Clock.Time;
            Assert.Equal(0.02f, Clock.Delta);
        }
    }

    [Theory]
    [InlineData(50, 0.02, 1, 50)]
    [InlineData(60, 1 / 60.0, 1, 50)]
    [InlineData(10, 0.1, 1, 50)]
    [InlineData(10, 1, 1, 50)] // a slow frame counts at most 0.1 s
    [InlineData(50, 0.02, 0.5, 25)]
    [InlineData(50, 0.02, 0, 0)]
    public void Steps_follow_game_time_without_drift(int frames, double seconds, float scale, int steps)
    {
        // Steps = frames × length × scale / 0.02, with the length capped: ten frames of 1 s count
        // as 10 × 0.1 s, so 50 steps.
        var counter = new SceneObject("a").Add<Steps>();
        Clock.TimeScale = scale;
        for (var i = 0; i < frames; i++) Host.Frame(seconds);
        // A sixtieth of a second is rounded to microseconds, so sixty frames may fall just short of the last step.
        Assert.InRange(counter.Count, steps - (frames == 60 ? 1 : 0), steps);
        Assert.InRange(counter.LastTime, counter.Count * 0.02f - 0.001f, counter.Count * 0.02f + 0.001f);
        // Real time knows neither the cap nor the scale: the same ten frames give 10 s here.
        Assert.Equal((float)(frames * seconds), Clock.RealTime, 3);
    }

    [Fact]
    public void The_device_clock_follows_the_frames()
    {
        for (var i = 0; i < 100; i++) Host.Frame();
        Assert.Equal(new DateTime(2026, 5, 1, 10, 0, 2, DateTimeKind.Utc), Clock.UtcNow);
    }

    [Fact]
    public void A_quiet_frame_allocates_nothing()
    {
        for (var i = 0; i < 400; i++) new SceneObject("a").Add<Quiet>();
        Assert.Equal(0, Garbage.Of(() => Frames(100)));
    }

    private sealed class Quiet : SceneComponent
    {
        protected override void OnUpdate() => Transform.LocalEuler = new(0, Clock.Time * 90, 0);
    }
}
