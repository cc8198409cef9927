/*
 * Loads a clip by name and plays it once on a sound source chosen at creation. The mute state
 * follows the player's settings: it is read at creation and again at each CHANGED event, until the
 * component is destroyed. Since a clip arrives in a callback, the source is checked both before
 * the load and before playing.
 */
using Engine;
using IoC.Attribute;
using IoC.Extension;
using Noxel.Settings.Event;
using Noxel.Settings.Service;
using Vantor.Logger;
using ZelkCommons.Resources;

namespace Noxel.Resource.Sound;

/// <summary>Plays sounds by name at the place of its object, or of another one, as long as the player wants sound.</summary>
[Needs(typeof(SoundSource))]
public sealed class SoundExtensionComponent : SceneComponent
{
    private const string EMBEDED_NAME = "@embeded";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<SoundExtensionComponent>();

    [Inject] private ResourceService _resourceService = null!;
    [Inject] private TechSettingsService? _techSettingsService;
    private SoundSource _audioSource = null!;
    /// <summary>
    /// Kept equal to the source's own Mute by the setter of the property.
    /// </summary>
    private bool _mute;

    /// <summary>Sounds from there in place of this object.</summary>
    public SoundSource? TargetAudioSource { get; set; }

    public bool Mute
    {
        get => _mute;
        set
        {
            _mute = value;
            _audioSource.Mute = value;
        }
    }

    /// <summary>Without a name it does nothing.</summary>
    public void PlaySound(string soundName)
    {
        // A disabled source spares the load altogether.
        if (soundName.Length == 0 || !_audioSource.Enabled) return;
        // The name door is loaded as door@embeded. A failed load is logged as a warning and the
        // caller doesn't hear of it.
        _resourceService.LoadResource<AudioClip>(soundName + EMBEDED_NAME).Then(
            clip => Play(clip, soundName),
            error => _logger.Warn($"Music not loaded sound={soundName}{EMBEDED_NAME}", error));
    }

    public void StopSound()
    {
        // A source that isn't playing keeps its clip; otherwise the clip is dropped after the
        // halt.
        if (!_audioSource.Playing) return;
        _audioSource.Halt();
        _audioSource.Clip = null;
    }

    protected override void OnCreated()
    {
        this.Inject();
        // TargetAudioSource is read here and nowhere else, so it must be set before this runs to
        // have an effect.
        _audioSource = TargetAudioSource ?? Object.Get<SoundSource>()!;
        _audioSource.PlayOnEnable = false;
        // The event tells of changes alone, so the present setting is read once right after.
        _techSettingsService!.AddListener<SettingsEvent>(SettingsEvent.CHANGED, OnSettingsChanged);
        ReadSettings();
    }

    /// <summary>
    /// The service may still be null if the object goes before it was injected, hence the
    /// conditional call.
    /// </summary>
    protected override void OnDestroyed() =>
        _techSettingsService?.RemoveListener<SettingsEvent>(SettingsEvent.CHANGED, OnSettingsChanged);

    private void OnSettingsChanged(SettingsEvent evt) => ReadSettings();

    private void ReadSettings() => Mute = !_techSettingsService!.IsSoundEnabled();

    private void Play(AudioClip clip, string soundName)
    {
        // The object may have been destroyed or made inactive while the clip was loading. Alive is
        // asked first, so that Running isn't read from a destroyed source.
        if (_audioSource.Alive && _audioSource.Running) _audioSource.PlayOnce(clip);
        else _logger.Trace($"{soundName} came too late for an object that is inactive");
    }
}
