namespace ZelkCommons.L10n.Model;

/// <summary>The translations of one language; the last one of a key counts.</summary>
public sealed class TranslationCollection
{
    private readonly Dictionary<string, Translation> _translations = [];

    public void AddTranslations(IEnumerable<Translation> translations)
    {
        foreach (var translation in translations) _translations[translation.Key] = translation;
    }

    public Translation? GetTranslation(string key) => _translations.GetValueOrDefault(key);
}
