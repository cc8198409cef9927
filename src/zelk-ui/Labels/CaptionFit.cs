namespace ZelkUI.Element.Text;

/// <summary>Finds the largest letters with which a caption stays inside its rectangle and breaks no word.</summary>
internal static class CaptionFit
{
    private const float SmallestShare = 0.6f;
    private const float Step = 0.05f;

    public static float SizeFor(string text, Font font, float fullSize, Vector2 room)
    {
        var size = fullSize;
        while (size > fullSize * SmallestShare && !Fits(text, font, room / size)) size -= fullSize * Step;
        return size;
    }

    /// <param name="room">The size of the rectangle, as a multiple of the font size.</param>
    private static bool Fits(ReadOnlySpan<char> text, Font font, Vector2 room)
    {
        var (lines, x) = (1, 0f);
        foreach (var part in text.Split(' '))
        {
            var width = 0f;
            foreach (var letter in text[part]) width += font.Width(letter);
            if (width > room.X) return false;
            var next = x == 0 ? width : x + font.Width(' ') + width;
            if (next > room.X) lines++;
            x = next > room.X ? width : next;
        }
        return lines * font.LineHeight <= room.Y;
    }
}
