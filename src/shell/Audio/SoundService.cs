namespace Noxel.Core.Audio.Service;

/// <summary>Plays the sounds that are loaded in advance, each at most once at a time.</summary>
public sealed class SoundService : SceneComponent
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<SoundService>();

    [Inject] private AudioService _audioService = null!;
    [Inject] private ResourceService _resourceService = null!;
    [Inject] private TechSettingsService _techSettingsService = null!;
    private readonly Dictionary<string, AudioClip> _clips = [];
    private readonly List<Sound> _playing = [];

    public void PlaySound(Sound sound)
    {
        if (!_techSettingsService.IsSoundEnabled()) return;
        if (!_clips.TryGetValue(sound.SoundName, out var clip))
        {
            _logger.Warn("Sound not found: name=" + sound.SoundName);
            return;
        }
        if (IsClipPlaying(sound.SoundName)) return;
        _playing.Add(sound);
        _audioService.PlaySound(clip, sound.Track, sound.Looped);
    }

    /// <summary>Called very often, so it must not allocate.</summary>
    public bool IsClipPlaying(string name)
    {
        foreach (var sound in _playing)
            if (sound.SoundName == name)
                return true;
        return false;
    }

    public void StopSound(Sound sound)
    {
        if (_playing.Find(playing => playing.SoundName == sound.SoundName) is not { } found)
        {
            _logger.Debug("Can't play sound. It Doesnt exists ");
            return;
        }
        _audioService.StopSound(found.Track);
        _playing.Remove(found);
    }

    /// <summary>Does nothing while the sound isn't playing.</summary>
    public void SetVolume(Sound sound, float volume) => _audioService.SetVolume(sound.Track, volume);

    public void PauseSound() => _audioService.PauseSound();

    /// <summary>Muted sounds are resumed too; otherwise they would wait and all play at once when the player switches the sound on.</summary>
    public void ResumeSound() => _audioService.ResumeSound();

    public void StopAllSounds()
    {
        _playing.Clear();
        _audioService.StopAllSounds();
    }

    protected override void OnStarted()
    {
        foreach (var sound in Sounds.All)
            _resourceService.LoadAudioClip(sound.SoundPath, (clip, _) =>
            {
                if (clip == null) _logger.Warn("Sound not loaded: prefab=" + sound.SoundPath);
                else _clips.TryAdd(sound.SoundName, clip);
            });
    }
}
