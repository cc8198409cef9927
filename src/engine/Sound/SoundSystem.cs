namespace Engine;

/// <summary>Finds out how each sound is heard, and ends those that are over.</summary>
internal sealed class SoundSystem : HostSystem
{
    // A sound gets no louder when it comes nearer than this, in metres.
    private const float Near = 1;

    private const int FramesBetweenChecks = 12;

    private readonly ISoundBackend? _backend;
    private readonly List<SoundSource> _sources = [];
    private readonly List<SoundListener> _listeners = [];
    private readonly RayHit[] _hits = new RayHit[4];
    private float _master = Mixer.MasterVolume;

    public SoundSystem(ISoundBackend? backend) => (_backend, Current) = (backend, this);

    public static SoundSystem? Current { get; private set; }

    private SoundListener? Listener => _listeners.Count > 0 ? _listeners[^1] : null;

    public void Change(SoundSource source, bool running)
    {
        if (running) _sources.Add(source);
        else _sources.Remove(source);
    }

    public void Change(SoundListener listener, bool running)
    {
        if (running) _listeners.Add(listener);
        else _listeners.Remove(listener);
    }

    public void End(PlayingSound sound)
    {
        if (sound.Voice != 0) _backend?.End(sound.Voice);
        sound.Voice = 0;
    }

    public override void PlaySounds()
    {
        // After a frame that took long the volume must not jump.
        var step = Mixer.Glide > 0 ? MathF.Min(Clock.RealDelta, 0.1f) / Mixer.Glide : 1;
        _master = Math.Clamp(Math.Clamp(Mixer.MasterVolume, 0, 1), _master - step, _master + step);
        for (var i = 0; i < _sources.Count; i++)
        {
            var source = _sources[i];
            for (var k = source.Sounds.Count - 1; k >= 0; k--)
            {
                if (source.Ended(source.Sounds[k])) source.Stop(source.Sounds[k]);
            }
            if (_backend != null && source.Sounds.Count > 0) Play(source, i);
        }
    }

    public override void End()
    {
        Current = null;
        (_backend as IDisposable)?.Dispose();
    }

    private void Play(SoundSource source, int number)
    {
        var heard = Hear(source, number);
        foreach (var sound in source.Sounds)
        {
            var voice = heard with { Loop = source.Loop && !sound.Once, Paused = sound.Paused || Clock.Still, Pitch = sound.Pitch };
            if (sound.Voice == 0)
            {
                sound.Voice = _backend!.Start(sound.Clip, voice with { Time = sound.Time });
                sound.Heard = voice;
            }
            else if (sound.Heard != voice)
            {
                _backend!.Change(sound.Voice, voice);
                sound.Heard = voice;
            }
        }
    }

    private Voice Hear(SoundSource source, int number)
    {
        var volume = source.Mute ? 0 : source.Volume * _master;
        if (!source.In3D) return new Voice(volume);
        if (Listener is not { } listener) return new Voice(0);
        var way = source.Transform.Position - listener.Transform.Position;
        var distance = way.Length();
        var left = Math.Clamp(1 - (distance - Near) / Math.Max(0.1f, source.Range - Near), 0, 1);
        if (left > 0)
        {
            // When a sound begins, look for walls at once, or it would begin clear and then turn dull. Later checks are rare, and change it slowly.
            if (source.Sounds.Exists(static sound => sound.Voice == 0)) source.Muffled = WallsBetween(source, listener, way, distance);
            else if ((Clock.Frame + number) % FramesBetweenChecks == 0) source.Muffled += (WallsBetween(source, listener, way, distance) - source.Muffled) * 0.6f;
        }
        // The nearer a sound is to the listener, the more it is heard on both sides.
        var side = distance < 0.01f ? 0 : Vector3.Dot(way / distance, listener.Transform.Right) * Math.Min(1, distance / Near);
        // Walls make a sound not only duller but also quieter.
        var muffled = Math.Min(1, (source.Unmuffled ? 0 : source.Muffled) + listener.Cover);
        return new Voice(volume * left * left * (1 - 0.4f * muffled), side * 0.8f, muffled);
    }

    private float WallsBetween(SoundSource source, SoundListener listener, Vector3 way, float distance)
    {
        if (distance < 0.5f) return 0;
        var walls = 0;
        var count = Physics.Ray(listener.Transform.Position, way, distance, _hits, LevelRules.Current.Muffling);
        for (var i = 0; i < count; i++)
        {
            // A door does not muffle its own creaking.
            if (distance - _hits[i].Distance > 0.3f && !IsPartOf(source.Object, _hits[i].Object)) walls++;
        }
        Array.Clear(_hits);
        return Math.Min(1, walls * 0.6f);
    }

    private static bool IsPartOf(SceneObject o, SceneObject other)
    {
        for (var at = o; at is not null; at = at.Parent)
        {
            if (ReferenceEquals(at, other)) return true;
        }
        for (var at = other; at is not null; at = at.Parent)
        {
            if (ReferenceEquals(at, o)) return true;
        }
        return false;
    }
}
