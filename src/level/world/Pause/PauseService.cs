namespace Noxel.Location;

/// <summary>The player has stopped the game, and wants to know what he can do now.</summary>
public sealed class PauseEvent(string name) : GameEvent(name)
{
    public const string PAUSED_BY_PLAYER = "pausedByPlayer";
}

/// <summary>Stops and resumes the level for the player, for adverts and dialogs, and between two days.</summary>
public sealed class PauseService : GameEventDispatcher, IConfigurable
{
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private SoundService _soundService = null!;
    private bool _worldPaused;

    /// <summary>Whether the player's next pause opens the settings.</summary>
    public bool ShowSettingDialog { get; set; }

    /// <summary>Until it is resumed, the player can't pause.</summary>
    public bool AdPaused { get; set; }

    public void Configure() => GameApplication.Instance.AddListener<GamePausedEvent>(GamePausedEvent.GAME_PAUSED, OnGamePause);

    /// <summary>Forgets the pause in which the last level ended. Time runs, but until the day begins, minimising the window pauses nothing.</summary>
    public void PrepareLevel()
    {
        Clock.TimeScale = 1;
        (ShowSettingDialog, AdPaused, _worldPaused) = (false, false, true);
    }

    /// <summary>As the player does it.</summary>
    public void PauseGame()
    {
        if (AdPaused) return;
        Pause();
        if (!ShowSettingDialog) return;
        ShowSettingDialog = false;
        Dispatch(new PauseEvent(PauseEvent.PAUSED_BY_PLAYER));
    }

    public void Pause()
    {
        PauseWorld();
        _soundService.PauseSound();
    }

    public void AdPauseGame()
    {
        AdPaused = true;
        Pause();
    }

    /// <summary>Sounds go on.</summary>
    public void PauseWorld()
    {
        _worldPaused = true;
        _world.Get().OrNull()?.Pause();
    }

    public void ResumeWorld()
    {
        _worldPaused = false;
        _world.Require().Resume();
    }

    public void ResumeGame()
    {
        if (_world.Get().OrNull() is null) return;
        (ShowSettingDialog, AdPaused) = (true, false);
        _soundService.ResumeSound();
        ResumeWorld();
    }

    protected override void OnDestroyed() =>
        GameApplication.Instance.OrNull()?.RemoveListener<GamePausedEvent>(GamePausedEvent.GAME_PAUSED, OnGamePause);

    /// <summary>The window was minimised or restored. A game that stands already is left alone.</summary>
    private void OnGamePause(GamePausedEvent evt)
    {
        if (_worldPaused || _world.Get().OrNull() is null) return;
        PauseGame();
    }
}
