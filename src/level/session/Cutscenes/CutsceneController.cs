namespace Noxel.Cutscene.Component;

/// <summary>Plays a loaded scene.</summary>
public sealed class CutsceneController : SceneComponent
{
    private const string AnimationParam = "PlayCutscene";
    private const string CutsceneName = "Cutscene";

    private readonly Listening _listening = new();
    [Inject] private MusicService _musicService = null!;
    [Inject] private TechSettingsService _techSettingsService = null!;

    /// <summary>Resolves when the scene has played to its end.</summary>
    public IPromise Play() => AnimatorTween.Create(Object).SetBool(AnimationParam, true, CutsceneName);

    /// <summary>Called by the animations of the scenes in which the player escapes. The theme goes on behind the results and into the menu.</summary>
    public void OnPlayMusic() => _musicService.PlayMusic(MusicPrefabs.MAIN_THEME);

    protected override void OnCreated()
    {
        AppContext.Inject(this);
        _listening.To<GamePausedEvent>(GameApplication.Instance, GamePausedEvent.GAME_PAUSED, OnGamePaused);
        if (!_techSettingsService.IsSoundEnabled()) Object.AllInChildren<SoundSource>(inactive: true).ForEach(source => source.Mute = true);
    }

    protected override void OnDestroyed() => _listening.End();

    private void OnGamePaused(GamePausedEvent evt)
    {
        if (!evt.PauseStatus) return;
        foreach (var source in Object.AllInChildren<SoundSource>()) source.Halt();
    }
}
