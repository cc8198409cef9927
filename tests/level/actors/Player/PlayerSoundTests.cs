/*
 * Checks when the player's breath and heartbeat are heard, and whose ears the game is heard with.
 * Become dispatches a state change on the monster in place of a real hunt, and IsHeard asks the
 * SoundService whether the clip is playing. The sounds are not expected to change at once, so
 * about 0.3 seconds pass before they are read.
 */
namespace Noxel.Tests.Level.Actors.Player;

/// <summary>The monster stands in its lair and does nothing. The player's breath quickens within 13 m of its way.</summary>
public sealed class PlayerSoundTests : HuntFixture
{
    /// <summary>
    /// The two extra floors give the player something to stand on outside the room: one level with
    /// it at x = 9, one 3 m higher at x = -9. The second that passes at the end runs before each
    /// test, as xUnit builds the class anew for each.
    /// </summary>
    public PlayerSoundTests() : base("""
        <object name="pfIsland" layer="12" tag="Ground"><Transform position="9 0 -4"/><BoxCollider center="0 -0.1 0" size="3 0.2 3"/></object>
        <object name="pfUpstairs" layer="12" tag="Ground"><Transform position="-9 3 -4"/><BoxCollider center="0 -0.1 0" size="3 0.2 3"/></object>
        """) => Seconds(1);

    private static bool Breath => IsHeard(Sounds.BREATH);
    private static bool Heart => IsHeard(Sounds.HEART_ATTACK);

    [Theory]
    [InlineData(1, 0, 4, true)]
    [InlineData(1, 0, 12, false)]
    [InlineData(9, 0, -4, true)]
    [InlineData(-9, 3, -4, false)]
    public void Breath_quickens_near_the_monster_on_the_same_floor(float x, float y, float z, bool near)
    {
        Player.SetPosition(new Position(x, y, z));
        Seconds(0.3f);
        Assert.Equal((near, false), (Breath, Heart));
    }

    [Fact]
    public void Breath_is_held_while_the_monster_strikes_or_lies_stunned()
    {
        Put(1, 4);
        foreach (var state in new[] { MonsterState.ATTACKING, MonsterState.ATTACKED, MonsterState.VICTORY, MonsterState.STUNNED })
        {
            // Going back to patrolling starts the breath again each round, so the silence that
            // follows comes from the state under test and not from the one before.
            Become(MonsterState.PATROLLING);
            Assert.True(Breath);
            Become(state);
            Assert.False(Breath, $"{state}");
        }
    }

    [Fact]
    public void The_heart_beats_from_the_first_chase_until_the_monster_gives_up()
    {
        // The rows are one continuous story and must stay in order. PURSUE is silent before the
        // first chase and beats after it, and SEARCH_SAFE_PLACE is silent again once PATROLLING
        // has ended the hunt.
        foreach (var (state, beats) in new[]
        {
            (MonsterState.PURSUE, false), (MonsterState.CHASING_PLAYER, true), (MonsterState.PURSUE, true),
            (MonsterState.SEARCH_SAFE_PLACE, true), (MonsterState.PATROLLING, false), (MonsterState.SEARCH_SAFE_PLACE, false),
        })
        {
            Become(state);
            // The state is on both sides only so that a failure names it.
            Assert.Equal((state, beats), (state, Heart));
        }
    }

    [Fact]
    public void The_dead_are_silent_and_so_is_the_body_behind_a_scene()
    {
        Put(1, 4);
        Become(MonsterState.CHASING_PLAYER);
        Assert.Equal((true, true), (Breath, Heart));
        Player.Die();
        // The chase is announced again after the death, to show that a new state does not wake the
        // sounds of a dead player.
        Become(MonsterState.CHASING_PLAYER);
        Assert.Equal((false, false), (Breath, Heart));

        Player.Spawn(new Position(1, 0, 4));
        Become(MonsterState.CHASING_PLAYER);
        Assert.Equal((true, true), (Breath, Heart));
        House.WorldEnabled = false;
        Seconds(0.3f);
        Assert.Equal((false, false), (Breath, Heart));
        House.WorldEnabled = true;
        Seconds(0.3f);
        Assert.True(Breath);
    }

    [Fact]
    public void Stopping_all_sounds_does_not_silence_the_players_body_for_good()
    {
        Put(1, 4);
        Seconds(0.3f);
        // This also stops the looping breath, which has to start again by itself while the monster
        // is still near.
        Get<SoundService>().StopAllSounds();
        Seconds(0.3f);
        Assert.True(Breath);
        Get<PauseService>().Pause();
        Get<PauseService>().ResumeGame();
        // Looks for a source that really plays in a loop, as the service's own answer would not
        // show whether the sound came back after the pause.
        Assert.Contains(Get<AudioService>().Object.AllInChildren<SoundSource>(), source => source is { Playing: true, Loop: true });
    }

    [Fact]
    public void The_game_is_heard_with_the_players_ears_as_long_as_the_house_is_there()
    {
        // The listener is inactive while the house is there, so it is found only when inactive
        // objects are searched too.
        var menuEars = Get<AudioService>().Object.InChildren<SoundListener>(inactive: true)!.Object;
        Assert.False(menuEars.Active);
        House.WorldEnabled = false;
        Assert.True(menuEars.Active);
        House.WorldEnabled = true;
        Assert.False(menuEars.Active);
        EngineObject.Destroy(House.Object);
        Frames(2);
        Assert.True(menuEars.Active);
    }

    private static bool IsHeard(Sound sound) => Get<SoundService>().IsClipPlaying(sound.SoundName);

    private void Become(MonsterState state)
    {
        // Only the event is sent and the monster itself does not act, so the sounds have to follow
        // the event.
        Monster.Dispatch(new MonsterStateEvent(MonsterStateEvent.CHANGED, state));
        Seconds(0.3f);
    }
}
