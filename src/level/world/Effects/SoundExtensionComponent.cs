namespace Noxel.Resource.Sound;

/// <summary>Plays sounds by name at the place of its object, or of another one, as long as the player wants sound.</summary>
[Needs(typeof(SoundSource))]
public sealed class SoundExtensionComponent : SceneComponent
{
    private const string EmbeddedName = "@embeded";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<SoundExtensionComponent>();

    private readonly Listening _listening = new();
    [Inject] private ResourceService? _resourceService;
    [Inject] private TechSettingsService? _techSettingsService;
    private SoundSource? _ownSource;
    private bool _mute;

    /// <summary>If set, sounds come from this source and not from the object's own one.</summary>
    public SoundSource? TargetAudioSource { get; set; }

    /// <summary>Silences the object whatever the player's settings, for example while the game is paused.</summary>
    public bool Mute
    {
        get => _mute;
        set
        {
            _mute = value;
            ApplyMute();
        }
    }

    private SoundSource Source => TargetAudioSource ?? (_ownSource ??= Object.Get<SoundSource>()!);

    /// <param name="soundName">If empty, nothing is played.</param>
    /// <param name="pitch">The pitch of this sound. It is multiplied by that of the source.</param>
    public void PlaySound(string soundName, float pitch = 1)
    {
        if (soundName.Length == 0 || !Source.Enabled) return;
        // A restored game may use objects that have never been active, so OnCreated hasn't run yet.
        if (_resourceService == null) this.Inject();
        _resourceService!.LoadResource<AudioClip>(soundName + EmbeddedName).Done(
            clip => Play(clip, soundName, pitch),
            error => _logger.Warn($"Music not loaded sound={soundName}{EmbeddedName}", error));
    }

    public void StopSound()
    {
        if (!Source.Playing && !_mute) return;
        Source.Halt();
        Source.Clip = null;
    }

    protected override void OnCreated()
    {
        this.Inject();
        Source.PlayOnEnable = false;
        _listening.To<SettingsEvent>(_techSettingsService!, SettingsEvent.CHANGED, _ => ApplyMute());
        ApplyMute();
    }

    // Looks for the house here and not in OnCreated, since it gets its NoxelWorld only after its things have been created.
    protected override void OnStarted()
    {
        if (Object.InParents<NoxelWorld>() is not { } world) return;
        _listening.To<WorldEvent>(world, WorldEvent.PAUSED, _ => Pause(true));
        _listening.To<WorldEvent>(world, WorldEvent.UNPAUSED, _ => Pause(false));
    }

    protected override void OnDestroyed() => _listening.End();

    /// <summary>A sound that is interrupted by the pause continues afterwards.</summary>
    private void Pause(bool paused)
    {
        Mute = paused;
        if (paused) Source.Pause();
        else Source.Unpause();
    }

    private void ApplyMute() => Source.Mute = _mute || _techSettingsService?.IsSoundEnabled() == false;

    private void Play(AudioClip clip, string soundName, float pitch)
    {
        if (Source is { Alive: true, Running: true } source) source.PlayOnce(clip, pitch);
        else _logger.Trace($"{soundName} isn't played: its object has become inactive");
    }
}
