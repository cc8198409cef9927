/*
 * Lays out texts in the engine's fonts and checks line breaks, cutting, heights and missing
 * characters. Lay fills a new layout, Cut then shortens that same layout in place, and Text writes
 * its lines joined by '|' for comparison. Room is mostly given as the measured width of another
 * text, so the expected breaks need no letter widths in numbers.
 */
namespace Engine.Tests;

public class TextLayoutTests
{
    private const float Size = 20;

    private static readonly string[] _alphabets =
    [
        "АБВГДЕЁЖЗИЙКЛМНОПРСТУФХЦЧШЩЪЫЬЭЮЯ абвгдеёжзийклмнопрстуфхцчшщъыьэюя",
        "ABCDEFGHIJKLMNOPQRSTUVWXYZ abcdefghijklmnopqrstuvwxyz 0123456789",
        "ÁČĎÉĚÍŇÓŘŠŤÚŮÝŽ áčďéěíňóřšťúůýž",
        "ĀČĒĢĪĶĻŅŠŪŽ āčēģīķļņšūž",
        "ĄĆĘŁŃÓŚŹŻ ąćęłńóśźż",
        "ÇĞIİÖŞÜ çğıiöşü",
        "ÄÖÜẞ äöüß „“",
        "ÁÉÍÑÓÚÜ áéíñóúü ¿¡",
        "ÀÂÆÇÈÉÊËÎÏÔŒÙÛÜŸ àâæçèéêëîïôœùûüÿ «»",
        "ÃÁÀÂÇÉÊÍÕÓÔÚ ãáàâçéêíõóôú",
    ];

    /// <summary>
    /// Each string becomes a test case of its own.
    /// </summary>
    public static TheoryData<string> Texts => [.. _alphabets];

    [Theory]
    [MemberData(nameof(Texts))]
    public void The_letters_of_each_language_are_drawn_wrapped_and_cut(string letters)
    {
        foreach (var font in new[] { Font.Regular, Font.SemiBold, Font.Bold })
        {
            // Missing returns the characters that the font lacks, so an empty string means that it
            // has them all.
            Assert.Equal("", font.Missing(letters + "…?!.,:;-–—'\"()%+/№€$"));
            var whole = Lay(letters, float.PositiveInfinity, font);
            Assert.Single(whole.Lines);
            // A rough check that the letters have believable widths: on average between 6 and 20
            // at size 20.
            Assert.InRange(whole.Width, letters.Length * Size * 0.3f, letters.Length * Size);

            var narrow = whole.Width / 3;
            var wrapped = Lay(letters, narrow, font);
            // No line may be wider than a third of the whole, so at least three are needed.
            Assert.True(wrapped.Lines.Count >= 3);
            Assert.All(wrapped.Lines, line => Assert.InRange(line.Width, 1, narrow + 0.01f));
            // Spaces at the breaks stay in their lines, so joining the lines gives back the whole
            // text.
            Assert.Equal(letters, string.Concat(wrapped.Lines.Select(line => Text(wrapped, line))));

            // The height leaves room for one line but not for two.
            wrapped.Cut(narrow, Size * 1.4f, Overflow.Ellipsis);
            Assert.Single(wrapped.Lines);
            Assert.EndsWith("…", Text(wrapped, wrapped.Lines[0]));
            Assert.InRange(wrapped.Width, narrow / 2, narrow + 0.01f);
        }
    }

    // The second text is as wide as the lines may be.
    [Theory]
    [InlineData("one two three", "one two", "one two |three")]
    [InlineData("one  \n\ntwo", "one  two  three", "one  \n|\n|two")]
    [InlineData("well-known", "known-", "well-|known")]
    [InlineData("a Donaudampfschiff b", "Donaud", "a |Donaud|ampfsc|hiff b")]
    [InlineData("i WWWWW", "WWn", "i |WW|WW|W")]
    [InlineData("ends with a break\n", "ends with a break or so", "ends with a break\n|")]
    public void Lines_break_between_words(string text, string room, string wanted)
    {
        // A space at the end of a line may stand beyond the width: "one two " fits where "one two"
        // does. A word wider than the line is broken between letters, and a line break belongs to
        // the line it ends, so a text ending in one has an empty last line.
        var layout = Lay(text, Width(room));
        Assert.Equal(wanted, Text(layout));
    }

    [Theory]
    [InlineData(Overflow.None, "one two |three four |five")]
    [InlineData(Overflow.Truncate, "one two |three four ")]
    [InlineData(Overflow.Ellipsis, "one two |three fo…")]
    public void Text_that_is_too_high_is_cut(Overflow overflow, string wanted)
    {
        var width = Width("three four");
        var layout = Lay("one two three four five", width);
        // From the top of the first line to the bottom of the second is room for exactly two of
        // the three lines.
        layout.Cut(width, layout.Lines[0].Ascender - layout.Lines[1].Descender, overflow);
        // Spaces at the end are not compared.
        Assert.Equal(wanted.TrimEnd(), Text(layout).TrimEnd());
    }

    [Fact]
    public void Lines_and_characters_tell_their_heights()
    {
        var layout = Lay("one two three", Width("one two"));
        var line = Font.Regular.LineHeight * Size;
        Assert.Equal(0, layout.Lines[0].Ascender);
        // Heights are counted from the top of the text at 0 and grow negative downwards.
        Assert.Equal(-line, layout.Lines[1].Ascender, 3);
        Assert.Equal(2 * line, layout.Height, 3);
        Assert.Equal(layout.Lines[0].Descender, layout.Characters[0].Descender, 3);
        Assert.Equal(layout.Lines[1].Descender, layout.Characters[^1].Descender, 3);
    }

    [Fact]
    public void A_font_knows_which_characters_it_lacks()
    {
        Assert.False(Font.Regular.Has('舅'));
        // A missing character is named once however often it occurs, and the line break is not
        // counted as missing.
        Assert.Equal("舅", Font.Regular.Missing("a舅b舅\n"));
        Assert.Same(Font.Bold, Font.Named("Arial Bold"));
        Assert.Same(Font.Regular, Font.Named("Arial"));
    }

    private static TextLayout Lay(string text, float width, Font? font = null)
    {
        var layout = new TextLayout();
        layout.Fill(text, font ?? Font.Regular, Size, width);
        return layout;
    }

    /// <summary>
    /// Without a limit nothing wraps, so this is the full width of a text without line breaks.
    /// </summary>
    private static float Width(string text) => Lay(text, float.PositiveInfinity).Width;

    private static string Text(TextLayout layout) => string.Join('|', layout.Lines.Select(line => Text(layout, line)));

    /// <summary>
    /// Start and Count mark the line's stretch within the layout's characters.
    /// </summary>
    private static string Text(TextLayout layout, TextLine line) =>
        new([.. layout.Characters.Skip(line.Start).Take(line.Count).Select(character => character.Value)]);
}
