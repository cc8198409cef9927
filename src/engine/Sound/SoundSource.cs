namespace Engine;

/// <summary>Plays sounds at the place of its object. Ignores the time scale: a paused game pauses its sources itself.</summary>
public class SoundSource : SceneComponent
{
    private float _volume = 1;
    private bool _loop;

    public AudioClip? Clip { get; set; }

    /// <summary>When this is switched off, the clip still plays to its end.</summary>
    public bool Loop
    {
        get => _loop;
        set
        {
            if (_loop && !value) Own?.ForgetPasses();
            _loop = value;
        }
    }

    public bool Mute { get; set; }

    /// <summary>Starts the clip whenever the source becomes active.</summary>
    public bool PlayOnEnable { get; set; }

    /// <summary>Whether distance and direction are heard. Off for music and the like.</summary>
    public bool In3D { get; set; }

    public float Volume
    {
        get => _volume;
        set => _volume = Math.Clamp(value, 0, 1);
    }

    /// <summary>Pitch of sounds that begin from now on. Values between 0.94 and 1.06 make one clip sound like several.</summary>
    public float Pitch { get; set; } = 1;

    /// <summary>Each single sound is higher or lower by up to this share, so that none is quite like the one before.</summary>
    public float PitchSpread { get; set; }

    /// <summary>Whether walls between the source and the listener leave its sounds clear.</summary>
    public bool Unmuffled { get; set; }

    /// <summary>Metres at which a sound in the scene can no longer be heard.</summary>
    public float Range { get; set; } = 15;

    /// <summary>Seconds from the start of the clip.</summary>
    public float Time
    {
        get => Own is not { } own ? 0 : Loop ? own.Time % own.Clip.Length : own.Time;
        set
        {
            if (Own is not { } own) return;
            var paused = own.Paused;
            Stop(own);
            Begin(own.Clip, once: false, Math.Max(0, value));
            if (paused) Own?.Pause(true);
        }
    }

    /// <summary>Whether the clip or any single sound is on its way; false while paused.</summary>
    public bool Playing
    {
        get
        {
            foreach (var sound in Sounds)
            {
                if (!sound.Paused && !Ended(sound)) return true;
            }
            return false;
        }
    }

    internal List<PlayingSound> Sounds { get; } = [];

    /// <summary>How much lies between source and listener, from 0 to 1; changes slowly.</summary>
    internal float Muffled { get; set; }

    private PlayingSound? Own
    {
        get
        {
            foreach (var sound in Sounds)
            {
                if (!sound.Once) return sound;
            }
            return null;
        }
    }

    /// <summary>Starts the clip from its beginning.</summary>
    public void Play()
    {
        if (Own is { } own) Stop(own);
        if (Clip != null) Begin(Clip, once: false, 0);
    }

    /// <summary>Plays a sound to its end, beside everything else that the source plays.</summary>
    /// <param name="clip">Null plays nothing.</param>
    /// <param name="pitch">Multiplied by the pitch of the source.</param>
    public void PlayOnce(AudioClip? clip, float pitch = 1)
    {
        // Random numbers of its own: a sound must not change what the game's random numbers decide.
        if (clip != null) Begin(clip, once: true, 0, pitch * (1 + PitchSpread * (2 * Random.Shared.NextSingle() - 1)));
    }

    public void Pause()
    {
        foreach (var sound in Sounds) sound.Pause(true);
    }

    public void Unpause()
    {
        foreach (var sound in Sounds) sound.Pause(false);
    }

    /// <summary>Stops everything that the source plays.</summary>
    public void Halt()
    {
        for (var i = Sounds.Count - 1; i >= 0; i--) Stop(Sounds[i]);
    }

    internal bool Ended(PlayingSound sound) => (sound.Once || !Loop) && sound.Time >= sound.Clip.Length;

    internal void Stop(PlayingSound sound)
    {
        Sounds.Remove(sound);
        SoundSystem.Current?.End(sound);
    }

    internal override void OnRunning(bool running)
    {
        SoundSystem.Current?.Change(this, running);
        if (!running) Halt();
        else if (PlayOnEnable) Play();
    }

    private void Begin(AudioClip clip, bool once, float time, float pitch = 1)
    {
        if (Running) Sounds.Add(new PlayingSound(clip, once, time, Math.Clamp(Pitch * pitch, 0.25f, 4)));
    }
}
