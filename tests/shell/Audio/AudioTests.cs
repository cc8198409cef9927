/*
 * Checks which music and sounds are playing, and how loud, while Seconds moves the time on. The
 * tests give orders to MusicService, SoundService, AudioService and the settings, then look at the
 * SoundSource children of the audio object, which show the outcome whichever service started them.
 * Fades need time to pass, so most checks depend on the seconds spent before them.
 */
namespace Noxel.Tests.Shell.Audio;

public class AudioTests : UiFixture
{
    public AudioTests() => Get<MusicService>().Configure();

    /// <summary>
    /// Sources without a clip are listed as "click", so that they are not overlooked.
    /// </summary>
    private static string[] Heard => [.. Get<AudioService>().Object.AllInChildren<SoundSource>().Where(source => source.Playing).Select(source => source.Clip?.Name ?? "click")];

    [Fact]
    public void The_theme_that_was_asked_for_last_plays_alone_in_the_end()
    {
        Get<MusicService>().PlayMusic(MusicPrefabs.MAIN_THEME);
        Get<MusicService>().PlayMusic(MusicPrefabs.GAME_THEME);
        Seconds(4);
        Assert.Equal(["sndAmbientTheme"], Heard);
        Get<MusicService>().PlayMusic(MusicPrefabs.MAIN_THEME);
        Seconds(1);
        // One second into the change the old theme is still fading out beside the new one; three
        // seconds later it has stopped.
        Assert.Equal(2, Heard.Length);
        Seconds(3);
        Assert.Equal(["sndMainTheme"], Heard);
    }

    [Theory]
    [InlineData(0.5f)]
    [InlineData(2.5f)]
    public void However_soon_the_next_theme_comes_the_music_never_jumps(float soon)
    {
        Get<MusicService>().PlayMusic(MusicPrefabs.MAIN_THEME);
        Seconds(soon);
        // Measured before the switch, so that a jump caused by the call itself is caught in the
        // first step.
        var before = Loudness();
        Get<MusicService>().PlayMusic(MusicPrefabs.GAME_THEME);
        for (var i = 0; i < 200; i++)
        {
            Seconds(0.02f);
            var now = Loudness();
            // A theme missing on one side counts as volume 0, so starting or stopping a source at
            // an audible level is a jump too. At 0.05 a step, a full fade needs at least 20 steps,
            // or 0.4 seconds.
            foreach (var theme in now.Keys.Union(before.Keys))
                Assert.InRange(Math.Abs(now.GetValueOrDefault(theme) - before.GetValueOrDefault(theme)), 0, 0.05f);
            before = now;
        }
        Assert.Equal(1, before["sndAmbientTheme"]);

        // ToDictionary throws on a repeated key, so the test also fails when one theme plays from
        // two sources at once.
        static Dictionary<string, float> Loudness() => Get<AudioService>().Object.AllInChildren<SoundSource>()
            .Where(source => source.Playing && source.Clip != null).ToDictionary(source => source.Clip!.Name, source => source.Volume);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    public void Music_can_be_faded_out_while_it_is_still_fading_in(float after)
    {
        Get<MusicService>().PlayMusic(MusicPrefabs.GAME_THEME);
        Seconds(after);
        Get<AudioService>().FadeAndStopMusic();
        // The fade takes more than one second and at most 3.5, whether the theme was still rising
        // or had long been playing.
        Seconds(1);
        Assert.Equal(["sndAmbientTheme"], Heard);
        Seconds(2.5f);
        Assert.Empty(Heard);
        Get<MusicService>().ResumeMusic();
        Seconds(1);
        Assert.Equal(["sndAmbientTheme"], Heard);
        // After one second the resumed theme is only partly up, which shows that it fades in again
        // and does not return at full volume.
        Assert.InRange(Get<AudioService>().Object.AllInChildren<SoundSource>().Single(source => source.Playing).Volume, 0.2f, 0.5f);
    }

    [Fact]
    public void Music_follows_the_setting_and_remembers_its_theme()
    {
        Get<TechSettingsService>().ChangeMusicMode(false);
        // Asked for while music is off, the theme stays silent but is remembered and starts when
        // the setting is turned on.
        Get<MusicService>().PlayMusic(MusicPrefabs.MAIN_THEME);
        Seconds(1);
        Assert.Empty(Heard);
        // With the time scale at 0, as in a stopped game, music must still start.
        Clock.TimeScale = 0;
        Get<TechSettingsService>().ChangeMusicMode(true);
        Seconds(4);
        Assert.Equal(["sndMainTheme"], Heard);
        Get<TechSettingsService>().ChangeMusicMode(false);
        // No time passes before this check: switching off silences at once, without a fade.
        Assert.Empty(Heard);
    }

    [Fact]
    public void A_click_of_the_interface_plays_once_and_to_its_end_and_obeys_the_setting()
    {
        var clicks = Get<ISoundDataSource>();
        var click = Assets.Get<AudioClip>("Embeded/Audio/Sound/QuestDone")!;
        clicks.PlaySound(click);
        clicks.PlaySound(click);
        // Stopping all sounds must not cut off a click of the interface, and the two requests
        // above share one playing source.
        Get<SoundService>().StopAllSounds();
        Seconds(0.1f);
        var track = Assert.Single(Get<AudioService>().Object.AllInChildren<SoundSource>(), source => source.Playing);
        Get<TechSettingsService>().ChangeSoundMode(false);
        // The setting mutes the source and leaves it running, so the same one can be heard again
        // when sound returns.
        Assert.True(track.Mute);
        Get<TechSettingsService>().ChangeSoundMode(true);
        Assert.False(track.Mute);
    }

    [Fact]
    public void A_preloaded_sound_plays_once_at_a_time_and_only_with_sound_on()
    {
        var sounds = Get<SoundService>();
        Seconds(1);
        Get<TechSettingsService>().ChangeSoundMode(false);
        sounds.PlaySound(Sounds.BREATH);
        Assert.Empty(Heard);
        Get<TechSettingsService>().ChangeSoundMode(true);
        sounds.PlaySound(Sounds.BREATH);
        sounds.PlaySound(Sounds.BREATH);
        // Stopping a sound that is not playing must leave the other one alone.
        sounds.StopSound(Sounds.HEART_ATTACK);
        Assert.Equal(["FrequentBreathing"], Heard);
        sounds.StopSound(Sounds.BREATH);
        Seconds(0.1f);
        Assert.Empty(Heard);
    }
}
