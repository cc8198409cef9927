namespace Noxel.Location;

/// <summary>The player has paused the game, so the settings should open.</summary>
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

    /// <summary>Whether an advert has paused the game. Until the game is resumed, the player can't pause it.</summary>
    public bool AdPaused { get; set; }

    public void Configure() => GameApplication.Instance.AddListener<GamePausedEvent>(GamePausedEvent.GAME_PAUSED, OnGamePause);

    /// <summary>Forgets the pause in which the last level ended. Time runs, but minimising the window pauses nothing before the day begins.</summary>
    public void PrepareLevel()
    {
        Clock.TimeScale = 1;
        (ShowSettingDialog, AdPaused, _worldPaused) = (false, false, true);
    }

    /// <summary>Pauses the game for the player, which may open the settings.</summary>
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

    /// <summary>Pauses the house, but not the sounds.</summary>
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

    /// <summary>The window was minimised or restored. If the game is paused already, nothing changes.</summary>
    private void OnGamePause(GamePausedEvent evt)
    {
        if (_worldPaused || _world.Get().OrNull() is null) return;
        PauseGame();
    }
}
