/*
 * Loads the language table of the device, then the packaged configuration, then the embedded
 * texts, and sets the language last. Each stage begins in the callback of the one before, because
 * the texts need Config.Languages and the choice of language needs both. The chain gets one
 * answer: Next after the language is set, or Fail when the configuration or the texts can't be
 * loaded.
 */
namespace Noxel.Filter;

/// <summary>Reads the packaged configuration and texts, and chooses the language.</summary>
public sealed class LocalConfigLoadFilter : IAppFilter
{
    // Both steps of loading the configuration log under one name.
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<ConfigLoadFilter>();

    [Inject] private DeviceLangService _deviceLangService = null!;
    [Inject] private L10nLoader _l10nLoader = null!;
    [Inject] private WatchdogService _watchdogService = null!;
    [Inject] private TechSettingsService _techSettingsService = null!;
    [Inject] private L10nService _l10nService = null!;

    public void Run(AppFilterChain chain)
    {
        // Comes first because SetLanguage later asks this service for the device's language and
        // the default.
        _deviceLangService.LoadDeviceLangConfig("Configs/DeviceLangConfig");
        new LocalConfigBootstrap().StartLoading(() => OnLoaded(chain), () => OnError(chain));
    }

    private static void OnError(AppFilterChain chain)
    {
        _logger.Error(LogRecord.Create("Error at load config happens. See previous logs.").Tag("ConfigLoadError", "true"));
        chain.Fail(new StartException("The game's configuration is missing or damaged."));
    }

    private void OnLoaded(AppFilterChain chain)
    {
        _logger.Info($"Version {Config.Version}, {new DeviceInfo()}");
        _watchdogService.CompleteStage(WatchdogStage.LOCAL_CONFIG_LOADED);
        _l10nLoader.Languages = Config.Languages;
        _l10nLoader.LoadEmbededLangs("Ui", "Level", "ToolAdvices", "ObjectAdvices").Then(SetLanguage).Done(chain.Next, error =>
        {
            _logger.Error("The texts can't be loaded", error);
            chain.Fail(error);
        });
    }

    /// <summary>Sets the language that the player chose or, at the first start, that of the device.</summary>
    private void SetLanguage()
    {
        // The pattern matches any value, so Contains decides: a stored language that the
        // configuration no longer lists is passed over like a missing one.
        if (_techSettingsService.CurrentTechSettings.UserLang is var chosen && Config.Languages.Contains(chosen))
        {
            _l10nService.Lang = chosen;
            return;
        }
        var lang = _deviceLangService.GetDeviceLang();
        // With the languages en and de, a device set to de gets de, and one set to fr gets
        // DefaultLang.
        _techSettingsService.SetLanguage(Config.Languages.Contains(lang) ? lang : _deviceLangService.DefaultLang);
    }
}
