namespace Noxel.Tests.Level.Session;

public class SessionTimeTests : UiFixture
{
    private readonly NoxelWorld _world;
    private readonly SessionTimeService _time;

    public SessionTimeTests() : base(new DateTime(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc))
    {
        _world = new SceneObject("house").Add<NoxelWorld>();
        Get<ScreenStructureManager>().AttachToWorld(_world.Object, 0);
        _time = Get<SessionTimeService>();
        _time.Configure();
    }

    [Fact]
    public void Only_played_time_counts_however_often_the_game_is_paused_at_once()
    {
        Assert.Equal((0, 0), (_time.SessionDuration, _time.IterationDuration));
        StartDay();
        Get<SessionService>().Dispatch(new SessionStartEvent(SessionStartEvent.STARTED, false));
        Seconds(10);
        _world.Pause();
        Seconds(5);
        _world.Pause();
        Seconds(20);
        _world.Resume();
        _world.Resume();
        Seconds(7);
        EndDay();
        Seconds(30);
        Assert.Equal((47, 17), (_time.SessionDuration, _time.IterationDuration));
        StartDay();
        Seconds(3);
        Assert.Equal((50, 3), (_time.SessionDuration, _time.IterationDuration));
        Get<SessionService>().Dispatch(new SessionFinishedEvent(SessionFinishedEvent.FINISHED, FinishReason.WIN, QuestType.PUMP));
        Seconds(60);
        Assert.Equal(50, _time.SessionDuration);
    }

    private static void StartDay() => Get<IterationService>().Dispatch(new IterationEvent(IterationEvent.STARTED, false));

    private static void EndDay() =>
        Get<IterationService>().Dispatch(new IterationFinishedEvent(IterationFinishedEvent.FINISHED, FinishReason.DIE, QuestType.MAIN_DOOR));
}
