using System.Text;

namespace ZelkUI.Element.Text;

/// <summary>
/// A text that reports each change to the components on its object and below (<see cref="ITextChangedReceiver"/>). It can be
/// cut to a number of lines or characters.
/// </summary>
public class UILabel : StyledLabel
{
    // A font with this character counts as complete: nothing in its texts is replaced.
    private const char MarkOfFullFonts = (char)33285;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<UILabel>();

    private float _fullSize, _fittedSize;

    /// <summary>The text as it is shown: letters that the font lacks become question marks.</summary>
    public string StyledText
    {
        get => Text;
        set
        {
            var text = ReplaceMissing(value ?? "");
            if (MaxVisibleLines > 0 || MaxVisibleCharacters > 0) Trim(text);
            Text = text;
        }
    }

    /// <summary>Zero or less means no limit. Like the other limits, it takes effect with the next text.</summary>
    public int MaxVisibleLines { private get; set; } = -1;

    public int MaxVisibleCharacters { private get; set; } = -1;
    public bool TruncateWithEllipsis { private get; set; }

    /// <summary>A text that is too long for its rectangle gets smaller letters. For captions, whose length depends on the language.</summary>
    public bool FitRectangle { get; set; }

    protected override void SetLayoutDirty()
    {
        base.SetLayoutDirty();
        Object.Broadcast<ITextChangedReceiver>(static receiver => receiver.TextChanged());
    }

    protected override void GenerateTextMesh()
    {
        try
        {
            if (FitRectangle) Fit();
            base.GenerateTextMesh();
        }
        catch (Exception error)
        {
            _logger.Error(LogRecord.Create($"GenerateTextMesh crash of object: {Object.GetGameObjectPath()}/. Transform {Rectangle != null}")
                .Exception(error).Tag("text", Text).Tag("text64", Convert.ToBase64String(Encoding.UTF8.GetBytes(Text))));
        }
    }

    private string ReplaceMissing(string text)
    {
        if (Font.Has(MarkOfFullFonts)) return text;
        foreach (var missing in Font.Missing(text)) text = text.Replace(missing, '?');
        return text;
    }

    private void Fit()
    {
        if (Rectangle is not { } rect) return;
        // If the size is not the one that was set here last, other code has set a new full size.
        if (Size != _fittedSize) _fullSize = Size;
        Size = _fittedSize = CaptionFit.SizeFor(Text, Font, _fullSize, rect.Size);
    }

    private void Trim(string text)
    {
        var element = Object.GetOrCreateComponent<LayoutElement>();
        Overflow = Overflow.None;
        var layout = Measure(text);
        if (layout.Lines.Count == 0) return;
        var top = layout.Lines[0].Ascender;
        var full = top - layout.Lines[^1].Descender;
        if (Fits(layout.Lines.Count, MaxVisibleLines) && Fits(layout.Characters.Count, MaxVisibleCharacters))
        {
            element.PreferredHeight = full;
            return;
        }
        Overflow = TruncateWithEllipsis ? Overflow.Ellipsis : Overflow.Truncate;
        var byLines = MaxVisibleLines < 1 || layout.Lines.Count < MaxVisibleLines ? full : top - layout.Lines[MaxVisibleLines - 1].Descender;
        var byCharacters = MaxVisibleCharacters < 1 || layout.Characters.Count < MaxVisibleCharacters
            ? full
            : top - layout.Characters[MaxVisibleCharacters - 1].Descender;
        element.PreferredHeight = Math.Min(byLines, byCharacters);
    }

    private static bool Fits(int count, int most) => most <= 0 || count < most;
}
