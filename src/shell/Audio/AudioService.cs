using System.Collections;

namespace Noxel.Core.Audio.Service;

/// <summary>Plays music, fading one theme into the next, and sounds that come from no place in the house, on numbered tracks.</summary>
public sealed class AudioService : SceneComponent
{
    /// <summary>The track of the interface. <see cref="StopAllSounds"/> spares it, so that the last click is heard to its end.</summary>
    public const int INTERFACE_TRACK = 0;

    /// <summary>Seconds in which all sounds fade from silence to full volume or back.</summary>
    private const float MuteTime = 1.5f;

    private readonly Listening _listening = new();
    private readonly Dictionary<int, SoundSource> _tracks = [];
    [Inject] private TechSettingsService _techSettingsService = null!;
    private SoundSource _musicSource1 = null!;
    private SoundSource _musicSource2 = null!;
    private SoundListener _menuAudioListener = null!;
    private float _crossFadeTime = 3;
    private SoundSource _activeMusicSource = null!;
    private SoundSource _inactiveMusicSource = null!;
    private AudioClip? _theme;
    private Routine? _musicFade;
    private bool _soundMute;
    private bool _musicMute;

    public bool SoundMute
    {
        get => _soundMute;
        set
        {
            _soundMute = value;
            ApplyMute();
        }
    }

    public bool MusicMute
    {
        get => _musicMute;
        set
        {
            _musicMute = value;
            (_musicSource1.Mute, _musicSource2.Mute) = (value, value);
        }
    }

    private bool Silent => _soundMute || !_techSettingsService.IsSoundEnabled();

    /// <summary>Single sounds on the same track are heard together; a looped sound replaces the track's previous loop.</summary>
    public void PlaySound(AudioClip clip, int track, bool loop)
    {
        if (!_tracks.TryGetValue(track, out var source)) _tracks.Add(track, source = NewSource(clip.Name));
        if (!loop)
        {
            source.PlayOnce(clip);
            return;
        }
        (source.Clip, source.Loop) = (clip, true);
        source.Play();
    }

    public void StopSound(int trackNumber)
    {
        if (_tracks.Remove(trackNumber, out var source)) Destroy(source.Object);
    }

    public void PauseSound()
    {
        foreach (var source in _tracks.Values) source.Pause();
    }

    public void ResumeSound()
    {
        foreach (var source in _tracks.Values) source.Unpause();
    }

    public void StopAllSounds()
    {
        foreach (var track in _tracks.Keys.Where(track => track != INTERFACE_TRACK).ToList()) StopSound(track);
    }

    public void SetVolume(int trackNumber, float volume)
    {
        if (_tracks.TryGetValue(trackNumber, out var source)) source.Volume = volume;
    }

    /// <summary>Fades to another theme. A theme that is already playing goes on.</summary>
    /// <param name="offset">Seconds from the theme's start.</param>
    public void PlayMusic(AudioClip clip, float offset)
    {
        if (clip == _theme) return;
        _theme = clip;
        _musicFade?.Stop();
        _musicFade = Run(CrossFade(clip, offset));
    }

    public void PauseMusic()
    {
        _theme = null;
        _musicSource1.Pause();
        _musicSource2.Pause();
    }

    public void ResumeMusic()
    {
        _musicSource1.Unpause();
        _musicSource2.Unpause();
    }

    public void StopMusic()
    {
        _theme = null;
        _musicFade?.Stop();
        _musicSource1.Halt();
        _musicSource2.Halt();
    }

    /// <summary>Fades out both sources, because the change from one theme to the next may still be under way.</summary>
    public void FadeAndStopMusic()
    {
        _theme = null;
        _musicFade?.Stop();
        _musicFade = Run(FadeOut());
    }

    /// <summary>Fades out all sounds and music.</summary>
    public void Mute() => Mixer.MasterVolume = 0;

    public void UnMute() => Mixer.MasterVolume = 1;

    /// <summary>Called when a level starts, because there the player has a listener of his own.</summary>
    public void DisableMenuAudioListener() => _menuAudioListener.Object.Active = false;

    public void EnableMenuAudioListener() => _menuAudioListener.Object.Active = true;

    protected override void OnCreated()
    {
        (_activeMusicSource, _inactiveMusicSource) = (_musicSource1, _musicSource2);
        Mixer.Glide = MuteTime;
    }

    protected override void OnStarted() => _listening.To<SettingsEvent>(_techSettingsService, SettingsEvent.CHANGED, _ => ApplyMute());

    protected override void OnDestroyed() => _listening.End();

    private void ApplyMute()
    {
        foreach (var source in _tracks.Values) source.Mute = Silent;
    }

    private SoundSource NewSource(string name)
    {
        var holder = new SceneObject(name);
        holder.Transform.SetParent(Transform, false);
        var source = holder.Add<SoundSource>();
        source.Mute = Silent;
        return source;
    }

    private IEnumerator CrossFade(AudioClip clip, float offset)
    {
        // If the last change of themes is still under way, the theme that is louder by now fades out; the other one breaks off.
        if (Heard(_inactiveMusicSource) > Heard(_activeMusicSource))
            (_activeMusicSource, _inactiveMusicSource) = (_inactiveMusicSource, _activeMusicSource);
        (_inactiveMusicSource.Clip, _inactiveMusicSource.Volume) = (clip, 0);
        _inactiveMusicSource.Play();
        if (offset > 0) _inactiveMusicSource.Time = offset;
        var loudest = _activeMusicSource.Volume;
        // This volume also sets the pace when no theme is playing: the new theme then fades in over the same time.
        while (_activeMusicSource.Volume > 0)
        {
            _activeMusicSource.Volume -= Clock.RealDelta / _crossFadeTime;
            _inactiveMusicSource.Volume = 1 - _activeMusicSource.Volume / loudest;
            yield return null;
        }
        (_activeMusicSource, _inactiveMusicSource) = (_inactiveMusicSource, _activeMusicSource);
        _activeMusicSource.Volume = 1;
        _inactiveMusicSource.Halt();

        static float Heard(SoundSource source) => source.Playing ? source.Volume : 0;
    }

    private IEnumerator FadeOut()
    {
        while (_activeMusicSource.Volume > 0 || _inactiveMusicSource.Volume > 0)
        {
            _activeMusicSource.Volume -= Clock.RealDelta / _crossFadeTime;
            _inactiveMusicSource.Volume -= Clock.RealDelta / _crossFadeTime;
            yield return null;
        }
        _activeMusicSource.Halt();
        _inactiveMusicSource.Halt();
        // CrossFade needs this volume to fade in the next theme.
        _activeMusicSource.Volume = 1;
    }
}
