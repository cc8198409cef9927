/*
 * Checks how sound sources, the listener and the clock decide what is heard, and how voices are
 * mixed. Most tests start a clip, let frames of 0.02 seconds pass, and read the voice which the
 * engine last gave to the LoudspeakerDouble. Clip writes real WAV files for this, so loading and
 * decoding take part as well. The tests of MixedVoice need no frames and mix straight into a
 * buffer.
 */
namespace Engine.Tests;

public class SoundTests : HostFixture
{
    private readonly LoudspeakerDouble _speaker;
    private readonly SoundSource _source;

    public SoundTests() : base(sound: new LoudspeakerDouble())
    {
        // The base constructor has to receive the double before this class has a field to hold it,
        // so it is fetched back from the options.
        _speaker = (LoudspeakerDouble)Host.Options.Sound!;
        _source = new SceneObject("Source").Add<SoundSource>();
        _source.Clip = Clip("growl", 0.5f);
    }

    [Fact]
    public void A_clip_ends_by_its_length_also_while_the_game_is_paused()
    {
        Clock.TimeScale = 0;
        _source.Play();
        // 24 frames are 0.48 of the clip's 0.5 seconds. Two more make 0.52, and the voice is taken
        // away.
        Frames(24);
        Assert.True(_source.Playing);
        Assert.Equal(0.48f, _source.Time, 1e-3f);
        Frames(2);
        Assert.False(_source.Playing);
        Assert.Empty(_speaker.Voices);
    }

    [Fact]
    public void Without_the_focus_game_and_sounds_stand_still()
    {
        // As long as the window has never had the focus, the game goes on without it.
        Hands.Window.Focused = false;
        _source.Play();
        Frames(10);
        Assert.Equal(0.2f, Clock.Time, 1e-3f);
        Hands.Window.Focused = true;
        Frames(5);
        Hands.Window.Focused = false;
        Frames(1);
        // Taken one frame after the focus was lost, when game and sound already stand still.
        var (time, heard, real) = (Clock.Time, _source.Time, Clock.RealTime);
        Frames(100);
        Assert.Equal((time, heard, true), (Clock.Time, _source.Time, _speaker.Of("growl").Paused));
        // 100 frames of 0.02 seconds: the real time runs on while the game waits.
        Assert.Equal(real + 2, Clock.RealTime, 1e-3f);
        Hands.Window.Focused = true;
        // Six frames bring only 0.1 seconds, which is five frames, because the first one after the
        // return of the focus does not count yet.
        Frames(6);
        Assert.Equal((time + 0.1f, heard + 0.1f, false), (Clock.Time, _source.Time, _speaker.Of("growl").Paused));
    }

    [Fact]
    public void Single_sounds_play_to_their_end_beside_a_loop()
    {
        _source.Loop = true;
        _source.Play();
        _source.PlayOnce(Clip("step", 0.1f));
        _source.PlayOnce(Clip("creak", 0.1f));
        Frames(1);
        Assert.Equal(3, _speaker.Voices.Count);
        Assert.True(_speaker.Of("growl").Loop && !_speaker.Of("step").Loop);
        // One second is far longer than the single sounds of 0.1 seconds, so only the loop is
        // left.
        Frames(50);
        Assert.Single(_speaker.Voices);
        Assert.True(_source.Playing);
    }

    [Fact]
    public void Single_sounds_differ_a_little_in_pitch()
    {
        (_source.Pitch, _source.PitchSpread) = (0.8f, 0.1f);
        // Each clip has a name of its own, because the double finds a voice by its clip and allows
        // only one match.
        for (var i = 0; i < 20; i++) _source.PlayOnce(Clip("step" + i, 1), pitch: 1.5f);
        _source.Play();
        Frames(1);
        Assert.Equal(0.8f, _speaker.Of("growl").Pitch);
        var steps = Enumerable.Range(0, 20).Select(i => _speaker.Of("step" + i).Pitch).ToList();
        // The pitches of call and source multiply to 1.5 * 0.8 = 1.2, and the spread allows a
        // tenth either way: 1.08 to 1.32. The loop above keeps exactly 0.8.
        Assert.All(steps, pitch => Assert.InRange(pitch, 1.08f, 1.32f));
        Assert.True(steps.Max() - steps.Min() > 0.02f);
    }

