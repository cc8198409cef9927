namespace ZelkCommons.L10n.Service;

public sealed class TranslationRepository
{
    private readonly Dictionary<Lang, TranslationCollection> _translations = [];

    public void AddTranslation(Lang lang, IEnumerable<Translation> translations)
    {
        if (!_translations.TryGetValue(lang, out var collection)) _translations.Add(lang, collection = new TranslationCollection());
        collection.AddTranslations(translations);
    }

    public Translation? GetTranslation(Lang lang, string key) => _translations.GetValueOrDefault(lang)?.GetTranslation(key);
}
