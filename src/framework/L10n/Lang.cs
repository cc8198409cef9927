namespace ZelkCommons.L10n.Model;

public enum Lang
{
    UNKNOWN = 0,
    RU = 1,
    EN = 2,
    CZ = 3,
    LV = 4,
    PL = 5,
    TR = 6,
    DE = 7,
    ES = 8,
    FR = 9,
    PT = 10,
}

public static class LangTypeExtensions
{
    /// <summary>The game's language for each two-letter language code of a device. All other codes give <see cref="Lang.UNKNOWN"/>.</summary>
    private static IReadOnlyDictionary<string, Lang> _systemLangs = new Dictionary<string, Lang>
    {
        ["ru"] = Lang.RU,
        ["be"] = Lang.RU,
        ["uk"] = Lang.RU,
        ["cs"] = Lang.CZ,
        ["lv"] = Lang.LV,
        ["pl"] = Lang.PL,
        ["tr"] = Lang.TR,
        ["de"] = Lang.DE,
        ["es"] = Lang.ES,
        ["fr"] = Lang.FR,
        ["pt"] = Lang.PT,
    };

    public static Lang ValueOf(string name) => Enum.Parse<Lang>(name, ignoreCase: true);

    public static string GetName(this Lang lang) => Enum.GetName(lang)?.ToLowerInvariant() ?? "";

    public static Lang FromSystemLang(string language) => _systemLangs.GetValueOrDefault(language, Lang.UNKNOWN);

    public static void ConfigureLangs(IReadOnlyDictionary<string, Lang> langs) => _systemLangs = langs;
}
