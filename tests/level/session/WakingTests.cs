/*
 * Deaths and the mornings after them are played in a saved game, with keys pressed at chosen
 * moments. Die waits for the panel that shows the day's number, which is where the timings begin.
 * State gathers what a player needs to be up and playing, and is compared with AwakeOnDay as one
 * tuple, so that a failure shows the values together. Lessons are tested by letting the monster
 * strike while it chases the player.
 */
namespace Noxel.Tests.Level.Session;

public sealed class WakingTests : SavedGameRun
{
    /// <summary>Seconds since the day's number came: before it can be read, while the eyes open, on the way to the calendar.</summary>
    [Theory]
    [InlineData(Key.E, 0.2f)]
    [InlineData(Key.Space, 4)]
    [InlineData(Key.MouseLeft, 7.5f)]
    [InlineData(Key.Escape, 2.5f)]
    public void A_player_who_skips_the_morning_is_up_at_once_and_has_lost_nothing(Key key, float seconds)
    {
        Play(LevelDifficulty.NORMAL);
        Die();
        // 50 frames make a second, so 0.2 becomes 10 frames and 7.5 becomes 375.
        Run.Frames((int)(seconds * 50));
        Assert.True(Player.IsMovementLocked);
        // Noted before the key is pressed, so that the wait below can't be satisfied by an earlier
        // save.
        var saves = Saves;
        Press(key);
        Assert.Equal(AwakeOnDay(2), State);
        // Twelve seconds are longer than the whole scene, so a leftover part of it that still ran
        // would change the state by now.
        Run.Frames(600);
        Assert.Equal(AwakeOnDay(2), State);
        Run.WaitFor(() => Saves > saves);
        CloseWindowAndContinue();
        Assert.Equal(AwakeOnDay(2), State);
        Assert.DoesNotContain("ERROR", Run.Log);
    }

    [Fact]
    public void Only_the_first_death_is_followed_by_the_whole_scene()
    {
        Play(LevelDifficulty.NORMAL);
        List<float> seconds = [];
        for (var death = 0; death < 3; death++)
        {
            Die();
            var number = Clock.Time;
            Morning();
            seconds.Add(Clock.Time - number);
            Assert.Equal(AwakeOnDay(death + 2), State);
        }
        // The full scene takes 7 to 10 seconds, the short one of later deaths 2 to 4.
        Assert.InRange(seconds[0], 7, 10);
        Assert.All(seconds[1..], time => Assert.InRange(time, 2, 4));
    }

    /// <summary>
    /// After 0.5 seconds the lesson can't have been read and comes again as a notification; after
    /// 2.6 seconds it counts as read.
    /// </summary>
    [Theory]
    [InlineData(0.5f, true)]
    [InlineData(2.6f, false)]
    public void A_lesson_that_was_read_on_the_black_screen_is_not_shown_again(float seconds, bool again)
    {
        Play(LevelDifficulty.NORMAL);
        World.Monster.Dispatch(new MonsterStateEvent(MonsterStateEvent.CHANGED, MonsterState.CHASING_PLAYER));
        World.Monster.CriticalHit();
        Run.WaitFor(() => Scenes.FindFirst<IterationPanel>() != null);
        Run.Frames((int)(seconds * 50));
        Press(Key.E);
        Run.Frames(20);
        Assert.Equal(again, Scenes.FindFirst<LessonNotificationPanel>() != null);
    }

    [Fact]
    public void A_second_death_of_the_same_cause_teaches_something_new_even_in_a_continued_game()
    {
        Play(LevelDifficulty.NORMAL);
        Assert.Equal("#death_seen", Lesson());
        Run.WaitFor(() => Scenes.FindFirst<IterationPanel>() != null);
        var saves = Saves;
        Morning();
        // The game has to be saved before the window closes, or the continued game wouldn't know
        // of the first lesson.
        Run.WaitFor(() => Saves > saves);
        CloseWindowAndContinue();
        Assert.Equal("#death_seen2", Lesson());

        // Causes a death by sight and returns the key of its lesson. The service holds translated
        // text, so its first line is compared with the translation of each key; null means that
        // none matched.
        static string? Lesson()
        {
            World.Monster.Dispatch(new MonsterStateEvent(MonsterStateEvent.CHANGED, MonsterState.CHASING_PLAYER));
            World.Monster.CriticalHit();
            var lesson = Get<DeathLessonService>().Lesson.Split('\n')[0];
            return new[] { "#death_seen", "#death_seen2", "#death_seen3" }.FirstOrDefault(text => Get<L10nService>().Message(text) == lesson);
        }
    }

    /// <summary>
    /// Nine causes with three texts each make 27 keys; the message names the one that is missing.
    /// </summary>
    [Fact]
    public void Each_cause_of_death_has_two_more_lessons() => Assert.All(
        ["death_seen", "death_steps", "death_noise", "death_trap", "death_inTrap", "hiding_seen", "hiding_steps", "hiding_noise", "hiding_rounds"],
        (string reason) => Assert.All(["", "2", "3"], (string next) => Assert.True(Get<L10nService>().HasTranslation(reason + next), reason + next)));

    private static (int Day, bool Lost, bool Held, bool Selects, bool Hud, float Volume, float Time) AwakeOnDay(int day) => (day, false, false, true, true, 1, 1);

    /// <summary>
    /// Held is true if any one of the four hindrances remains, while Hud needs both menus.
    /// </summary>
    private static (int Day, bool Lost, bool Held, bool Selects, bool Hud, float Volume, float Time) State =>
        (Get<SessionService>().GameSession.DayCount, Get<SessionService>().GameSession.DayLost,
            Player.IsMovementLocked || Player.IsRotationLocked || Player.AnimationPlaying || Player.Dead, Player.SelectionEnabled,
            Get<LeftMenuManager>().LeftPanelEnabled && Get<RightMenuManager>().ButtonsEnabled, Mixer.MasterVolume, Clock.TimeScale);

    private void Die()
    {
        Get<PlayerService>().CriticalHit(lockPlayer: true);
        Run.WaitFor(() => Scenes.FindFirst<IterationPanel>() != null);
    }

    /// <summary>
    /// The key stays down for a few frames and then up for a few, so that the game can notice both
    /// changes.
    /// </summary>
    private void Press(Key key)
    {
        Run.Hands.Press(key);
        Run.Frames(3);
        Run.Hands.Release(key);
        Run.Frames(3);
    }
}
