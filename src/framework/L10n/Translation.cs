namespace ZelkCommons.L10n.Model;

/// <summary>One key's text in one language, with its forms for genders or numbers.</summary>
public sealed class Translation(Lang lang, string key, string[] forms)
{
    private readonly string[] _forms = forms;

    public Lang Lang { get; } = lang;
    public string Key { get; } = key;

    /// <summary>Null for a translation without forms, which counts as missing.</summary>
    public string? Message => _forms.FirstOrDefault();

    public string? Gender(TranslationGender gender) => Form((int)gender);

    public string? Plural(int value) => Form(GetPluralForm(value, Lang));

    public static int GetPluralForm(int value, Lang lang)
    {
        var (ones, hundredths) = (value % 10, value % 100);
        return lang switch
        {
            Lang.RU => ones == 1 && hundredths != 11 ? 0 : ones is >= 2 and <= 4 && hundredths is not (>= 12 and <= 14) ? 1 : 2,
            Lang.CZ => value == 1 ? 0 : ones is >= 2 and <= 4 && hundredths is not (>= 10 and <= 20) ? 1 : 2,
            Lang.PL => value == 1 ? 0 : ones is >= 2 and <= 4 && hundredths is not (>= 12 and <= 14) ? 1 : 2,
            Lang.LV => value == 0 ? 0 : ones == 1 && hundredths != 11 ? 1 : 2,
            Lang.FR => value is 0 or 1 ? 0 : 1,
            Lang.EN or Lang.DE or Lang.ES or Lang.PT => value == 1 ? 0 : 1,
            _ => 0,
        };
    }

    private string? Form(int index) => index >= 0 && index < _forms.Length ? _forms[index] : Message;
}
