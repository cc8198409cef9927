/*
 * Loads the translation files for each configured language and puts their texts into the
 * translation repository. Languages must be set before LoadEmbededLangs is called, because the
 * list decides which files are requested. Each loaded file goes through OnLangConfigurationLoaded,
 * which picks the blocks of its language and has Read turn them into translations.
 */
namespace Noxel.Core.L10n;

/// <summary>Reads the packaged texts of the game's languages.</summary>
public sealed class L10nLoader
{
    /// <summary>{0} is the file, {1} the language.</summary>
    private const string LangConfigurationsType = "Translations/lang{0}{1}@embeded";

    [Inject] private TranslationRepository _translationRepository = null!;
    [Inject] private ResourceService _resourceService = null!;

    public IReadOnlyList<Lang> Languages { get; set; } = [];

    /// <summary>
    /// Pairs each file with each language, so two files and three languages start six loads. The
    /// promise covers them all.
    /// </summary>
    public IPromise LoadEmbededLangs(params string[] filenames) => Promise.All(
        from file in filenames
        from lang in Languages
        select _resourceService.LoadConfiguration(string.Format(LangConfigurationsType, file, lang.GetName().Capitalize()))
            .Then(configuration => OnLangConfigurationLoaded(configuration, lang)));

    /// <summary>
    /// A message yields exactly one text, empty if it has none, while gender and plural entries
    /// yield their list of forms. Entries without a key are left out.
    /// </summary>
    private static Translation[] Read(Configuration entry, Lang lang) =>
    [
        .. Entries(entry, "message").Select(message => new Translation(lang, Key(message), [message.GetString("") ?? ""])),
        .. Entries(entry, "gender").Concat(Entries(entry, "plural"))
            .Select(forms => new Translation(lang, Key(forms), [.. forms.GetList<string>("form")])),
    ];

    /// <summary>The translations of one kind that have a key.</summary>
    private static IEnumerable<Configuration> Entries(Configuration entry, string kind) =>
        entry.GetList(kind).OfType<Configuration>().Where(translation => Key(translation).Length > 0);

    /// <summary>
    /// A missing key becomes an empty string, which Entries filters out.
    /// </summary>
    private static string Key(Configuration translation) => translation.GetString("key") ?? "";

    private void OnLangConfigurationLoaded(Configuration configuration, Lang lang)
    {
        // A file may hold several "lang" blocks; those whose name differs from the requested
        // language are skipped.
        foreach (var entry in configuration.GetList("lang").OfType<Configuration>())
            if (entry.GetString("name") == lang.GetName())
                _translationRepository.AddTranslation(lang, Read(entry, lang));
    }
}
