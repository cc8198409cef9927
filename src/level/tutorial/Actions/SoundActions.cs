/*
 * Plays sounds for tutorial steps, at most one per path, from a table in TutorialAudioManager. The
 * action calls AddSound in Execute, and RemoveSound at the end of the step if needDestroy is set.
 * AddSound reserves the path with null, loads the container prefab and then the clip, and Play
 * puts the created object into the table. A removal during loading takes the reservation away,
 * which tells Play to give up.
 */
namespace Noxel.Tutorial;

/// <summary>Plays the tutorial's sounds, each at most once at a time.</summary>
public sealed class TutorialAudioManager
{
    public const string SOUND_PREFAB_CONTAINER = "Audio/pfTutorialSoundContainer@embeded";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<TutorialAudioManager>();

    /// <summary>The playing sounds by their paths. Null means that the sound is still loading.</summary>
    private readonly Dictionary<string, SceneObject?> _sounds = [];
    [Inject] private TechSettingsService _techSettingsService = null!;
    [Inject] private TutorialUIManager _tutorialUIManager = null!;
    [Inject] private ResourceService _resourceService = null!;

    public void AddSound(string pathSound, bool loop)
    {
        // Reserved before loading starts, so a second request for the same path ends here even
        // while the first is still loading.
        if (!_sounds.TryAdd(pathSound, null)) return;
        _resourceService.LoadPrefab(SOUND_PREFAB_CONTAINER)
            .Then(template => _resourceService.LoadAudioClip(pathSound).Then(clip => Play(pathSound, template, clip, loop)))
            .Catch(error =>
            {
                // Frees the path; otherwise the failed sound would block later requests for it.
                _sounds.Remove(pathSound);
                _logger.Error($"Can't play '{pathSound}'", error);
            }).Done();
    }

    public void RemoveSound(string pathSound)
    {
        if (_sounds.Remove(pathSound, out var sound)) EngineObject.Destroy(sound);
    }

    private void Play(string pathSound, Template template, AudioClip clip, bool loop)
    {
        // The sound was removed while it loaded, or another request has started it already.
        if (!_sounds.TryGetValue(pathSound, out var playing) || playing != null) return;
        if (_tutorialUIManager.TutorialContainer is not { } container)
        {
            _logger.Warn("No TutorialContainer on sound loaded");
            _sounds.Remove(pathSound);
            return;
        }
        var sound = _sounds[pathSound] = template.Create(container.Transform);
        var source = sound.Get<SoundSource>()!;
        (source.Clip, source.Loop) = (clip, loop);
        // With sound switched off the object is still created and kept in the table, only silent.
        if (_techSettingsService.IsSoundEnabled()) source.Play();
    }
}

public sealed class TutorialPlaySoundAction : TutorialStepAction
{
    [Inject] private TutorialAudioManager _audioManager = null!;
    private string _soundPath = "";
    private bool _loop, _needDestroy;

    /// <summary>
    /// The flag loop must be given, but needDestroy may be missing. It then counts as false, and
    /// the sound is left in the manager after the step.
    /// </summary>
    public override void Configure(TutorialActionDescriptor descriptor) => (_soundPath, _loop, _needDestroy) =
        (descriptor.Require("soundPath"), descriptor.RequireFlag("loop"), descriptor.GetFlag("needDestroy") ?? false);

    public override void Execute() => _audioManager.AddSound(_soundPath, _loop);

    protected override void DoDestroy()
    {
        if (_needDestroy) _audioManager.RemoveSound(_soundPath);
    }
}
