/*
 * Measures how long camera scenes and screen effects last and what they leave behind. Took is the
 * common yardstick: it waits for a promise and returns the game time that went by. Callers chain
 * on these promises, so the tests also fix which of them resolve when effects are stopped or
 * switched off.
 */
namespace Noxel.Tests.Level.Actors.Player;

/// <summary>Scenes and effects that the player sees, and how long callers wait for them.</summary>
public sealed class ScenesOfTheBodyTests() : RoomFixture("")
{
    private static readonly Vector3 _goal = new(2, 1, 2);

    private static ScreenEffectService Effects => Get<ScreenEffectService>();
    private static bool Foggy => Scenes.Find("pfScreenEffectFog") is { Active: true };

    [Fact]
    public void The_view_comes_near_its_goal_in_its_time()
    {
        var (eyes, service) = (Player.MainCamera.Transform, Get<CameraEffectService>());
        // Each scene is wrapped in a function so that it starts only in its own round, after the
        // camera has been reset. The seconds are what the caller waits, not always the 2 passed
        // in: jumping off takes 0.6 and coming down 1.
        foreach (var (play, seconds, goal) in new (Func<IPromise>, float, Vector3)[]
        {
            (() => service.PlayFallDownCameraAnimation(_goal, 2), 2, _goal),
            (() => service.PlayClimbUpCameraAnimation(_goal, 2), 2, _goal),
            (() => service.PlayLookBackCameraAnimation(_goal, 2), 2, _goal),
            (() => service.PlayJumpOffCameraAnimation(_goal, 2), 0.6f, _goal),
            (() => service.PlayComeDownCameraAnimation(_goal, 2), 1, _goal),
            (() => service.PlayLookDownOnObjectAnimation(2), 2, new(0, 1.7f, 0)),
            (() => service.PlayDeathCameraAnimation(2), 2, new(0, 0.5f, 0)),
        })
        {
            Player.ResetCamera();
            // The way is measured before the scene starts, as the share left over depends on it:
            // exp(-4), about 2 percent, after 2 seconds, but exp(-1.2), about 30 percent, after
            // 0.6.
            var way = Vector3.Distance(eyes.Position, goal);
            Assert.Equal(seconds, Took(play()), 0.05f);
            // Each second the view closes in by twice the distance that is left.
            Assert.Equal(way * MathF.Exp(-2 * seconds), Vector3.Distance(eyes.Position, goal), 0.1f);
        }
    }

    [Fact]
    public void A_player_who_falls_keeps_his_eyes_on_the_breaking_floor()
    {
        var below = new SceneObject("below");
        below.Transform.Position = new(0, -3, 1);
        Took(Get<PlayerService>().PlayLookDownOnObjectAnimation(below, locked: false));
        var down = Pitch();
        Assert.InRange(down, 50, 60);
        Get<PlayerService>().JumpOff(below).Done();
        Frames(1);
        // One frame into the jump the view may have risen by at most 5 degrees, so the scene goes
        // on from where the player was looking and does not begin level.
        Assert.InRange(Pitch(), down - 5, down);

        float Pitch() => Player.MainCamera.Transform.Euler.X;
    }

    [Theory]
    [InlineData(NoxelScreenEffect.DIE, 2)]
    [InlineData(NoxelScreenEffect.HIT, 0.5f)]
    [InlineData(NoxelScreenEffect.START_ITERATION, 3)]
    [InlineData(NoxelScreenEffect.BLACK_ITERATION_SCREEN, 3)]
    public void An_effect_lifts_the_fog_and_ends_by_itself(NoxelScreenEffect effect, float seconds)
    {
        Effects.ShowScreenEffectFog();
        var played = Effects.PlayEffect(effect);
        // The effect is already running during these frames, so the time measured below is
        // slightly short. The tolerance of 0.15 covers that.
        Frames(3);
        Assert.False(Foggy);
        Assert.Equal(seconds, Took(played), 0.15f);
        // The promise resolves before the effect's object is gone, so a little more time is needed
        // until nothing is left.
        Seconds(0.6f);
        Assert.Empty(Effects.Object.AllInChildren<INoxelScreenEffect>());
    }

    [Fact]
    public void Hiding_and_traps_are_seen_until_they_are_stopped()
    {
        var (hidden, trapped) = (false, false);
        Effects.PlayEffect(NoxelScreenEffect.SAFE_PLACE).Done(() => hidden = true);
        Effects.PlayEffect("trap_capture").Done(() => trapped = true);
        Seconds(4);
        Assert.Equal((false, false), (hidden, trapped));
        Assert.Equal(1, Took(Effects.StopAllEffects()), 0.1f);
        Seconds(0.1f);
        // Stopping resolves the promise of the hiding effect but not that of the trap, although
        // both are gone from the screen. What has to follow a trap must not hang on its promise.
        Assert.Equal((true, false), (hidden, trapped));
        Assert.Empty(Effects.Object.AllInChildren<INoxelScreenEffect>());
    }

    [Fact]
    public void The_morning_is_heard_as_soon_as_it_is_seen()
    {
        // Muted first, so that full volume afterwards can only come from the effect.
        Get<AudioService>().Mute();
        Effects.PlayEffect(NoxelScreenEffect.START_ITERATION).Done();
        Seconds(0.1f);
        Assert.Equal(1, Mixer.MasterVolume);
    }

    [Fact]
    public void No_effect_plays_while_effects_are_switched_off_and_a_wrong_name_throws()
    {
        Assert.Throws<ArgumentException>(() => Effects.PlayEffect("blindness"));
        Effects.EffectsEnabled = false;
        // With effects off the promise resolves at once and the name is not checked, so the same
        // wrong name that threw above passes here.
        Assert.Equal(0, Took(Effects.PlayEffect("blindness")));
        Assert.Equal(0, Took(Effects.PlayEffect(NoxelScreenEffect.TRAP_CAPTURE)));
    }

    /// <summary>Seconds of game time until the promise resolves.</summary>
    private float Took(IPromise promise)
    {
        var start = Clock.Time;
        // Then gives the promise a value for Wait to return. A rejected promise fails here instead
        // of passing for a finished scene.
        Assert.Null(Wait(promise.Then(() => true)).Error);
        return Clock.Time - start;
    }
}
