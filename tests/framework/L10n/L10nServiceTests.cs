/*
 * Checks how texts are looked up, completed and put into the right plural or gender form. The
 * constructor loads a small English and Russian set into the repository, and the service resolved
 * from the same container reads from it. Each test gets a new instance and so starts in English,
 * whatever language another test has set.
 */
namespace Framework.Tests.L10n;

public class L10nServiceTests : HostFixture
{
    private readonly L10nService _service;

    public L10nServiceTests()
    {
        Container.RegisterSingleton<TranslationRepository>();
        Container.RegisterSingleton<L10nService>();
        _service = Container.Resolve<L10nService>();
        var translations = Container.Resolve<TranslationRepository>();
        // "void" is a known key without any form, which is a different case from an unknown key.
        translations.AddTranslation(Lang.EN, [Text(Lang.EN, "a", "Apple"), Text(Lang.EN, "day", "DAY"), Text(Lang.EN, "hit", "He was hit", "She was hit"), Text(Lang.EN, "void")]);
        translations.AddTranslation(Lang.RU, [Text(Lang.RU, "a", "Яблоко"), Text(Lang.RU, "key", ":n: ключ", ":n: ключа", ":n: ключей")]);
    }

    /// <summary>
    /// Only the first key is looked up, but its text is replaced wherever it occurs: "#day" also
    /// matches inside "#days" and leaves "DAYs". A lone "#" is no key, and a key without a text
    /// stays as written.
    /// </summary>
    [Theory]
    [InlineData("#a and #b", "Apple and #b")]
    [InlineData("#day #days", "DAY DAYs")]
    [InlineData("a", "a")]
    [InlineData("100 # #a", "100 # Apple")]
    [InlineData("#void", "#void")]
    [InlineData("#unknown", "#unknown")]
    public void The_first_key_of_a_text_is_translated(string text, string expected) => Assert.Equal(expected, _service.Message(text));

    [Fact]
    public void Missing_texts_come_from_the_default_language_and_each_change_of_language_raises_an_event()
    {
        var told = new List<Lang>();
        _service.AddListener<L10nEvent>(L10nEvent.LANG_CHANGED, evt => told.Add(evt.Lang));
        _service.Lang = Lang.RU;
        // Setting the current language again is no shortcut: listeners are told a second time.
        _service.Lang = Lang.RU;
        Assert.Equal([Lang.RU, Lang.RU], told);
        Assert.Equal("Яблоко", _service.Message("#a"));
        Assert.Equal("DAY", _service.Message("#day"));
        // The key counts as translated although only English has it.
        Assert.True(_service.HasTranslation("day"));
    }

    [Fact]
    public void Numbers_genders_and_parameters_choose_and_fill_the_form()
    {
        _service.Lang = Lang.RU;
        // 3 selects the second Russian form, but the number in the text comes from the dictionary,
        // not from the count.
        Assert.Equal("3 ключа", _service.Plural("#key", 3, new Dictionary<string, string> { ["n"] = "3" }));
        Assert.Equal("She was hit", _service.Gender("#hit", TranslationGender.FEMALE));
        // Without a gender the first form is taken.
        Assert.Equal("He was hit", _service.Gender("#hit", TranslationGender.NONE));
        Assert.Equal("#void", _service.Gender("#void", TranslationGender.MALE));
        Assert.Contains("Warn: No gender translation found for key=void", LogLines.Texts);
        // A parameter's value may hold another parameter: ":a:" becomes "x :b:" and then "x y".
        Assert.Equal("x y", _service.Message(":a:", new Dictionary<string, string> { ["a"] = "x :b:", ["b"] = "y" }));
    }

    /// <summary>
    /// Each row gives a language, the expected index of the form and the numbers that lead to it.
    /// Russian goes by the last digits, so 21 takes form 0 but 11 and 111 take form 2, while Czech
    /// and Polish put 21 into form 2. Latvian keeps form 0 for zero.
    /// </summary>
    [Theory]
    [InlineData(Lang.RU, 0, 1, 21, 101)]
    [InlineData(Lang.RU, 1, 2, 3, 4, 22)]
    [InlineData(Lang.RU, 2, 0, 5, 11, 12, 14, 25, 111)]
    [InlineData(Lang.CZ, 1, 2, 24)]
    [InlineData(Lang.CZ, 2, 0, 12, 21)]
    [InlineData(Lang.PL, 2, 0, 12, 21)]
    [InlineData(Lang.LV, 0, 0)]
    [InlineData(Lang.LV, 1, 1, 21)]
    [InlineData(Lang.LV, 2, 11, 5)]
    [InlineData(Lang.FR, 0, 0, 1)]
    [InlineData(Lang.FR, 1, 2, -1)]
    [InlineData(Lang.EN, 1, 0, 2)]
    [InlineData(Lang.TR, 0, 0, 1, 5)]
    public void Each_language_counts_in_its_own_way(Lang lang, int form, params int[] numbers) =>
        Assert.All(numbers, number => Assert.Equal(form, Translation.GetPluralForm(number, lang)));

    [Fact]
    public void Languages_have_short_names()
    {
        // Case does not matter here, but an unknown name throws, whereas an undefined enum value
        // gets an empty name.
        Assert.Equal(Lang.DE, LangTypeExtensions.ValueOf("De"));
        Assert.Equal(("ru", ""), (Lang.RU.GetName(), ((Lang)99).GetName()));
        Assert.Throws<ArgumentException>(() => LangTypeExtensions.ValueOf("xx"));
        // The system's language goes through a mapping of its own: "uk" leads to Russian, and "en"
        // to UNKNOWN.
        Assert.Equal((Lang.RU, Lang.UNKNOWN), (LangTypeExtensions.FromSystemLang("uk"), LangTypeExtensions.FromSystemLang("en")));
    }

    private static Translation Text(Lang lang, string key, params string[] forms) => new(lang, key, forms);
}
