namespace Noxel.Core.Audio.Service;

/// <summary>Plays one theme at a time, as long as the player wants music.</summary>
public sealed class MusicService : SceneComponent, IConfigurable
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<MusicService>();

    [Inject] private AudioService _audioService = null!;
    [Inject] private ResourceService _resourceService = null!;
    [Inject] private TechSettingsService _techSettingsService = null!;
    private string? _lastMusic;
    private bool _musicEnabled;

    private bool MayPlay => _techSettingsService is { Silenced: false, CurrentTechSettings.MusicEnabled: true };

    private bool MusicEnabled
    {
        set
        {
            if (_musicEnabled == value) return;
            _musicEnabled = value;
            if (value) ResumeMusic();
            else _audioService.StopMusic();
        }
    }

    public void Configure()
    {
        _techSettingsService.AddListener<SettingsEvent>(SettingsEvent.CHANGED, OnSettingsChanged);
        ReadSettings();
    }

    /// <summary>While music is switched off, or during a video, the name is only remembered for later.</summary>
    public void PlayMusic(string name)
    {
        _lastMusic = name;
        if (MayPlay) _resourceService.LoadResource<AudioClip>(name, OnMusicLoaded, [name]);
    }

    public void StopMusic() => _audioService.StopMusic();

    public void PauseMusic() => _audioService.PauseMusic();

    /// <summary>Plays the last theme from its beginning.</summary>
    public void ResumeMusic()
    {
        if (_lastMusic != null) PlayMusic(_lastMusic);
    }

    private void OnSettingsChanged(SettingsEvent evt) => ReadSettings();

    private void ReadSettings() => MusicEnabled = _techSettingsService.CurrentTechSettings.MusicEnabled;

    private void OnMusicLoaded(AudioClip? clip, List<object?> parameters)
    {
        if (clip == null) _logger.Warn("Music not loaded. id=" + parameters[0]);
        // While this theme was loading, another one may have been chosen or the music switched off.
        else if (_lastMusic == (string?)parameters[0] && MayPlay) _audioService.PlayMusic(clip, 0);
    }
}
