/*
 * Play time is measured by sending the events of a session and its days, and letting seconds pass
 * between them. The service has to be configured before the first event, and the world attached to
 * the screen, since pausing or disabling it stops the count.
 */
namespace Noxel.Tests.Level.Session;

public class SessionTimeTests : UiFixture
{
    private readonly NoxelWorld _world;
    private readonly SessionTimeService _time;

    public SessionTimeTests()
    {
        _world = new SceneObject("house").Add<NoxelWorld>();
        Get<ScreenStructureManager>().AttachToWorld(_world.Object, 0);
        _time = Get<SessionTimeService>();
        _time.Configure();
    }

    [Fact]
    public void Only_what_is_played_counts()
    {
        Get<SessionService>().Dispatch(new SessionStartEvent(SessionStartEvent.HOUSE_BUILT, false));
        // Loading and waking up don't count.
        Day(IterationEvent.STARTED);
        Seconds(30);
        Day(IterationEvent.START_COMPLETED);
        Seconds(10);
        _world.Pause();
        Seconds(20);
        _world.Resume();
        _world.WorldEnabled = false;
        Seconds(20);
        _world.WorldEnabled = true;
        Seconds(7.5f);
        // Dying, and the time until the next morning, don't count.
        Day(IterationEvent.LOST);
        Seconds(30);
        // 10 and 7.5 seconds were played, and 17.5 is cut to 17, not rounded.
        Assert.Equal((17, 17), (_time.SessionDuration, _time.IterationDuration));
        Day(IterationEvent.STARTED);
        Day(IterationEvent.START_COMPLETED);
        Seconds(3.2f);
        // The session goes on to 17.5 + 3.2 = 20.7, read as 20, while the new day begins at zero
        // and reads 3.
        Assert.Equal((20, 3), (_time.SessionDuration, _time.IterationDuration));
        // After the finish the session's time stands still.
        Get<IterationService>().Dispatch(new IterationFinishedEvent(IterationFinishedEvent.FINISHED, FinishReason.WIN, QuestType.PUMP));
        Seconds(60);
        Assert.Equal(20, _time.SessionDuration);
    }

    private static void Day(string moment) => Get<IterationService>().Dispatch(new IterationEvent(moment, false));
}
