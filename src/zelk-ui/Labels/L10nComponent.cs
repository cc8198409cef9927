using System.Globalization;

namespace ZelkUI.Element.Text;

/// <summary>Translates each key that is written to the label on the same object, and translates it again when the language changes.</summary>
public sealed class L10nComponent : SceneComponent, ITextChangedReceiver
{
    [Inject] private L10nService? _l10NService;
    private string _originalText = "";
    private string? _translatedText;
    private bool _writing;

    /// <summary>Takes effect with the next text or language.</summary>
    public StringFormatType StringFormat { private get; set; }

    private string CurrentText => Object.Get<UILabel>()?.StyledText ?? "";

    public void TextChanged()
    {
        if (_writing || _l10NService.OrNull() == null || CurrentText == _translatedText) return;
        _originalText = CurrentText;
        Localize();
    }

    protected override void OnCreated()
    {
        this.Inject();
        _l10NService!.AddListener<L10nEvent>(L10nEvent.LANG_CHANGED, OnLangChanged);
        TextChanged();
    }

    protected override void OnDestroyed() => _l10NService.OrNull()?.RemoveListener<L10nEvent>(L10nEvent.LANG_CHANGED, OnLangChanged);

    private void OnLangChanged(L10nEvent evt)
    {
        if (CurrentText != _translatedText) _originalText = CurrentText;
        Localize();
    }

    private void Localize()
    {
        var text = _l10NService!.Message(_originalText);
        text = StringFormat switch
        {
            StringFormatType.LOCALIZE => text,
            StringFormatType.CAPITALIZE => text.Capitalize(),
            StringFormatType.LOWERCASE => text.ToLower(CultureInfo.CurrentCulture),
            StringFormatType.UPPERCASE => text.ToUpper(CultureInfo.CurrentCulture),
            _ => throw new ArgumentOutOfRangeException(nameof(StringFormat), StringFormat, null),
        };
        _writing = true;
        try
        {
            if (Object.Get<UILabel>() is { } label) label.StyledText = text;
        }
        finally
        {
            _writing = false;
        }
        // Remember the text as the label shows it. It may have replaced letters that the font lacks, and that is not a new text to translate.
        _translatedText = CurrentText;
    }
}
