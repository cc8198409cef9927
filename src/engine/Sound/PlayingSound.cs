namespace Engine;

/// <summary>One sound that a source plays. Its time runs by the clock, so it also ends when there is no sound device.</summary>
internal sealed class PlayingSound(AudioClip clip, bool once, float time, float pitch)
{
    private float _time = time;
    private long _since = Clock.PlayedMicros;

    public AudioClip Clip => clip;

    public float Pitch => pitch;

    /// <summary>A sound beside the source's own clip; it never repeats.</summary>
    public bool Once => once;

    /// <summary>The sound's number in the backend; 0 before the backend has started it.</summary>
    public int Voice { get; set; }
    public Voice Heard { get; set; }
    public bool Paused { get; private set; }

    /// <summary>Seconds from the start of the clip.</summary>
    public float Time => Paused ? _time : _time + (Clock.PlayedMicros - _since) / 1e6f * pitch;

    public void Pause(bool paused)
    {
        if (Paused == paused) return;
        SetTime(Time);
        Paused = paused;
    }

    /// <summary>Makes a clip that has repeated count as in its first pass, so that it plays to its end when the loop is switched off.</summary>
    public void ForgetPasses() => SetTime(Time % clip.Length);

    private void SetTime(float time) => (_time, _since) = (time, Clock.PlayedMicros);
}
