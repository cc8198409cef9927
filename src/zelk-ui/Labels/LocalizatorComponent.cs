namespace ZelkUI.Element.Text;

/// <summary>Marks a label whose text must be translated.</summary>
public sealed class LocalizatorComponent : SceneComponent
{
    private StringFormatType _stringFormat;

    public StringFormatType StringFormat => _stringFormat;
}
