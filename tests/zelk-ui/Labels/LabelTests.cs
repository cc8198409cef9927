/*
 * Checks how a UILabel shows text: translation by L10nComponent, letters missing in the font,
 * limits on lines and characters, and shrinking to fit. The constructor stores one key in three
 * languages before it resolves L10nService and makes the label. Most tests then set StyledText and
 * read back what the label really shows, as a changed language or a missing letter alters it.
 */
namespace ZelkUI.Tests.Labels;

public class LabelTests : KitFixture
{
    private readonly L10nService _texts;
    private readonly UILabel _label;

    public LabelTests()
    {
        Container.RegisterSingleton<TranslationRepository>();
        Container.RegisterSingleton<L10nService>();
        Add(Lang.EN, "Cancelled ?");
        Add(Lang.RU, "отменено?");
        // A letter that the font lacks, so this translation is shown as a question mark.
        Add(Lang.PL, "\u4E2D");
        _texts = Container.Resolve<L10nService>();
        _label = new SceneObject("Label", true).Add<UILabel>();
    }

    protected override Dictionary<string, string> Content => [];

    [Fact]
    public void A_key_is_replaced_at_once_and_follows_the_language()
    {
        var translation = _label.Object.Add<L10nComponent>();
        // The leading # marks the text as a key; the rest is looked up in the current language.
        _label.StyledText = "#dlgAlert_cancelled";
        Assert.Equal("Cancelled ?", _label.StyledText);
        translation.StringFormat = StringFormatType.CAPITALIZE;
        _texts.Lang = Lang.RU;
        Assert.Equal("Отменено?", _label.StyledText);

        // The font lacks this letter. The question mark in its place must not be taken for a new text to translate.
        _texts.Lang = Lang.PL;
        Assert.Equal("?", _label.StyledText);
        // The text comes back only if the component kept the key and not the "?" that was shown.
        _texts.Lang = Lang.EN;
        Assert.Equal("Cancelled ?", _label.StyledText);

        _label.Text = "plain";
        _texts.Lang = Lang.RU;
        // Plain text replaces the key, so the new language does not change it, but the format is
        // still applied.
        Assert.Equal("Plain", _label.StyledText);
    }

    [Fact]
    public void A_hidden_label_is_translated_when_it_appears_and_a_destroyed_one_no_more()
    {
        _label.Object.Active = false;
        // The component is added while its object is inactive, so translation and format have to
        // catch up once it is activated.
        _label.Object.Add<L10nComponent>().StringFormat = StringFormatType.UPPERCASE;
        _label.StyledText = "#dlgAlert_cancelled";
        _label.Object.Active = true;
        Assert.Equal("CANCELLED ?", _label.StyledText);
        EngineObject.DestroyNow(_label.Object);
        _texts.Lang = Lang.RU;
        // A label that still listened to the language after its end would be asked to change a
        // destroyed object.
        Assert.DoesNotContain(LogLines.Texts, line => line.StartsWith("Error"));
    }

    [Fact]
    public void Letters_that_the_font_lacks_become_question_marks()
    {
        _label.StyledText = "a\u4E2Db\u4E2D";
        Assert.Equal("a?b?", _label.StyledText);
    }

    [Fact]
    public void A_limited_label_is_as_high_as_the_lines_it_may_show()
    {
        const string Text = "1\n2\n3\n4\n5";
        _label.StyledText = Text;
        // Without a limit the label sets no height of its own.
        Assert.Null(_label.Object.Get<LayoutElement>());
        var lines = _label.Measure(Text).Lines;

        _label.MaxVisibleLines = 2;
        _label.StyledText = Text;
        // The height runs from the top of the first line to the bottom of the second, so the space
        // between the lines is included.
        Assert.Equal((Overflow.Truncate, lines[0].Ascender - lines[1].Descender), (_label.Overflow, _label.Object.Get<LayoutElement>()!.PreferredHeight));

        (_label.MaxVisibleLines, _label.MaxVisibleCharacters, _label.TruncateWithEllipsis) = (4, 1, true);
        _label.StyledText = Text;
        // One character allows only "1", so a single line counts although four are permitted: the
        // tighter limit decides.
        Assert.Equal((Overflow.Ellipsis, lines[0].Ascender - lines[0].Descender), (_label.Overflow, _label.Object.Get<LayoutElement>()!.PreferredHeight));

        // Empty text has no line to measure and must still be accepted under the limits.
        _label.StyledText = "";
        Assert.Equal("", _label.StyledText);
    }

    /// <summary>
    /// "Play" fits into 180 by 60 at size 30 and keeps it. The others must shrink, the last one
    /// because it is a single word that cannot wrap at a space.
    /// </summary>
    [Theory]
    [InlineData("Play", 30, 30)]
    [InlineData("Delete this save", 18, 29)]
    [InlineData("Ausrüstungsgegenstände", 18, 29)]
    public void Captions_get_smaller_only_where_they_need_to(string text, float least, float most)
    {
        ((RectTransform)_label.Transform).SizeDelta = new(180, 60);
        (_label.Size, _label.FitRectangle, _label.StyledText) = (30, true, text);
        Frames(2);
        Assert.InRange(_label.Size, least, most);
        _label.StyledText = "Play";
        Frames(2);
        // The label must remember the size it was given, or it would stay small after one long
        // caption.
        Assert.Equal(30, _label.Size);
    }

    private void Add(Lang lang, string text) =>
        Container.Resolve<TranslationRepository>().AddTranslation(lang, [new Translation(lang, "dlgAlert_cancelled", [text])]);
}
