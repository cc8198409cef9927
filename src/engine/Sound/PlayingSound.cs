namespace Engine;

/// <summary>One sound that a source plays. Its time runs by the clock, with a sound device and without.</summary>
internal sealed class PlayingSound(AudioClip clip, bool once, float time, float pitch)
{
    private float _time = time;
    private long _since = Clock.PlayedMicros;

    public AudioClip Clip => clip;

    public float Pitch => pitch;

    /// <summary>A sound beside the source's own clip; it never repeats.</summary>
    public bool Once => once;

    /// <summary>The backend's number; 0 before it has begun there.</summary>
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

    /// <summary>A clip that has repeated counts as in its first pass again.</summary>
    public void ForgetPasses() => SetTime(Time % clip.Length);

    private void SetTime(float time) => (_time, _since) = (time, Clock.PlayedMicros);
}
