/*
 * Copies the current technical settings into the controls when the panel is created, then hands
 * each change straight to TechSettingsService, so there is no save button and nothing to undo. The
 * slider is connected in code, while the toggles and the language list are connected by
 * attributes. The language list relies on its options having the same order as Config.Languages.
 */
namespace Noxel.Settings.UI;

/// <summary>Shows the player's settings and changes them at once.</summary>
[UIController(PanelName)]
public sealed class PlayerSettingsPanel : SceneComponent
{
    private const string PanelName = "pfSettingPanel";

    [Inject] private L10nService _l10NService = null!;
    [Inject] private TechSettingsService _techSettingsService = null!;
    [UIComponentBinding("Dropdownlanguage")] private AdvancedDropDown _languages = null!;
    [UIComponentBinding("SliderGrafics")] private Slider _sensitivity = null!;
    [UIComponentBinding("pfToggleButtonSound")] private ToggleButton _sound = null!;
    [UIComponentBinding("pfToggleButtonMusic")] private ToggleButton _music = null!;
    [UIComponentBinding("pfToggleButtonAutosave")] private ToggleButton _autosave = null!;

    [UICreated]
    private void Init()
    {
        var settings = _techSettingsService.CurrentTechSettings;
        (_sound.IsOn, _music.IsOn, _autosave.IsOn) = (settings.SoundEnabled, settings.MusicEnabled, settings.AutosaveEnabled);
        // Set before the handler is added below, so that showing the stored value isn't taken for
        // a change by the player.
        _sensitivity.Value = settings.CameraSensitivity;
        _sensitivity.OnChanged.Add(_techSettingsService.SetCameraSensitivity);
        // One translated name per language, in the order of Config.Languages; sorting or filtering
        // here would make an index point to another language.
        _languages.SetOptions(Config.Languages.ConvertAll(lang => _l10NService.Message(L10nHelper.GetLangKey(lang))));
        _languages.SelectedIndex = Config.Languages.IndexOf(_l10NService.Lang);
    }

    /// <summary>
    /// The index is the position in the list: 0 sets the first configured language, 1 the second.
    /// </summary>
    [UIOnDropdown("Dropdownlanguage")]
    private void OnLanguageChanged(int index) => _techSettingsService.SetLanguage(Config.Languages[index]);

    [UIOnToggle("pfToggleButtonSound")]
    private void OnSoundButtonClick(bool on) => _techSettingsService.ChangeSoundMode(on);

    [UIOnToggle("pfToggleButtonMusic")]
    private void OnMusicButtonClick(bool on) => _techSettingsService.ChangeMusicMode(on);

    [UIOnToggle("pfToggleButtonAutosave")]
    private void OnAutosaveButtonClick(bool on) => _techSettingsService.ChangeAutosaveMode(on);
}
