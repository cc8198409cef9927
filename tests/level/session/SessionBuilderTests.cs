/*
 * Sessions are built from a level and its options inside a running game, and then played to a
 * death or a win. The constructor waits for the start before a test resolves anything. Services
 * come from AppContext, and after OpenAgain they have to be resolved anew. Dispose ends the run.
 */
namespace Noxel.Tests.Level.Session;

public sealed class SessionBuilderTests : IDisposable
{
    private readonly GameRun _run = new();

    public SessionBuilderTests() => _run.WaitForStart();

    private static SessionBuilder Builder => AppContext.Resolve<SessionBuilder>();

    public void Dispose() => _run.Dispose();

    [Fact]
    public void A_session_follows_level_and_options()
    {
        var first = Builder.BuildFirstSession();
        Assert.Equal((LevelDifficulty.EASY, true, true, true), (first.Level, first.NeedTutorial, first.ShowCutscene, first.SaveRating));
        Assert.Equal((5, 1, true), (first.PlayerLivesCount, first.PlayerBonusLivesCount, first.Monster.CanBeLocked));

        // ONE_LIFE leaves one life and takes the bonus life too; CANT_STUN_MONSTER is what turns
        // CanBeLocked off.
        var hard = Builder.Build(new GameSettings { LevelDifficulty = LevelDifficulty.HARD, Options = [LevelOption.ONE_LIFE, LevelOption.CANT_STUN_MONSTER] });
        Assert.Equal((1, 0, false), (hard.PlayerLivesCount, hard.PlayerBonusLivesCount, hard.Monster.CanBeLocked));
        Assert.True(hard.Monster.Speed > first.Monster.Speed);

        var test = Builder.BuildTestSession();
        Assert.Equal((false, false, "test"), (test.ShowCutscene, test.SaveRating, test.SessionSpawnScenario.SpawnScenarioId));
    }

    [Fact]
    public void Hard_levels_keep_their_house_until_they_are_won_and_a_win_may_open_another()
    {
        var sessions = AppContext.Resolve<SessionService>();
        var first = Play(FinishReason.DIE);
        _run.OpenAgain();
        _run.WaitForStart();
        // Play captures this variable, so the assignment makes its second call dispatch to the
        // service of the reopened game.
        sessions = AppContext.Resolve<SessionService>();
        Assert.True(IsLocked());
        // Each start draws the same random numbers. After one more draw, a house that wasn't kept would get another seed.
        Rng.Below(2);
        var second = Play(FinishReason.WIN);
        Assert.Equal(first, second);
        Assert.False(IsLocked());
        // Opening once more shows that the win was stored and not just held in memory.
        _run.OpenAgain();
        _run.WaitForStart();
        Assert.False(IsLocked());
        // Once the level is won, no house is kept for it.
        Assert.Null(AppContext.Resolve<SpawnScenarioService>().FetchSpawnScenario("scenario1", LevelDifficulty.EXTREME));

        // Plays one EXTREME session to the given end and returns the seed of its house. The frames
        // after each event let its consequences run before the next step.
        int Play(FinishReason end)
        {
            var session = Builder.Build(new GameSettings { LevelDifficulty = LevelDifficulty.EXTREME });
            AppContext.Resolve<SessionRepository>().Set(session);
            sessions.Dispatch(new SessionStartEvent(SessionStartEvent.STARTED, false));
            _run.Frames(50);
            sessions.Dispatch(new SessionFinishedEvent(SessionFinishedEvent.FINISHED, end, QuestType.MAIN_DOOR));
            _run.Frames(50);
            return session.SessionSpawnScenario.SeedNumber;
        }

        // True if the unfinished level is the one and only reason that denies NIGHTMARE; a further
        // reason would make the pattern fail.
        static bool IsLocked()
        {
            var conditions = AppContext.Resolve<GameDescriptor>().RequireLevelDescriptor(LevelDifficulty.NIGHTMARE).Conditions;
            return AppContext.Resolve<ConditionService>().GetDenyConditionTypes(conditions, null) is [ConditionType.LEVEL_COMPLETED];
        }
    }
}
