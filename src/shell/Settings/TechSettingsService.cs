namespace Noxel.Settings.Service;

/// <summary>Reads and changes the player's settings. Each change is stored at once and told to all listeners.</summary>
public sealed class TechSettingsService : GameEventDispatcher
{
    [Inject] private TechSettingsRepository _techSettingsRepository = null!;
    [Inject] private L10nService _l10NService = null!;
    private bool _silenced;

    public TechSettingsModel CurrentTechSettings => _techSettingsRepository.GetOrCreate();

    /// <summary>Silences the game for a while, whatever the player has chosen. It is not stored, so a game that ends meanwhile starts with sound.</summary>
    public bool Silenced
    {
        get => _silenced;
        set
        {
            _silenced = value;
            Dispatch(new SettingsEvent());
        }
    }

    public bool IsSoundEnabled() => CurrentTechSettings.SoundEnabled && !_silenced;

    public void ChangeSoundMode(bool active) => Change(settings => settings.SoundEnabled = active);

    public void ChangeMusicMode(bool enable) => Change(settings => settings.MusicEnabled = enable);

    public void ChangeAutosaveMode(bool active) => Change(settings => settings.AutosaveEnabled = active);

    public void SetLanguage(Lang language) => Change(settings =>
    {
        settings.UserLang = language;
        _l10NService.Lang = language;
    });

    public void SetCameraSensitivity(float cameraSensitivity) => Change(settings => settings.CameraSensitivity = cameraSensitivity);

    /// <summary>Remembers whether the first game is still open: a player who leaves it before the tutorial has ended gets a first game again.</summary>
    public void KeepFirstGame(bool open)
    {
        if (CurrentTechSettings is var now && now.IsFirstGame && now.FirstGameOpen != open) Change(settings => settings.FirstGameOpen = open);
    }

    public void IncreasePlayCount() => ForceIncreasePlayCount(1);

    public void ForceIncreasePlayCount(int playCount) => Change(settings => settings.PlayCount += playCount);

    private void Change(Action<TechSettingsModel> change)
    {
        var settings = CurrentTechSettings;
        change(settings);
        _techSettingsRepository.Set(settings);
        Dispatch(new SettingsEvent());
    }
}
