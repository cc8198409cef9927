namespace ZelkUI.Element.Text;

/// <summary>Asks for the label on this object to be translated.</summary>
public sealed class LocalizatorComponent : SceneComponent
{
    private StringFormatType _stringFormat;

    public StringFormatType StringFormat => _stringFormat;
}