    [Fact]
    public void A_loop_that_is_switched_off_plays_to_its_end()
    {
        _source.Loop = true;
        _source.Play();
        // 1.2 seconds are two passes of 0.5 and 0.2 of a third. That pass ends at 1.5, between the
        // checks at 1.4 and 1.6.
        Frames(60);
        _source.Loop = false;
        Frames(10);
        Assert.True(_source.Playing);
        Frames(10);
        Assert.False(_source.Playing);
    }

    [Fact]
    public void A_pause_keeps_the_place()
    {
        _source.Play();
        Frames(10);
        _source.Pause();
        Frames(100);
        // A paused source does not count as playing, but its voice stays with the speaker, so it
        // can go on from the same place.
        Assert.False(_source.Playing);
        Assert.True(_speaker.Of("growl").Paused);
        _source.Unpause();
        Assert.True(_source.Playing);
        Assert.Equal(0.2f, _source.Time, 1e-3f);
    }

    [Fact]
    public void Inactive_objects_are_silent_and_can_begin_to_play_when_activated()
    {
        _source.PlayOnEnable = true;
        _source.Object.Active = false;
        _source.Play();
        Frames(1);
        Assert.Empty(_speaker.Voices);
        _source.Object.Active = true;
        // Holds without a frame in between, because the activation itself starts the clip.
        Assert.True(_source.Playing);
    }

    [Fact]
    public void Distance_makes_a_sound_quieter_and_its_side_is_heard()
    {
        _source.In3D = true;
        _source.Loop = true;
        _source.Play();
        Frames(1);
        // There is no listener yet, so a sound in space is silent, though its voice exists.
        Assert.Equal(0, _speaker.Of("growl").Volume);

        var ears = new SceneObject("Ears").Add<SoundListener>();
        var near = HeardAt(new Vector3(2, 0, 0));
        Assert.True(near.Volume is > 0.7f and < 1 && near.Pan > 0.5f);
        Assert.True(HeardAt(new Vector3(-8, 0, 0)) is { Volume: > 0.1f and < 0.4f, Pan: < -0.5f });
        Assert.Equal(0, HeardAt(new Vector3(0, 0, 20)).Volume);
        // When the listener has turned round, a sound from his right comes from the left.
        ears.Transform.Euler = new Vector3(0, 180, 0);
        Assert.True(HeardAt(new Vector3(2, 0, 0)).Pan < -0.5f);
        Mixer.MasterVolume = 0;
        Assert.Equal(0, HeardAt(new Vector3(2, 0, 0)).Volume);
        // The volume is static and not part of this test's objects, so it is set back.
        Mixer.MasterVolume = 1;
    }

    [Fact]
    public void A_higher_sound_is_over_sooner()
    {
        _source.Pitch = 1.25f;
        _source.Play();
        // At this pitch the clip lasts 0.5 / 1.25 = 0.4 seconds, or 20 frames. It still plays
        // after 19 and is over after 22.
        Frames(19);
        Assert.True(_source.Playing);
        Assert.Equal(1.25f, _speaker.Of("growl").Pitch);
        Frames(3);
        Assert.False(_source.Playing);
    }

    [Fact]
    public void Covered_ears_hear_everything_dull()
    {
        var ears = new SceneObject("Ears").Add<SoundListener>();
        _source.In3D = true;
        _source.Loop = true;
        _source.Transform.Position = new Vector3(0, 0, 3);
        _source.Play();
        Frames(1);
        var clear = _speaker.Of("growl");
        ears.Cover = 0.3f;
        Frames(1);
        var dull = _speaker.Of("growl");
        Assert.True(dull.Muffled > clear.Muffled && dull.Volume < clear.Volume);
    }

    [Fact]
    public void A_wall_muffles_a_sound_behind_it_but_not_its_own()
    {
        new SceneObject("Ears").Add<SoundListener>();
        var wall = new SceneObject("Wall") { Layer = 12 }.Add<BoxCollider>();
        wall.Size = new Vector3(4, 4, 0.2f);
        // The wall stands halfway between the ears at 0 and the source at z = 4. The second source
        // sits on the wall's own object, whose collider must not muffle it.
        wall.Transform.Position = new Vector3(0, 0, 2);
        _source.In3D = true;
        _source.Transform.Position = new Vector3(0, 0, 4);
        _source.Play();
        var door = wall.Object.Add<SoundSource>();
        door.In3D = true;
        door.PlayOnce(Clip("door", 1));
        Frames(1);
        Assert.True(_speaker.Of("growl").Muffled > 0.5f);
        Assert.Equal(0, _speaker.Of("door").Muffled);
    }

