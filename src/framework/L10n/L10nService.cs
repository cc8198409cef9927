using System.Text.RegularExpressions;

namespace ZelkCommons.L10n.Service;

/// <summary>
/// Translates the first key in a text, written as "#" and the key, and fills in values for names between colons.
/// A key without a translation stays visible.
/// </summary>
public sealed partial class L10nService : GameEventDispatcher
{
    public const string PLACEHOLDER = "#";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<L10nService>();

    [Inject] private TranslationRepository _translationRepository = null!;
    private Lang _lang = Lang.EN;

    /// <summary>Used for keys that the current language lacks.</summary>
    public Lang DefaultLang { private get; set; } = Lang.EN;

    public Lang Lang
    {
        get => _lang;
        set
        {
            _lang = value;
            Dispatch(new L10nEvent(value));
        }
    }

    public string Message(string text, IReadOnlyDictionary<string, string>? substitutions = null) =>
        Translate(text, substitutions, translation => translation.Message);

    public string Plural(string text, int value, IReadOnlyDictionary<string, string>? substitutions = null) =>
        Translate(text, substitutions, translation => translation.Plural(value));

    public string Gender(string text, TranslationGender gender, IReadOnlyDictionary<string, string>? substitutions = null) =>
        Translate(text, substitutions, translation =>
        {
            var form = translation.Gender(gender);
            if (form == null) _logger.Warn("No gender translation found for key=" + translation.Key);
            return form;
        });

    public bool HasTranslation(string key) => GetTranslation(key) != null;

    [GeneratedRegex(@"#(\w+)")]
    private static partial Regex Reference();

    private static string Substitute(string text, IReadOnlyDictionary<string, string>? substitutions)
    {
        foreach (var (name, value) in substitutions ?? new Dictionary<string, string>())
            text = text.Replace($":{name}:", value);
        return text;
    }

    private string Translate(string text, IReadOnlyDictionary<string, string>? substitutions, Func<Translation, string?> form)
    {
        if (text.Contains(PLACEHOLDER) && Reference().Match(text) is { Success: true } reference
            && GetTranslation(reference.Groups[1].Value) is { } translation && form(translation) is { } translated)
            text = text.Replace(reference.Value, translated);
        return Substitute(text, substitutions);
    }

    private Translation? GetTranslation(string key) =>
        _translationRepository.GetTranslation(_lang, key) ?? _translationRepository.GetTranslation(DefaultLang, key);
}
