/*
 * Chooses a language in three steps: the device's locale looked up in a configured table, then the
 * system language, then English. LoadDeviceLangConfig fills the table and has to run first; with
 * an empty table GetDeviceLang goes straight to the system language.
 */
namespace Noxel.Core.L10n;

/// <summary>Finds the language of the device.</summary>
public sealed class DeviceLangService
{
    private readonly List<(string Id, string Lang)> _deviceLanguages = [];

    public Lang DefaultLang { get; } = Lang.EN;

    /// <summary>Reads which language of the game belongs to which locale of a device.</summary>
    public void LoadDeviceLangConfig(string configPath)
    {
        var text = Assets.Get<TextAsset>(configPath)?.Text
            ?? throw new FileNotFoundException("Not found device lang config! Path=" + configPath);
        try
        {
            var configuration = new Configuration();
            configuration.LoadXml(XmlUtils.Parse(text));
            // A missing "languages" element adds nothing, and missing values become empty strings.
            // Entries are appended, so a second call keeps the earlier ones.
            foreach (var entry in configuration.GetConfiguration("languages")?.GetList<Configuration>("lang") ?? [])
                _deviceLanguages.Add((entry.GetString("id") ?? "", entry.GetString("lang") ?? ""));
        }
        catch (Exception error)
        {
            throw new FormatException("read device lang config error!" + error, error);
        }
    }

    public Lang GetDeviceLang()
    {
        var locale = GetPreciseLocaleLang();
        // When nothing matches, Find returns a tuple of nulls, which the pattern rejects. The
        // locale must match exactly, and the first match wins: an entry "pt_BR" does not serve the
        // locale "pt".
        if (_deviceLanguages.Find(language => language.Id == locale) is { Lang: { } name }
            && LangTypeExtensions.ValueOf(name) is var lang and not Lang.UNKNOWN)
            return lang;
        return GetSystemLang();
    }

    public Lang GetSystemLang() =>
        LangTypeExtensions.FromSystemLang(DeviceFacts.Language) is var lang and not Lang.UNKNOWN ? lang : DefaultLang;

    public string GetPreciseLocaleLang() => DeviceFacts.Locale;
}