    [Fact]
    public void Clips_tell_their_length_and_decode_their_samples()
    {
        var clip = Clip("tone", 0.25f);
        Assert.Equal(0.25f, clip.Length, 1e-3f);
        Assert.Equal((1, 8000, 2000), (clip.Samples.Channels, clip.Samples.Rate, clip.Samples.Count));
        var text = Path.Combine(DataFolder, "text.ogg");
        File.WriteAllText(text, "no sound");
        Assert.Null(AudioClip.FromFile(text));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_mixed_loop_has_no_seam_and_an_end_no_click(bool loop)
    {
        // One whole wave, so that a loop without a gap is a smooth wave for ever.
        var wave = new AudioSamples(1, 48000, [.. Enumerable.Range(0, 480).Select(i => (short)(10000 * Math.Sin(i * Math.Tau / 480)))]);
        var voice = new MixedVoice(Task.FromResult(wave), new Voice(1, Loop: loop));
        // Left and right samples alternate, so 1024 steps take 2048 places and the left side is at
        // the even ones.
        var buffer = new float[2 * 1024];
        Assert.Equal(loop, voice.Mix(buffer, 48000));
        var steepest = 0f;
        for (var i = 1; i < 1024; i++) steepest = Math.Max(steepest, Math.Abs(buffer[i * 2] - buffer[i * 2 - 2]));
        // The wave itself changes by about 0.004 at most from one sample to the next, so a larger
        // jump would be a seam or a click.
        Assert.True(steepest < 0.01f);
        // Step 600 is a quarter into the second wave, at its peak. Without a loop the sound ended
        // at 480 and this place is silent.
        Assert.Equal(loop, Math.Abs(buffer[2 * 600]) > 0.01f);
        if (!loop) return;
        voice.Ending = true;
        // Emptied so that the check below sees only what the ending voice wrote. It must fade out
        // within this one buffer and report its end.
        Array.Clear(buffer);
        Assert.False(voice.Mix(buffer, 48000));
        Assert.True(Math.Abs(buffer[^1]) < 0.001f);
    }

    /// <summary>
    /// Each step moves on by 192000 / 48000 * 2 = 8 samples, so loops of 1 or 3 samples wrap
    /// several times in one step. An empty loop must end instead of going round for ever.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    [InlineData(3, true)]
    public void Loops_shorter_than_a_step_are_mixed_too(int samples, bool goesOn)
    {
        var voice = new MixedVoice(Task.FromResult(new AudioSamples(1, 192000, new short[samples])), new Voice(1, Loop: true, Pitch: 2));
        Assert.Equal(goesOn, voice.Mix(new float[2 * 64], 48000));
    }

    private Voice HeardAt(Vector3 place)
    {
        _source.Transform.Position = place;
        // The new place reaches the speaker only with the next frame.
        Frames(1);
        return _speaker.Of("growl");
    }

    /// <summary>A quiet tone as a file.</summary>
    private AudioClip Clip(string name, float seconds)
    {
        // Two bytes for each sample, 8000 samples a second: half a second gives 8000 bytes.
        var size = (int)(seconds * 8000) * 2;
        var path = Path.Combine(DataFolder, name + ".wav");
        // The block closes the file before it is read again below.
        using (var file = new BinaryWriter(File.Create(path)))
        {
            // Byte literals are written as they are, while a string would get its length in front
            // and spoil the header.
            file.Write("RIFF"u8);
            // The RIFF size leaves out its own first 8 bytes: 44 bytes of header less 8, plus the
            // samples.
            file.Write(36 + size);
            file.Write("WAVEfmt "u8);
            file.Write(16);
            // The casts choose the overload that writes two bytes. The fields are PCM, one
            // channel, rate, bytes per second, bytes per sample and bits per sample.
            file.Write((short)1);
            file.Write((short)1);
            file.Write(8000);
            file.Write(16000);
            file.Write((short)2);
            file.Write((short)16);
            file.Write("data"u8);
            file.Write(size);
            for (var i = 0; i < size / 2; i++) file.Write((short)(1000 * Math.Sin(i * 0.3)));
        }
        return AudioClip.FromFile(path)!;
    }
}
