using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A text that is broken into lines. It can be filled again, so that changing labels allocate nothing.</summary>
public sealed class TextLayout
{
    private const char Dots = '…';

    private readonly List<TextLine> _lines = [];
    private readonly List<TextCharacter> _characters = [];
    private Font _font = Font.Regular;
    private float _size;

    public IReadOnlyList<TextLine> Lines => _lines;

    /// <summary>Includes the line breaks, and the blanks at which a line was broken.</summary>
    public IReadOnlyList<TextCharacter> Characters => _characters;

    public float Width { get; private set; }
    public float Height => _lines.Count == 0 ? 0 : _lines[0].Ascender - _lines[^1].Descender;

    internal ReadOnlySpan<TextLine> LineSpan => CollectionsMarshal.AsSpan(_lines);
    internal ReadOnlySpan<TextCharacter> CharacterSpan => CollectionsMarshal.AsSpan(_characters);

    /// <summary>Breaks the text into lines no wider than the given width; a longer word is broken itself.</summary>
    internal void Fill(string text, Font font, float size, float width)
    {
        (_font, _size) = (font, size);
        _lines.Clear();
        _characters.Clear();
        Width = 0;
        if (text.Length == 0) return;

        float x = 0, wordX = 0;
        int start = 0, word = 0;
        for (var i = 0; i < text.Length; i++)
        {
            var c = text[i];
            if (c == '\n')
            {
                Append(c, x);
                EndLine(start, i + 1);
                (start, word, x) = (i + 1, i + 1, 0);
                continue;
            }
            var advance = font.Width(c) * size;
            // Blanks may stand beyond the end of the line, as they are invisible.
            // The loop runs twice if the word alone is too long for the next line as well.
            while (x + advance > width + 0.01f && i > start && !IsBlank(c))
            {
                var at = word > start ? word : i;
                EndLine(start, at);
                x = at == i ? 0 : x - wordX;
                MoveBack(at, at == i ? 0 : wordX);
                start = word = at;
            }
            Append(c, x);
            x += advance;
            if (IsBlank(c) || IsJoint(c) && i > start && char.IsLetterOrDigit(text[i - 1])) (word, wordX) = (i + 1, x);
        }
        EndLine(start, text.Length);
    }

    /// <summary>Drops the characters that don't fit into a rectangle. The first line always stays.</summary>
    internal void Cut(float width, float height, Overflow overflow)
    {
        if (overflow == Overflow.None || _lines.Count == 0) return;
        var fitting = _lines.Count;
        while (fitting > 1 && _lines[0].Ascender - _lines[fitting - 1].Descender > height + 0.01f) fitting--;
        var cut = fitting < _lines.Count;
        _lines.RemoveRange(fitting, _lines.Count - fitting);
        for (var i = 0; i < _lines.Count; i++)
        {
            var tooWide = _lines[i].Width > width + 0.01f;
            if (tooWide || cut && i == _lines.Count - 1) Shorten(i, width, overflow == Overflow.Ellipsis);
        }
        Width = 0;
        foreach (var line in _lines) Width = Math.Max(Width, line.Width);
    }

    private static bool IsBlank(char c) => c is ' ' or '\t' or '\u200B';

    private static bool IsJoint(char c) => c is '-' or '–' or '—' or '/';

    private void Append(char c, float x)
    {
        var descender = -_lines.Count * _font.LineHeight * _size - (_font.Ascender - _font.Descender) * _size;
        _characters.Add(new TextCharacter(c, x, _font.Width(c) * _size, descender));
    }

    // Moves the characters after the end of a line to the start of the next one.
    private void MoveBack(int from, float by)
    {
        var drop = _font.LineHeight * _size;
        for (var i = from; i < _characters.Count; i++)
        {
            var c = _characters[i];
            _characters[i] = c with { X = c.X - by, Descender = c.Descender - drop };
        }
    }

    private void EndLine(int start, int end)
    {
        var last = end - 1;
        while (last >= start && (IsBlank(_characters[last].Value) || _characters[last].Value == '\n')) last--;
        var width = last < start ? 0 : _characters[last].X + _characters[last].Width;
        var top = -_lines.Count * _font.LineHeight * _size;
        var baseline = top - _font.Ascender * _size;
        _lines.Add(new TextLine(start, end - start, width, baseline, top, baseline + _font.Descender * _size));
        Width = Math.Max(Width, width);
    }

    private void Shorten(int index, float width, bool dots)
    {
        var line = _lines[index];
        var room = width - (dots ? _font.Width(Dots) * _size : 0);
        var end = line.Start + line.Count;
        while (end > line.Start && (_characters[end - 1].X + _characters[end - 1].Width > room + 0.01f || _characters[end - 1].Value <= ' ')) end--;
        var x = end == line.Start ? 0 : _characters[end - 1].X + _characters[end - 1].Width;
        if (dots)
        {
            // The dots replace the first dropped character, or follow the last one.
            var mark = new TextCharacter(Dots, x, _font.Width(Dots) * _size, line.Descender);
            if (end < _characters.Count) _characters[end] = mark;
            else _characters.Add(mark);
            end++;
            x += mark.Width;
        }
        _lines[index] = line with { Count = end - line.Start, Width = x };
    }
}
